/*
 * Shows a chip for each period, marks the chosen one and reports presses to the parent, which
 * holds the choice.
 */
import { he } from '@/i18n/he';
import { Chip, Row } from '@/ui';

/**
 * The type is derived from this list, so a new period also needs an entry in `labels`.
 */
const PERIODS = [30, 90, 'all'] as const;
export type Period = (typeof PERIODS)[number];

type PeriodChipsProps = { period: Period; onPeriod: (period: Period) => void };

export function PeriodChips({ period, onPeriod }: PeriodChipsProps) {
  const { period30, period90, periodAll } = he.weightTracking;
  const labels = { 30: period30, 90: period90, all: periodAll };
  return (
    <Row wrap>
      {PERIODS.map((choice) => (
        <Chip
          key={choice}
          label={labels[choice]}
          selected={choice === period}
          onPress={() => onPeriod(choice)}
        />
      ))}
    </Row>
  );
}
