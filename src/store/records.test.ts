import { describe, expect, test } from 'vitest';
import { z } from 'zod';
import { stores } from '@/testing/stores';
import { SETTINGS_KEY, sleepAlarmsKey, sleepSoundPreferenceKey } from './keys';
import { changeRecord, ownerRecord, readRecord, sharedRecord } from './records';

const alarms = ownerRecord(sleepAlarmsKey, z.array(z.string()));
const sound = ownerRecord(sleepSoundPreferenceKey, z.enum(['on', 'off']), 'text');
const containers = sharedRecord(SETTINGS_KEY, z.object({ cupMl: z.number() }));

describe.each(stores)('records in the $backend store', ({ emptyStore }) => {
  test('concurrent changes are applied one after the other', async () => {
    const store = await emptyStore();
    const add = (time: string) =>
      changeRecord(store, alarms('ada'), (list) => [...(list ?? []), time]);
    expect(await Promise.all([add('06:00'), add('07:00')])).toEqual([
      ['06:00'],
      ['06:00', '07:00'],
    ]);
    expect(await readRecord(store, alarms('ada'))).toEqual(['06:00', '07:00']);
    expect(await readRecord(store, alarms('grace'))).toBeNull();

    const row = await store.get('app_meta', sleepAlarmsKey('ada'));
    await store.upsert('app_meta', { ...row, updatedAt: 'then' });
    await changeRecord(store, alarms('ada'), (list) => list);
    expect(await store.get('app_meta', sleepAlarmsKey('ada'))).toMatchObject({ updatedAt: 'then' });

    await changeRecord(store, alarms('ada'), () => null);
    expect(await store.get('app_meta', sleepAlarmsKey('ada'))).toBeNull();
  });

  test.each(['{', '"a horse"', '{"cupMl":"200"}', ''])(
    'an invalid value %s reads as null',
    async (value) => {
      const store = await emptyStore();
      await store.upsert('app_meta', { key: SETTINGS_KEY, value });
      expect(await readRecord(store, containers)).toBeNull();
      await changeRecord(store, containers, () => ({ cupMl: 250 }));
      expect(await readRecord(store, containers)).toEqual({ cupMl: 250 });
    },
  );

  test('the text format stores the value without quotes', async () => {
    const store = await emptyStore();
    await changeRecord(store, sound('ada'), () => 'off');
    const row = await store.get('app_meta', sleepSoundPreferenceKey('ada'));
    expect(row).toMatchObject({ value: 'off' });
    expect(await readRecord(store, sound('ada'))).toBe('off');
  });
});
