import { useState } from 'react';
import {
  getPublicDisplayProfileVisibility,
  setPublicDisplayProfileVisibility,
} from '@/api/profile';
import { getMealPhotoVisibility, setMealPhotoVisibility } from '@/api/sharing';
import { changeSharing } from '@/api/sharing-changes';
import { publishLocalDisplayProfile } from '@/profile/display-profile';
import { sendUnsentDisplayProfile } from '@/profile/unsent-display-profile';
import { useAction } from '@/screen/use-action';
import { type AppContextValue, useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { shareGrantId } from '@/store/keys';
import { withWorkoutOwnerLock } from '@/store/owner-lock';

type ShareGrantScope = 'nameAndPhoto' | 'workouts' | 'mealPhotos' | 'nutritionNumbers';

type App = Pick<AppContextValue, 'store' | 'session' | 'profile'>;

/** What the server keeps itself, it learns before this phone does. */
async function tellServer({ session, profile }: App, scope: ShareGrantScope, allowed: boolean) {
  const forOwner = { expectedOwnerId: session.ownerId };
  if (scope === 'mealPhotos') await setMealPhotoVisibility(allowed, forOwner);
  if (scope !== 'nameAndPhoto') return;
  if (!allowed) await setPublicDisplayProfileVisibility(false, forOwner);
  else if (profile) await publishLocalDisplayProfile(profile, true);
  else throw new Error('There is no profile to be shown');
}

/** What the server has; null for what stays on the phone. */
async function askServer(scope: ShareGrantScope, ownerId: string): Promise<boolean | null> {
  if (scope === 'mealPhotos') return getMealPhotoVisibility();
  if (scope === 'nameAndPhoto')
    return getPublicDisplayProfileVisibility({ expectedOwnerId: ownerId });
  return null;
}

function keepGrant({ store, session }: App, scope: ShareGrantScope, allowed: boolean) {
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

/** What the person's friends may see of them, whatever the group. */
export function useSharing() {
  const app = useApp();
  const { store, session, version } = app;
  const { ownerId, isDemo } = session;
  const grants = useAsyncData(
    () => store.all('share_grant', { where: { ownerId } }),
    [],
    [version],
  );
  const name = useAsyncData(async () => {
    if (isDemo) return false;
    // What was agreed to without a connection goes first, or it would change the answer later.
    await sendUnsentDisplayProfile(store, ownerId);
    return getPublicDisplayProfileVisibility({ expectedOwnerId: ownerId });
  }, []);
  const mealPhotos = useAsyncData(async () => !isDemo && getMealPhotoVisibility(), []);
  const [chosen, setChosen] = useState<Partial<Record<ShareGrantScope, boolean>>>({});

  const saving = useAction(async (scope: ShareGrantScope, allowed: boolean) => {
    try {
      await tellServer(app, scope, allowed);
    } catch (failure) {
      // Perhaps only the answer got lost.
      const held = await askServer(scope, ownerId).catch(() => 'unknown' as const);
      if (held === 'unknown') {
        setChosen((others) => ({ ...others, [scope]: undefined }));
        (scope === 'mealPhotos' ? mealPhotos : name).reload();
      }
      if (held !== allowed) throw failure;
    }
    // What is on its way to the groups was read by the older choice.
    await changeSharing(() => keepGrant(app, scope, allowed));
    setChosen((others) => ({ ...others, [scope]: allowed }));
    const isSeenByGroups = scope === 'mealPhotos' || scope === 'nutritionNumbers';
    if (isSeenByGroups) void app.syncGroupSharing({ atOnce: true });
  });

  const granted = (scope: ShareGrantScope) =>
    grants.data?.find((grant) => grant.scope === scope)?.allowed;
  /** Null until the server has answered. */
  const known: Record<ShareGrantScope, boolean | null> = {
    nameAndPhoto: name.error ? null : name.data,
    mealPhotos: mealPhotos.error ? null : mealPhotos.data,
    // Whoever has not chosen shows them, together with their meals.
    nutritionNumbers: grants.data && granted('nutritionNumbers') !== 0,
    workouts: grants.data && granted('workouts') === 1,
  };
  const [savedScope] = saving.running ?? [];
  // What stays on the phone is saved before an eye could see that it is.
  const waitsForServer = savedScope === 'nameAndPhoto' || savedScope === 'mealPhotos';
  const isUnknown = name.error !== null || mealPhotos.error !== null;
  return {
    /** A change shows once it holds: until then friends see what they saw before. */
    isAllowed: (scope: ShareGrantScope): boolean => chosen[scope] ?? known[scope] ?? false,
    canChange: (scope: ShareGrantScope) => !waitsForServer && known[scope] !== null,
    change: saving.run,
    hasFailed: saving.failure !== null,
    isUnknown,
    askAgain() {
      if (name.error) name.reload();
      if (mealPhotos.error) mealPhotos.reload();
    },
  };
}

export type Sharing = ReturnType<typeof useSharing>;
