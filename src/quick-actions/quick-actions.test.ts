// @vitest-environment jsdom
import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { SqliteStore } from '@/store/sqlite-store';
import { openTestDatabase } from '@/testing/database';
import type { SmokingBackgroundConfig } from './quick-action-config';

let store: SqliteStore;
vi.mock('@/store/get-store', () => ({ getStore: async () => store }));

const config: SmokingBackgroundConfig = {
  ownerId: 'dana',
  timeZone: 'Asia/Jerusalem',
  hideContentOnLockScreen: false,
  waterContainer: { kind: 'mug', labelKey: 'mug', volumeMl: 330 },
};

/** Loads all modules again, as in a process that is started for a press. Phone and database stay. */
async function startProcess() {
  vi.resetModules();
  const configuration = await import('./quick-action-config');
  const notification = await import('./quick-action-notification');
  const { handOverQuickActions } = await import('./hand-over');
  await import('./quick-action-task');
  const phone = window.pretendPhone;
  if (!phone) throw new Error('The page has no pretend phone');
  phone.application.leave();
  const press = (button: string) =>
    phone.notifications.press('ovra-smoking-quick-log', `ovra-${button}`);
  return {
    ...configuration,
    ...notification,
    handOverQuickActions,
    smoke: () => press('smoking-log-cigarette'),
    drink: () => press('quick-log-water'),
    shown: () => phone.notifications.entries()[0]?.body,
    phone,
  };
}

const until = new Date(Date.now() + 60_000);
const show = { ownerId: 'dana', todayCount: 0, until, hideContentOnLockScreen: false };
const countText = (count: number) => fill(he.smoking.notificationCountBody, { count });
const cigarettes = () => store.all('cigarette_entry');
const drinks = () => store.all('beverage_entry');

// The first import is slow on a busy machine, and would count towards the first test's time limit.
beforeAll(async () => {
  await startProcess();
}, 60_000);

beforeEach(async () => {
  store = new SqliteStore({ open: async () => openTestDatabase() });
  await store.init();
  const { configureSmokingBackground, showSmokingNotification, phone } = await startProcess();
  phone.permissions.set('notifications', 'granted');
  await configureSmokingBackground(store, config);
  await showSmokingNotification(show);
});
afterEach(() => {
  vi.restoreAllMocks();
});

describe('a press with the application closed', () => {
  test('logs an entry, and updates the count', async () => {
    const { smoke, drink, shown } = await startProcess();
    expect(shown()).toBe(countText(0));
    await smoke();
    expect(shown()).toBe(countText(1));
    await drink();
    await smoke();
    expect(shown()).toBe(countText(2));
    expect(await cigarettes()).toHaveLength(2);
    expect(await drinks()).toMatchObject([{ volumeMl: 330, beverageType: 'water' }]);
  });

  test('leaves the count of the next day at zero', async () => {
    const { smoke, shown, phone } = await startProcess();
    await smoke();
    phone.notifications.deliverNow('ovra-smoking-quick-log');
    expect(shown()).toBe(countText(0));
    await smoke();
    expect(await cigarettes()).toHaveLength(2);
  });

  test('is logged once when it is delivered several times', async () => {
    const { smoke, drink } = await startProcess();
    await Promise.all([smoke(), drink(), smoke(), drink()]);
    expect(await cigarettes()).toHaveLength(1);
    expect(await drinks()).toHaveLength(1);
  });

  test('writes nothing when the transaction fails, and is logged when it is delivered again', async () => {
    const { smoke } = await startProcess();
    const { applyQuickAction } = await import('./apply-quick-action');
    const press = { kind: 'cigarette', ownerId: 'dana', token: 'one', tappedAt: 1 } as const;
    const apply = () => applyQuickAction(store, config, press);
    vi.spyOn(SqliteStore.prototype, 'change').mockRejectedValueOnce(new Error('disk full'));
    await expect(apply()).rejects.toThrow('disk full');
    expect(await apply()).toBe('logged');
    expect(await apply()).toBe('duplicate');
    const another = { ...config, ownerId: 'noa' };
    expect(await applyQuickAction(store, another, press)).toBe('wrong-owner');
    await smoke();
    expect(await cigarettes()).toHaveLength(2);
  });

  test('reports whether it was logged', async () => {
    await startProcess();
    const { createQuickActionPayload } = await import('./quick-action');
    const { runSmokingNotificationTask } = await import('./quick-action-task');
    const data = createQuickActionPayload('dana');
    const press = (button: string, payload = data) =>
      runSmokingNotificationTask({
        actionId: `ovra-${button}`,
        notificationId: 'ovra-smoking-quick-log',
        deliveredAt: null,
        data: payload,
      });
    expect(await press('smoking-log-cigarette')).toBe('logged');
    expect(await press('smoking-log-cigarette')).toBe('duplicate');
    expect(await press('open-meal-camera')).toBe('ignored');
    expect(await press('quick-log-water', { ...data, ownerId: 'noa' })).toBe('ignored');
    vi.spyOn(SqliteStore.prototype, 'change').mockRejectedValueOnce(new Error('disk full'));
    expect(await press('quick-log-water')).toBe('failed');
  });

  test('is ignored after the buttons were switched off or the account has changed', async () => {
    const { smoke, drink, configureSmokingBackground, handOverQuickActions, shown, phone } =
      await startProcess();
    await handOverQuickActions('dana');
    expect(shown()).toBeDefined();
    await configureSmokingBackground(store, { ...config, ownerId: 'noa' });
    await smoke();
    await configureSmokingBackground(store, null);
    await drink();
    expect([...(await cigarettes()), ...(await drinks())]).toEqual([]);

    await configureSmokingBackground(store, config);
    await handOverQuickActions('noa');
    expect(shown()).toBeUndefined();
    expect(phone.notifications.scheduled()).toEqual([]);
    expect(await store.get('app_meta', 'smoking.background.v1')).toBeNull();
  });
});

describe('the configuration', () => {
  test('is that of the newest call, and superseded calls do not throw', async () => {
    const { configureSmokingBackground, readSmokingBackgroundConfig } = await startProcess();
    await Promise.all([
      configureSmokingBackground(store, { ...config, timeZone: 'Middle/Earth' }),
      configureSmokingBackground(store, { ...config, hideContentOnLockScreen: true }),
    ]);
    expect(await readSmokingBackgroundConfig(store)).toMatchObject({
      hideContentOnLockScreen: true,
    });
  });

  test.each([{ ownerId: ' ' }, { timeZone: 'Middle/Earth' }])(
    'rejects %o, and keeps the previous one',
    async (fault) => {
      const { configureSmokingBackground, readSmokingBackgroundConfig } = await startProcess();
      await expect(configureSmokingBackground(store, { ...config, ...fault })).rejects.toThrow(
        'Invalid smoking notification background configuration',
      );
      expect(await readSmokingBackgroundConfig(store)).toMatchObject(config);
    },
  );

  test.each([
    { volumeMl: 2000, stored: 2000 },
    { volumeMl: 2001, stored: 200 },
    { volumeMl: 250.5, stored: 200 },
  ])('stores $stored ml for a container of $volumeMl ml', async ({ volumeMl, stored }) => {
    const { configureSmokingBackground, readSmokingBackgroundConfig } = await startProcess();
    const waterContainer = { ...config.waterContainer, volumeMl };
    await configureSmokingBackground(store, { ...config, waterContainer });
    expect((await readSmokingBackgroundConfig(store))?.waterContainer.volumeMl).toBe(stored);
  });
});
