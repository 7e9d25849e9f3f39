import { he } from '@/i18n/he';
import { Stack, space, Txt } from '@/ui';

/** The warning signs at which to stop the workout. */
export function StopSigns({ signs }: { signs: readonly string[] }) {
  return (
    <Stack gap={space.xs}>
      <Txt weight="bold" tone="danger">
        {he.workout.player.stopIf}
      </Txt>
      {signs.map((sign) => (
        <Txt key={sign} variant="bodySm">{`· ${sign}`}</Txt>
      ))}
    </Stack>
  );
}
