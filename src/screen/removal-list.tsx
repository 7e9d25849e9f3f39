import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import {
  Banner,
  Button,
  Chip,
  ListRow,
  Row,
  ScreenBar,
  SectionHeader,
  Stack,
  space,
  Txt,
} from '@/ui';
import { LongList } from './long-list';
import { type Take, useRemoval } from './use-removal';

const SHOWN_AT_FIRST = 20;

type Entry = { id: string; title: string; subtitle: string };

type RemovalListProps = {
  title: string;
  /** Those that are in the record when the list is opened. */
  entries: readonly Entry[];
  take: Take;
  onDone: () => void;
};

/** Every entry by itself: a wrong one can be taken out, and brought back until the person is done. */
export function RemovalList({ title, entries, take, onDone }: RemovalListProps) {
  const { common, states } = he;
  useBackButton(true, onDone);
  const { remove, isRemoved, undo, canUndo, hasFailed } = useRemoval(take);
  // An entry that goes keeps its place: no other one may come under the finger.
  const [shown] = useState(entries);
  return (
    <Stack gap={0}>
      <SectionHeader title={title} />
      <LongList items={shown} few={SHOWN_AT_FIRST}>
        {({ id, ...texts }) => (
          <ListRow
            {...texts}
            trailing={
              isRemoved(id) ? (
                <Txt tone="muted">{common.deleted}</Txt>
              ) : (
                <Chip
                  tone="danger"
                  label={common.delete}
                  accessibilityLabel={`${common.delete}: ${texts.title}, ${texts.subtitle}`}
                  onPress={() => remove(id)}
                />
              )
            }
          />
        )}
      </LongList>
      <ScreenBar>
        <Stack gap={space.sm}>
          {hasFailed ? <Banner tone="warning" title={states.errorTitle} /> : null}
          <Row align="stretch">
            <Button label={common.done} onPress={onDone} style={styles.half} />
            <Button
              variant="secondary"
              label={common.undo}
              disabled={!canUndo}
              onPress={undo}
              style={styles.half}
            />
          </Row>
        </Stack>
      </ScreenBar>
    </Stack>
  );
}

const styles = StyleSheet.create({ half: { flex: 1 } });
