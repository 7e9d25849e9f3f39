import { formatNumber } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { Card } from '@/ui';
import { Metric } from './metric';

export function StepsSinceWakeCard({ count }: { count: number }) {
  const { today } = useApp().strings;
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
