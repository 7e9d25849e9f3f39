import { changedAnyway } from '@/api/changed-anyway';
import { getMealPhotoVisibility, setMealPhotoVisibility } from '@/api/sharing';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { Banner, Stack, space, ToggleRow, Txt } from '@/ui';

/**
 * The account's permission to show meal photos to groups. It is stored on the server and applies to all
 * photos, in addition to the choice for each one.
 */
export function MealGroupPhotoPermission({ disabled }: { disabled: boolean }) {
  const { session, refresh, syncGroupSharing } = useApp();
  const { common, meal } = he;
  const { isDemo } = session;
  const reading = useAsyncData(async () => !isDemo && (await getMealPhotoVisibility()), []);
  const { data: allowed, error, reload } = reading;
  const writing = useAction(async (value: boolean) => {
    await changedAnyway(
      setMealPhotoVisibility(value, { expectedOwnerId: session.ownerId }),
      async () => (await getMealPhotoVisibility()) === value,
    );
    refresh();
    reload();
    // Not awaited, or the switch would stay disabled until the synchronisation is done.
    void syncGroupSharing();
  });
  const canChange = !disabled && !isDemo && allowed !== null && !error && !writing.running;
  const hasFailed = error !== null || writing.failure !== null;
  return (
    <Stack gap={space.sm}>
      <ToggleRow
        title={meal.groupPhotoGlobalTitle}
        subtitle={meal.groupPhotoGlobalBody}
        value={allowed === true}
        onValueChange={writing.run}
        disabled={!canChange}
      />
      {hasFailed ? (
        <Banner
          tone="warning"
          title={meal.groupPhotoPermissionLoadFailed}
          actionLabel={common.retry}
          onAction={() => {
            writing.forget();
            reload();
          }}
        />
      ) : null}
      {!hasFailed && allowed === false ? (
        <Txt variant="caption" tone="muted">
          {meal.groupPhotoPermissionOff}
        </Txt>
      ) : null}
      <Txt variant="caption" tone="muted">
        {meal.groupPhotoChosenBody}
      </Txt>
    </Stack>
  );
}
