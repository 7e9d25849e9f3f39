import type { ComponentType } from 'react';
import { he } from '@/i18n/he';
import type { DateKey } from '@/store/days';
import { Button, DayChoice, Row, Stack } from '@/ui';
import { useApp } from './use-app';

export type DayStepProps = {
  towards: 'start' | 'end';
  label: string;
  disabled: boolean;
  onPress: () => void;
};

type DayBarProps = {
  day: DateKey;
  /** What is pressed for the day before and the day after. */
  Step: ComponentType<DayStepProps>;
  onStep: (days: 1 | -1) => void;
  onChoose: (day: DateKey) => void;
};

/** Goes back as far as somebody likes, and never past today. */
export function DayBar({ day, Step, onStep, onChoose }: DayBarProps) {
  const { today } = useApp();
  const { nextDay, previousDay } = he.uiJournal;
  return (
    <Stack>
      <Row wrap justify="space-between">
        <Step towards="start" label={previousDay} disabled={false} onPress={() => onStep(-1)} />
        <DayChoice day={day} today={today} onChoose={onChoose} />
        <Step towards="end" label={nextDay} disabled={day >= today} onPress={() => onStep(1)} />
      </Row>
      {day < today ? (
        <Button variant="ghost" label={he.supplements.backToday} onPress={() => onChoose(today)} />
      ) : null}
    </Stack>
  );
}
