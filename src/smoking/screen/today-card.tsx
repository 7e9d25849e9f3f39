import { StyleSheet } from 'react-native';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { Amount, Badge, Banner, Button, Card, Row, Stack, space, Txt, useTheme } from '@/ui';
import type { SmokingHistory } from '../smoking-history';
import { useSmokingLog } from './use-smoking-log';
import { minuteLabel } from './wording';

/** The number of cigarettes today, with the buttons to log or delete one or to mark the day. */
export function TodayCard({ history }: { history: SmokingHistory }) {
  const { smoking } = he;
  const { leading } = useTheme();
  const { log, remove, mark, busy, refused, failed } = useSmokingLog();
  const { today, todayRows, summary } = history;
  const last = todayRows.at(-1);
  const isMarked = summary.today === 0;
  return (
    <Card>
      <Stack gap={space.lg}>
        <Txt variant="h3" weight="bold">
          {smoking.todayTitle}
        </Txt>
        <Stack gap={space.xs}>
          {/* Android has no view of its own for a plain row, and would announce nothing. */}
          <Row
            align="flex-end"
            aria-live="polite"
            collapsable={false}
            style={{ minHeight: leading('display') }}
          >
            {summary.today === null ? (
              <Txt variant="h2" weight="bold" accessibilityRole="text" style={styles.text}>
                {smoking.todayUnknown}
              </Txt>
            ) : (
              <Amount variant="display" count={summary.today} of="cigarettes" />
            )}
          </Row>
          {/* Keeps its height while empty, so that a press doesn't move the buttons. */}
          <Row style={{ minHeight: leading('bodySm') }}>
            {last ? (
              <Txt variant="bodySm" tone="muted">
                {fill(smoking.lastAt, { time: minuteLabel(last.minuteOfDay) })}
              </Txt>
            ) : null}
            {isMarked ? <Badge tone="success" label={smoking.markedFree} /> : null}
          </Row>
        </Stack>
        <Stack gap={space.sm}>
          <Button
            size="lg"
            label={last ? smoking.logAgain : smoking.logAction}
            aria-busy={busy}
            onPress={log}
          />
          {last ? (
            <Button variant="ghost" label={smoking.undo} onPress={() => remove(last.id)} />
          ) : (
            <Button
              variant="secondary"
              label={isMarked ? smoking.unmarkFree : smoking.markFree}
              onPress={() => mark(today, !isMarked)}
            />
          )}
        </Stack>
        {refused ? <Txt variant="caption">{smoking.markRefused}</Txt> : null}
        {failed ? <Banner tone="warning" title={he.common.notSaved} /> : null}
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({ text: { flexShrink: 1 } });
