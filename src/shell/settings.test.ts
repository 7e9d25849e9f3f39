import { describe, expect, test } from 'vitest';
import { settingsFor, settingsWithOwnerPatch, settingsWithoutOwner } from '@/store/owner-settings';
import { type AppSettings, type ByOwner, DEFAULT_SETTINGS } from '@/store/settings';
import { createSettingsUpdateQueue } from './settings-queue';

function queue() {
  let current: AppSettings = DEFAULT_SETTINGS;
  let seen: AppSettings = DEFAULT_SETTINGS;
  const update = createSettingsUpdateQueue(
    () => current,
    async () => undefined,
    (settings, visible) => {
      current = settings;
      if (visible) seen = settings;
    },
  );
  return { update, current: () => current, seen: () => seen };
}

describe('createSettingsUpdateQueue', () => {
  test('keeps concurrent changes, also when one between them fails', async () => {
    const { update, seen } = queue();

    const outcomes = await Promise.allSettled([
      update((settings) => ({ ...settings, theme: 'dark' })),
      update(() => {
        throw new Error('no');
      }),
      update((settings) => ({ ...settings, textScale: 1.5 })),
    ]);

    expect(outcomes.map(({ status }) => status)).toEqual(['fulfilled', 'rejected', 'fulfilled']);
    expect(seen()).toMatchObject({ theme: 'dark', textScale: 1.5 });
  });

  test('stores, but does not show, a change whose owner signs out while it is written', async () => {
    const { update, current, seen } = queue();
    const answers = [true, false];

    const change = update(
      (settings) => ({ ...settings, theme: 'dark' }),
      () => answers.shift() ?? false,
    );

    await expect(change).rejects.toThrow('Account transition');
    expect(current().theme).toBe('dark');
    expect(seen().theme).toBe('system');
  });
});

describe('settings kept by owner', () => {
  const stored: AppSettings = {
    ...DEFAULT_SETTINGS,
    workoutFavoritesByOwner: { me: ['a'], other: ['b'] },
  };

  test.each<{ patch: ByOwner<string[]>; kept: ByOwner<string[]> }>([
    { patch: { me: ['c'], other: ['x'], third: ['y'] }, kept: { me: ['c'], other: ['b'] } },
    { patch: { other: ['x'] }, kept: { other: ['b'] } },
  ])('applies only the own entry of $patch', ({ patch, kept }) => {
    const next = settingsWithOwnerPatch(stored, { workoutFavoritesByOwner: patch }, 'me');
    expect(next.workoutFavoritesByOwner).toEqual(kept);
  });

  test('of the notifications, changes only those that a patch names', () => {
    const patches = [{ movement: false }, { smoking: true }];
    const next = patches.reduce(
      (known, notifications) => settingsWithOwnerPatch(known, { notifications }, 'me'),
      stored,
    );
    const expected = { ...stored.notifications, movement: false, smoking: true };
    expect(next.notifications).toEqual(expected);
  });

  test('rejects a list in place of a map', () => {
    const patch = { androidStepSourceByOwner: [] } as unknown as Partial<AppSettings>;
    expect(() => settingsWithOwnerPatch(stored, patch, 'me')).toThrow('Invalid owner settings');
  });

  test('theme and text size are shared by all owners, other choices are not', () => {
    const notifications = { ...DEFAULT_SETTINGS.notifications, smoking: true, supplements: false };
    const looks = { theme: 'dark', textScale: 1.5 } as const;
    const patch = { ...looks, hideNumbers: true, notifications };
    const mine = settingsWithOwnerPatch(stored, patch, 'me');
    expect(settingsFor(mine, 'me')).toMatchObject(patch);

    const theirs = settingsFor(mine, 'other');
    expect(theirs).toMatchObject({ ...looks, hideNumbers: false });
    expect(theirs.notifications).toEqual(DEFAULT_SETTINGS.notifications);
    expect(settingsWithOwnerPatch(mine, { theme: 'light' }, 'other').hideNumbers).toBe(false);

    const used = settingsWithOwnerPatch(mine, { theme: 'light' }, 'other');
    for (const later of [used, settingsWithoutOwner(used, 'other')]) {
      const own = { theme: 'light', hideNumbers: true, notifications };
      expect(settingsFor(later, 'me')).toMatchObject(own);
    }

    const left = { ...DEFAULT_SETTINGS, ...looks, workoutFavoritesByOwner: { other: ['b'] } };
    expect(settingsWithoutOwner(mine, 'me')).toEqual(left);
    // Also settings of an older version, which do not say whose choice `hideNumbers` is.
    for (const known of [mine, { ...DEFAULT_SETTINGS, hideNumbers: true }]) {
      expect(settingsWithoutOwner(known, 'other').hideNumbers).toBe(true);
    }
  });
});
