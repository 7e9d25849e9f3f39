import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Card, Metric } from '@/ui';

export function StepsSinceWakeCard({ count }: { count: number }) {
  const { today } = he;
  return (
    <Card variant="outline">
      <Metric
        label={today.stepsSinceWake}
        value={formatNumber(count)}
        caption={today.stepsSinceWakeNote}
      />
    </Card>
  );
}
