import { StyleSheet, View } from 'react-native';
import { counted } from '@/i18n/counted';
import { fill } from '@/i18n/fill';
import { formatNumber, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useFormatClock } from '@/screen/use-format-clock';
import { Badge, Chip, Divider, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import type { NightCycleDetail } from './evidence/night-cycles';
import { Note, Panel } from './panel';

type CyclesProps = {
  cycles: readonly NightCycleDetail[];
  /** The index of the chosen cycle; null for the whole night. */
  chosen: number | null;
  onChoose: (cycle: number | null) => void;
};

export function Cycles({ cycles, chosen, onChoose }: CyclesProps) {
  const { sleep } = he;
  return (
    <Stack>
      <SectionHeader title={sleep.cycleBreakdownTitle} subtitle={sleep.reportChooseCycle} />
      <Row wrap>
        <Chip
          label={sleep.reportAllCycles}
          selected={chosen === null}
          onPress={() => onChoose(null)}
        />
        {cycles.map(({ index }, position) => (
          <Chip
            key={index}
            label={fill(sleep.cycleNumber, { number: position + 1 })}
            selected={chosen === position}
            onPress={() => onChoose(position)}
          />
        ))}
      </Row>
      {cycles.map((cycle, position) =>
        chosen === null || chosen === position ? (
          <Cycle key={cycle.index} cycle={cycle} number={position + 1} />
        ) : null,
      )}
      <Txt variant="caption" tone="muted">
        {sleep.cyclesEstimatedNote}
      </Txt>
    </Stack>
  );
}

function Cycle({ cycle, number }: { cycle: NightCycleDetail; number: number }) {
  const { sleep } = he;
  const { stages, measuredMinutes, missingMinutes } = cycle;
  const minutes = (count: number) => counted(Math.round(count), 'minutes');
  const names = [
    ['light', sleep.stageLight],
    ['deep', sleep.stageDeep],
    ['rem', ltr(sleep.stageRem)],
    ['awake', sleep.stageAwake],
  ] as const;
  return (
    <Panel padding={space.lg}>
      <Row wrap justify="space-between">
        <Txt weight="bold">{fill(sleep.cycleNumber, { number })}</Txt>
        <Txt>{minutes(cycle.minutes)}</Txt>
      </Row>
      <Row gap={space.md}>
        <Moment label={sleep.cycleStart} instant={cycle.startT} />
        <View style={styles.rule}>
          <Divider />
        </View>
        <Moment label={sleep.cycleEnd} instant={cycle.endT} />
      </Row>
      <Row wrap gap={space.xs}>
        {names.map(([stage, name]) => (
          <Badge key={stage} label={`${name} ${minutes(stages[stage])}`} />
        ))}
      </Row>
      <Note>{fill(sleep.reportCycleMeasured, { minutes: formatNumber(measuredMinutes) })}</Note>
      {missingMinutes > 0 ? (
        <Txt variant="caption" tone="warning">
          {fill(sleep.reportCycleMissing, { minutes: formatNumber(missingMinutes) })}
        </Txt>
      ) : null}
    </Panel>
  );
}

function Moment({ label, instant }: { label: string; instant: number }) {
  const clock = useFormatClock();
  return (
    <Stack gap={0}>
      <Txt variant="caption" tone="muted">
        {label}
      </Txt>
      <Txt weight="medium">{ltr(clock(instant))}</Txt>
    </Stack>
  );
}

const styles = StyleSheet.create({ rule: { flex: 1 } });
