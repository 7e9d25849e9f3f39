import { changedAnyway } from '@/api/changed-anyway';
import {
  getPublicDisplayProfileVisibility,
  setPublicDisplayProfileVisibility,
} from '@/api/profile';
import { getMealPhotoVisibility, setMealPhotoVisibility } from '@/api/sharing';
import { publishLocalDisplayProfile } from '@/profile/display-profile';
import { sendWithRemovedPhoto } from '@/profile/removed-photo';
import { useAction } from '@/screen/use-action';
import { type AppContextValue, useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { shareGrantId } from '@/store/keys';
import { withWorkoutOwnerLock } from '@/store/owner-lock';

type ShareGrantScope = 'nameAndPhoto' | 'workouts' | 'mealPhotos' | 'nutritionNumbers';

type App = Pick<AppContextValue, 'store' | 'session' | 'profile'>;

/** Sends a choice that the server enforces. Other choices are only stored on the phone. */
async function sendChoice(app: App, scope: ShareGrantScope, allowed: boolean) {
  const forOwner = { expectedOwnerId: app.session.ownerId };
  if (scope === 'mealPhotos') await setMealPhotoVisibility(allowed, forOwner);
  if (scope !== 'nameAndPhoto') return;
  if (allowed) await showProfile(app);
  else await setPublicDisplayProfileVisibility(false, forOwner);
}

async function showProfile({ store, profile }: App) {
  if (!profile) throw new Error('There is no profile to be shown');
  await sendWithRemovedPhoto(store, profile.ownerId, (options) =>
    publishLocalDisplayProfile(profile, true, options),
  );
}

function saveGrant({ store, session }: App, scope: ShareGrantScope, allowed: boolean) {
  const { ownerId, groupId } = session;
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const [known] = await store.all('share_grant', { where: { ownerId, scope } });
    await store.upsert('share_grant', {
      id: known?.id ?? shareGrantId(ownerId, scope),
      ownerId,
      groupId,
      scope,
      allowed: allowed ? 1 : 0,
      updatedAt: new Date().toISOString(),
    });
  });
}

/** The sharing switches that apply to all groups. */
export function useSharing() {
  const app = useApp();
  const { store, session, version } = app;
  const { ownerId, isDemo } = session;
  const grants = useAsyncData(() => store.all('share_grant', { where: { ownerId } }), [], {
    refreshOn: [version],
  });
  // Another phone may change them.
  const refreshOn = [useFocusCount()];
  const name = useAsyncData(async () => !isDemo && getPublicDisplayProfileVisibility(), [], {
    refreshOn,
  });
  const mealPhotos = useAsyncData(async () => !isDemo && getMealPhotoVisibility(), [], {
    refreshOn,
  });
  const onServer = { nameAndPhoto: name, mealPhotos, workouts: null, nutritionNumbers: null };

  const save = async (scope: ShareGrantScope, allowed: boolean) => {
    const isPhotos = scope === 'mealPhotos';
    const read = isPhotos ? getMealPhotoVisibility : getPublicDisplayProfileVisibility;
    await changedAnyway(
      sendChoice(app, scope, allowed),
      async () => (await read()) === allowed,
    ).finally(() => onServer[scope]?.reload());
    await saveGrant(app, scope, allowed);
    if (scope === 'mealPhotos') void app.syncGroupSharing();
  };
  /** Its result is the choice that could not be saved. */
  const saving = useAction((scope: ShareGrantScope, allowed: boolean) =>
    save(scope, allowed).then(
      () => null,
      () => ({ scope, allowed }),
    ),
  );

  const granted = (scope: ShareGrantScope) =>
    grants.data?.find((grant) => grant.scope === scope)?.allowed;
  /** What was last read, null before that. After a failure friends may still see it. */
  const known: Record<ShareGrantScope, boolean | null> = {
    nameAndPhoto: name.data,
    mealPhotos: mealPhotos.data,
    // Shared by default, together with the meals.
    nutritionNumbers: grants.data && granted('nutritionNumbers') !== 0,
    workouts: grants.data && granted('workouts') === 1,
  };
  const unsaved = saving.result;
  const [savedScope] = saving.running ?? [];
  // Choices on the phone are saved too quickly for a disabled switch to be of use.
  const waitsForServer = savedScope !== undefined && onServer[savedScope] !== null;
  return {
    /** Changes only once the server has accepted it: until then friends see the old state. */
    isAllowed: (scope: ShareGrantScope): boolean => known[scope] ?? false,
    canChange: (scope: ShareGrantScope) =>
      !waitsForServer && !onServer[scope]?.loading && known[scope] !== null,
    change: saving.run,
    /** Not when the server turns out to have the choice after all. */
    hasFailed: unsaved !== null && known[unsaved.scope] !== unsaved.allowed,
    isUnknown: name.error !== null || mealPhotos.error !== null,
  };
}

export type Sharing = ReturnType<typeof useSharing>;
