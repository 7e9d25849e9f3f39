import { useIsFocused } from 'expo-router';
import { useEffect, useReducer } from 'react';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { Button, Screen, Stack, StateView, space } from '@/ui';
import { loadOwnGroupSharingControls } from './own-group-sharing';
import { GroupSharingControls } from './sharing-controls';
import { NOTHING_SAVED } from './use-group-sharing';

/** The sharing switches of all the owner's groups. */
export function GroupSharingScreen() {
  const { groupSharingTitle, groupSharingBody, groupSharingDemo } = he.productAccess;
  const { session } = useApp();
  return (
    <Screen>
      <SubScreenHeader title={groupSharingTitle} subtitle={groupSharingBody} />
      {session.isDemo ? <StateView state="empty" title={groupSharingDemo} /> : <GroupList />}
    </Screen>
  );
}

function GroupList() {
  const { session, savedSharing, setSavedSharing } = useApp();
  const { common, productAccess } = he;
  const isFocused = useIsFocused();
  const [visits, endVisit] = useReducer((count: number) => count + 1, 0);
  useEffect(() => (isFocused ? endVisit : undefined), [isFocused]);
  const { data, error, loading, reload } = useAsyncData(
    async () => {
      const controls = await loadOwnGroupSharingControls(session.ownerId);
      // What was saved before may have been changed on another phone. What was saved meanwhile is newer.
      setSavedSharing((known) => (known === savedSharing ? NOTHING_SAVED : known));
      return controls;
    },
    // Not in `refreshOn`: on return to the screen, outdated switches must not be shown while loading.
    [visits],
    // On return to the application the cards stay: one may tell that a change wasn't saved.
    { refreshOn: [useFocusCount()] },
  );
  const groups = loading || error ? null : data;
  return (
    <Stack gap={space.lg}>
      {loading ? <StateView state="loading" title={productAccess.groupSharingLoading} /> : null}
      {error && !loading ? (
        <StateView state="error" title={productAccess.groupSharingError} />
      ) : null}
      {groups?.length === 0 ? (
        <StateView state="empty" title={productAccess.groupSharingEmpty} />
      ) : null}
      {groups?.map((each) => (
        <GroupSharingControls key={each.groupId} {...each} />
      ))}
      <Button variant="secondary" label={common.retry} loading={loading} onPress={reload} />
    </Stack>
  );
}
