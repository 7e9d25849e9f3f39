import { useApp } from '@/shell/use-app';
import { Button, Card, Stack, space, Txt } from '@/ui';
import type { RestDay } from './use-rest-day';

export function RestDayCard({ rest: { isResting, saving, toggle } }: { rest: RestDay }) {
  const { session, strings } = useApp();
  const { today } = strings;
  if (session.isDemo || isResting === null) return null;
  return (
    <Card variant={isResting ? 'outline' : 'surface'}>
      <Stack>
        <Stack gap={space.xs}>
          <Txt variant="h3" weight="bold">
            {isResting ? today.restTodayOn : today.restToday}
          </Txt>
          <Txt variant="caption" tone="muted">
            {today.restTodayHint}
          </Txt>
        </Stack>
        <Button
          variant={isResting ? 'ghost' : 'secondary'}
          label={isResting ? today.restTodayUndo : today.restToday}
          loading={saving}
          onPress={toggle}
        />
      </Stack>
    </Card>
  );
}
