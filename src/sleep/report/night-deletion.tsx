import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import type { DateKey } from '@/store/days';
import { Banner, Stack, space } from '@/ui';
import { deleteNight } from '../delete-night';
import { SecondPress } from '../screen/second-press';

/** For a night that was measured wrongly, as when somebody forgot to end it. */
export function NightDeletion({ date, onDeleted }: { date: DateKey; onDeleted: () => void }) {
  const { store, session } = useApp();
  const { sleep, states } = he;
  const { run, running, failure } = useAction(async () => {
    await deleteNight(store, session.ownerId, date);
    onDeleted();
  });
  return (
    <Stack gap={space.sm}>
      {failure ? <Banner tone="warning" title={states.errorTitle} /> : null}
      <SecondPress
        label={sleep.deleteNight}
        question={sleep.deleteNightConfirm}
        keepLabel={sleep.deleteNightKeep}
        disabled={running !== null}
        onConfirm={run}
      />
    </Stack>
  );
}
