import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { StyleSheet, type Text, type View } from 'react-native';
import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { system } from '@/platform/system';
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
import { type RemoveEntry, useRemoval } from './use-removal';

const SHOWN_AT_FIRST = 20;

type Entry = { id: string; title: string; subtitle: string };

type RemovalListProps = {
  title: string;
  /** The entries at the time the list is opened; later changes of this prop are ignored. */
  entries: readonly Entry[];
  removeEntry: RemoveEntry;
  onDone: () => void;
};

/** Lists entries with a delete button each. Deletions can be undone until the list is closed. */
export function RemovalList({ title, entries, removeEntry, onDone }: RemovalListProps) {
  const { common, states } = he;
  useBackButton(true, onDone);
  const { remove, isRemoved, undo, canUndo, hasFailed } = useRemoval(removeEntry);
  // A deleted entry keeps its row, so that a second tap cannot hit the next entry.
  const [shown] = useState(entries);
  return (
    <Stack gap={0}>
      <SectionHeader title={title} />
      <LongList items={shown} few={SHOWN_AT_FIRST}>
        {({ id, ...texts }) => (
          <ListRow
            {...texts}
            trailing={
              <RemoveButton
                name={`${texts.title}, ${texts.subtitle}`}
                isRemoved={isRemoved(id)}
                onPress={() => remove(id)}
              />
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

type RemoveButtonProps = { name: string; isRemoved: boolean; onPress: () => void };

/** Becomes a text once its entry is deleted, but keeps the focus for screen readers. */
function RemoveButton({ name, isRemoved, onPress }: RemoveButtonProps) {
  const { common } = he;
  const button = useRef<ComponentRef<typeof View>>(null);
  const word = useRef<ComponentRef<typeof Text>>(null);
  const wasRemoved = useRef(isRemoved);
  useEffect(() => {
    if (wasRemoved.current === isRemoved) return;
    wasRemoved.current = isRemoved;
    const shown = isRemoved ? word.current : button.current;
    if (shown) system.focusOn(shown);
    if (!isRemoved) system.announce(he.common.broughtBack);
  }, [isRemoved]);

  if (isRemoved) {
    return (
      <Txt ref={word} role="note" aria-label={`${common.deleted}: ${name}`} tone="muted">
        {common.deleted}
      </Txt>
    );
  }
  return (
    <Chip
      ref={button}
      tone="danger"
      label={common.delete}
      accessibilityLabel={`${common.delete}: ${name}`}
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({ half: { flex: 1 } });
