// @vitest-environment jsdom
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiError } from '@/api/api-error';
import type { SharingVisibility } from '@/api/sharing-schemas';
import { formatDateRange } from '@/i18n/format';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import type { AppContextValue } from '@/screen/use-app';
import { MemoryStore } from '@/store/memory-store';
import { TestApp, testApp } from '@/testing/app';
import { NO_NUMBERS } from '@/testing/no-numbers';
import { phone } from '@/testing/phone';
import { openAt, router, setFocused } from '@/testing/router';
import { JoinGroupLinkScreen } from './enter/join-group-link-screen';
import { FriendProfileScreen } from './friend-profile/friend-profile-screen';
import { FriendsScreen } from './friends-tab/friends-screen';
import { GroupScreen } from './group-screen/group-screen';
import { GroupInvite } from './invite/group-invite';
import { pendingGroupInvite } from './pending-invite';
import { GroupSharingScreen } from './sharing/group-sharing-screen';
import { GroupSharingControls } from './sharing/sharing-controls';

const api = vi.hoisted(() => ({
  getMyGroups: vi.fn(),
  getGroupMembers: vi.fn(),
  getGroupLeaderboard: vi.fn(),
  getMemberDisplayProfile: vi.fn(),
  getOwnGroupSharing: vi.fn(),
  updateGroupSharing: vi.fn(),
  joinGroup: vi.fn(),
  createGroup: vi.fn(),
  createInvite: vi.fn(),
}));
vi.mock('@/api/groups', () => api);
vi.mock('@/api/sharing', () => api);

const { groups } = he;
const { ownerId } = testApp().session;
const hidden = { smoking: false, meals: false, steps: false, labs: false, screenTime: false };
const group = (id: string) => ({ id, name: `group ${id}`, role: 'member', memberCount: 2 });

const member = (userId: string) => ({
  ...{ userId, displayName: userId, avatarUrl: null, role: 'member', joinedAt: null },
  sharing: {
    visibility: { ...hidden, steps: true },
    summary: { ...NO_NUMBERS, stepsToday: 4321 },
    updatedAt: new Date().toISOString(),
  },
});

/** What the owner shares, as the server has it. */
let shared: SharingVisibility;

let app: Partial<AppContextValue>;
beforeEach(() => {
  shared = { ...hidden, steps: true };
  api.getOwnGroupSharing.mockImplementation(async () => ({
    userId: ownerId,
    sharing: { visibility: shared },
  }));
  api.updateGroupSharing.mockImplementation(async (_, { visibility, summary }) => {
    shared = visibility;
    return { visibility, summary, updatedAt: new Date().toISOString() };
  });
  openAt('/');
  app = { store: new MemoryStore(), groupSharingVersion: 0 };
  api.getMyGroups.mockResolvedValue([group('a'), group('b')]);
  api.getGroupMembers.mockImplementation(async (id: string) => [member(`friend of ${id}`)]);
  api.getGroupLeaderboard.mockRejectedValue(new ApiError('timeout'));
  api.getMemberDisplayProfile.mockRejectedValue(new ApiError('timeout'));
});

const press = (name: string | RegExp) =>
  act(async () => fireEvent.click(screen.getByRole('button', { name })));

/** Renders a screen, and returns a function that reloads it, as after an upload to a group. */
async function show(Shown: () => React.ReactNode) {
  const tree = () => (
    <TestApp app={{ ...app }}>
      <Shown />
    </TestApp>
  );
  const view = await act(async () => render(tree()));
  return () =>
    act(async () => {
      app.groupSharingVersion = (app.groupSharingVersion ?? 0) + 1;
      view.rerender(tree());
    });
}

test('shows no sharing switches for the example owner, and sends no request', async () => {
  app.session = { ownerId, groupId: '', isDemo: true };
  await show(GroupSharingScreen);
  screen.getByText(he.productAccess.groupSharingDemo);
  expect(api.getMyGroups).not.toHaveBeenCalled();
});

test('does not show the members of the old group while another one loads', async () => {
  await show(FriendsScreen);
  expect(screen.getByText('friend of a')).toBeTruthy();

  const slow = Promise.withResolvers<unknown>();
  api.getGroupMembers.mockReturnValueOnce(slow.promise);
  await press(/group b/);
  expect(screen.queryByText('friend of a')).toBeNull();
  await act(async () => slow.resolve([member('friend of b')]));
  expect(screen.getByText('friend of b')).toBeTruthy();
});

test('says that another group could not be loaded, and not because of an earlier refresh', async () => {
  const reload = await show(FriendsScreen);
  api.getMyGroups.mockRejectedValueOnce(new ApiError('server'));
  await reload();

  const slow = Promise.withResolvers<unknown>();
  api.getMyGroups.mockReturnValueOnce(slow.promise);
  await press(/group b/);
  expect(screen.getByText(groups.loading)).toBeTruthy();
  await act(async () => slow.reject(new ApiError('offline')));
  expect(screen.queryByText(groups.loading)).toBeNull();
  expect(screen.queryByText(groups.refreshFailedKeepData)).toBeNull();

  await press(he.common.retry);
  expect(screen.getByText('friend of b')).toBeTruthy();
});

test('does not take a league that could not be read for one without a ranking', async () => {
  openAt('/', { groupId: 'a', section: 'week' });
  await show(GroupScreen);
  expect(screen.getByText(groups.errors.loadFailed)).toBeTruthy();
  expect(screen.queryByText(groups.leaderboardEmpty)).toBeNull();
});

test('forgets that a second invite failed once the first is shared', async () => {
  vi.spyOn(system, 'share').mockResolvedValue();
  api.createInvite.mockResolvedValueOnce({ code: 'ABCD2345', expiresAt: null });
  api.createInvite.mockRejectedValueOnce(new ApiError('server'));
  await show(() => <GroupInvite groupId="a" isManager />);
  await press(groups.inviteQuickAction);
  await press(groups.inviteQuickAction);
  expect(screen.getByText(groups.errors.inviteFailed)).toBeTruthy();
  await press(groups.inviteShare);
  expect(screen.queryByText(groups.errors.inviteFailed)).toBeNull();
});

test('says that a new group sees nothing only until it does', async () => {
  const me = member(ownerId);
  const hiding = { ...me, sharing: { ...me.sharing, visibility: hidden } };
  api.getGroupMembers.mockResolvedValue([hiding]);
  api.createGroup.mockResolvedValue(group('b'));
  api.updateGroupSharing.mockRejectedValue(new ApiError('server'));
  const reload = await show(FriendsScreen);
  await press(groups.addGroup);
  fireEvent.change(screen.getByLabelText(groups.nameLabel), { target: { value: 'group b' } });
  await press(groups.createAction);
  expect(screen.getByText(groups.sharing.newGroupSaveFailed)).toBeTruthy();

  api.getGroupMembers.mockResolvedValue([me]);
  await reload();
  expect(screen.queryByText(groups.sharing.newGroupSaveFailed)).toBeNull();
});

test('removes what a friend has hidden within 30 seconds', async () => {
  vi.useFakeTimers();
  await show(FriendsScreen);
  expect(screen.getByText('4,321')).toBeTruthy();
  const friend = member('friend of a');
  friend.sharing.visibility.steps = false;
  api.getGroupMembers.mockResolvedValue([friend]);
  await act(() => vi.advanceTimersByTimeAsync(30_000));
  expect(screen.queryByText('4,321')).toBeNull();
});

const friendsWith = (joined: string) => ({ pathname: '/(tabs)/friends', params: { joined } });

test.each([
  { code: 'group_full', shown: groups.errors.groupFull, kept: 'ABCD2345', leadsTo: [] },
  { code: 'invite_expired', shown: groups.errors.codeExpired, kept: 'ABCD2345', leadsTo: [] },
  { code: 'already_member', shown: groups.inviteAlreadyMember, kept: null, leadsTo: [] },
  { code: null, shown: groups.joinAction, kept: null, leadsTo: [[friendsWith('b')]] },
])('keeps $kept as the pending invite after $code', async ({ code, shown, kept, leadsTo }) => {
  openAt('/group/join', { code: 'ABCD2345' });
  if (code) api.joinGroup.mockRejectedValueOnce(new ApiError('conflict', undefined, { code }));
  else api.joinGroup.mockResolvedValueOnce(group('b'));
  await show(JoinGroupLinkScreen);
  await press(groups.joinAction);
  expect(await screen.findByText(shown)).toBeTruthy();
  expect(await pendingGroupInvite()).toBe(kept);
  expect(router.navigate.mock.calls).toEqual(leadsTo);
});

test('shows the group that a link has joined, and then the one that is chosen', async () => {
  const reload = await show(FriendsScreen);
  openAt('/', { joined: 'b' });
  await reload();
  expect(screen.getByText('friend of b')).toBeTruthy();
  await press(/group a/);
  expect(screen.getByText('friend of a')).toBeTruthy();
});

test('declining returns to the screen that the link has covered', async () => {
  openAt('/group/join', { code: 'ABCD2345' });
  await show(JoinGroupLinkScreen);
  await press(groups.cancel);
  await waitFor(() => expect(router.back).toHaveBeenCalledOnce());
  expect(router.replace).not.toHaveBeenCalled();
  expect(await pendingGroupInvite()).toBeNull();
});

/** The Friends tab of an account whose first group is read again as in the application. */
function FriendsOfAccount() {
  const [groupId, setGroupId] = useState('');
  const session = { ownerId, groupId, isDemo: false };
  const refreshGroups = async () => setGroupId((await api.getMyGroups())[0]?.id ?? '');
  return (
    <TestApp app={{ ...app, session, refreshGroups }}>
      <FriendsScreen />
    </TestApp>
  );
}

test('opens the first group of an account, also when the response to joining was lost', async () => {
  api.getMyGroups.mockResolvedValue([]);
  api.joinGroup.mockImplementationOnce(async () => {
    api.getMyGroups.mockResolvedValue([group('b')]);
    throw new ApiError('timeout');
  });
  await show(FriendsOfAccount);
  fireEvent.change(screen.getByLabelText(groups.codeLabel), { target: { value: 'ABCD2345' } });
  await press(groups.joinAction);
  expect(screen.getByText('friend of b')).toBeTruthy();
});

test('keeps the pending invite when the screen is closed while joining', async () => {
  openAt('/group/join', { code: 'ABCD2345' });
  const answer = Promise.withResolvers<unknown>();
  api.joinGroup.mockReturnValueOnce(answer.promise);
  await show(JoinGroupLinkScreen);
  await press(groups.joinAction);
  cleanup();
  await act(async () => answer.resolve(group('b')));
  expect(api.joinGroup.mock.lastCall?.[1].signal.aborted).toBe(true);
  expect(await pendingGroupInvite()).toBe('ABCD2345');
});

test.each([
  { what: 'a group', Shown: GroupScreen },
  { what: 'a friend', Shown: FriendProfileScreen },
])('keeps $what when a refresh fails', async ({ Shown }) => {
  openAt('/', { groupId: 'a', userId: 'friend of a' });
  const reload = await show(Shown);
  expect(screen.getByText('4,321')).toBeTruthy();

  api.getGroupMembers.mockRejectedValueOnce(new ApiError('offline'));
  await reload();
  expect(screen.getByText(groups.refreshFailedKeepData)).toBeTruthy();
  expect(screen.getByText('4,321')).toBeTruthy();
});

/** Makes a MemoryStore count as one that keeps records. */
const persistent = { read: () => null, write: () => {}, remove: () => {} };

test.each([
  { what: 'persistent', backend: persistent, labsCount: 0 },
  // Entries are missing here, so that a 0 would be wrong.
  { what: 'temporary', backend: undefined, labsCount: null },
])(
  'in a $what store, a failed change leaves the switch as it was, and the next one is saved',
  async ({ backend, labsCount }) => {
    app.store = new MemoryStore(backend);
    const me = member(ownerId);
    api.getGroupMembers.mockResolvedValue([me]);
    await show(() => <GroupSharingControls groupId="a" groupName="a" member={me} />);
    const toggle = (name: string) => screen.getByRole('switch', { name: `${name}, a` });
    const isOn = (name: string) => toggle(name).getAttribute('aria-checked') === 'true';
    const { steps, labs, saveFailed, saved } = groups.sharing;

    api.updateGroupSharing.mockRejectedValueOnce(new ApiError('server'));
    await act(async () => fireEvent.click(toggle(steps)));
    expect(screen.getByText(saveFailed)).toBeTruthy();
    expect(isOn(steps)).toBe(true);

    await act(async () => fireEvent.click(toggle(labs)));
    expect(screen.getByText(saved)).toBeTruthy();
    expect(api.updateGroupSharing).toHaveBeenLastCalledWith(
      'a',
      {
        visibility: { ...hidden, steps: true, labs: true },
        summary: expect.objectContaining({ labsCount, smokingToday: null }),
      },
      { expectedOwnerId: ownerId },
    );
    await act(async () => fireEvent.click(toggle(steps)));
    expect([isOn(steps), isOn(labs)]).toEqual([false, true]);
  },
);

test('shows a saved choice in all cards of the group, until the settings screen reads it anew', async () => {
  const me = member(ownerId);
  api.getMyGroups.mockResolvedValue([group('a')]);
  const reload = await show(() => (
    <>
      <GroupSharingScreen />
      <GroupSharingControls groupId="a" groupName="a" member={me} />
    </>
  ));
  const { steps, labs } = groups.sharing;
  const isOn = (name: string) =>
    screen
      .getAllByRole('switch', { name: new RegExp(name) })
      .map((each) => each.getAttribute('aria-checked'));
  const toggle = (name: string, card: number) =>
    act(async () =>
      fireEvent.click(screen.getAllByRole('switch', { name: new RegExp(name) })[card] as Element),
    );
  await toggle(steps, 0);
  expect(isOn(steps)).toEqual(['false', 'false']);
  await toggle(labs, 1);
  expect(isOn(labs)).toEqual(['true', 'true']);

  shared = { ...hidden, steps: true };
  setFocused(false);
  await reload();
  setFocused(true);
  await reload();
  expect(isOn(steps)).toEqual(['true', 'true']);
});

test('does not show again what another phone has hidden', async () => {
  const me = member(ownerId);
  me.sharing.visibility = { ...hidden, smoking: true, labs: true };
  shared = hidden;
  await show(() => <GroupSharingControls groupId="a" groupName="a" member={me} />);
  const { meals } = groups.sharing;
  await act(async () => fireEvent.click(screen.getByRole('switch', { name: `${meals}, a` })));
  expect(shared).toEqual({ ...hidden, meals: true });
});

test('reads the switches again on return to the application, and still tells what was not saved', async () => {
  await show(GroupSharingScreen);
  const toggle = (name: string) => screen.getByRole('switch', { name: `${name}, group a` });
  const { labs, saveFailed, steps } = groups.sharing;
  expect(toggle(steps).getAttribute('aria-checked')).toBe('true');
  api.getOwnGroupSharing.mockRejectedValueOnce(new ApiError('timeout'));
  await act(async () => {
    fireEvent.click(toggle(labs));
    phone().application.leave();
  });
  shared = hidden;
  await act(async () => phone().application.open());
  expect(toggle(steps).getAttribute('aria-checked')).toBe('false');
  expect(screen.getByText(saveFailed)).toBeTruthy();
});

test('shows a choice that is saved while the switches are read again', async () => {
  await show(GroupSharingScreen);
  const toggle = () => screen.getByRole('switch', { name: `${groups.sharing.labs}, group a` });
  const slow = Promise.withResolvers<unknown>();
  api.getOwnGroupSharing.mockReturnValueOnce(slow.promise);
  await act(async () => {
    phone().application.leave();
    phone().application.open();
  });
  await act(async () => fireEvent.click(toggle()));
  await act(async () => slow.resolve({ userId: ownerId, sharing: { visibility: hidden } }));
  expect(shared.labs).toBe(true);
  expect(toggle().getAttribute('aria-checked')).toBe('true');
});

test('shows the state of the server after the response to a change was lost', async () => {
  const me = member(ownerId);
  await show(() => <GroupSharingControls groupId="a" groupName="a" member={me} />);
  const { steps, saved, saveUnknown } = groups.sharing;
  const toggle = () => screen.getByRole('switch', { name: `${steps}, a` });
  const hiding = { ...me, sharing: { ...me.sharing, visibility: hidden } };

  api.updateGroupSharing.mockRejectedValue(new ApiError('offline'));
  api.getGroupMembers.mockRejectedValueOnce(new ApiError('offline'));
  await act(async () => fireEvent.click(toggle()));
  expect(screen.getByText(saveUnknown)).toBeTruthy();
  expect(toggle().getAttribute('aria-checked')).toBe('true');

  api.getGroupMembers.mockResolvedValue([hiding]);
  await act(async () => fireEvent.click(toggle()));
  expect(screen.getByText(saved)).toBeTruthy();
  expect(toggle().getAttribute('aria-checked')).toBe('false');

  api.getGroupMembers.mockResolvedValue([me]);
  await act(async () => fireEvent.click(toggle()));
  expect(screen.getByText(saved)).toBeTruthy();
  expect(toggle().getAttribute('aria-checked')).toBe('true');
});

test.each([
  { day: 'Monday', today: '2026-03-09', from: '2026-03-01', to: '2026-03-07', letters: 7 },
  { day: 'Tuesday', today: '2026-03-10', from: '2026-03-08', to: '2026-03-14', letters: 3 },
])('shows $letters days of $from to $to on a $day', async ({ today, from, to, letters }) => {
  vi.useFakeTimers({ now: new Date(`${today}T10:00:00Z`), toFake: ['Date'] });
  openAt('/', { groupId: 'a', section: 'week' });
  app.today = today;
  await show(GroupScreen);
  expect(screen.getByText((text) => text.includes(formatDateRange(from, to)))).toBeTruthy();
  expect(screen.getAllByRole('figure', { name: /^[א-ש]׳: / })).toHaveLength(letters);
});
