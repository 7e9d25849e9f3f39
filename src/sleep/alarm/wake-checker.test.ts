import { describe, expect, test, vi } from 'vitest';
import { BEDTIME, BELIEVABLE, minute, night, without } from '@/testing/nights';
import type { ActivityEpoch } from '../measure/activity-epochs';
import { createActiveNightWakeChecker, dueActiveNightWake } from './wake-checker';

/** The alarm is set for the end of the eighth hour, with half an hour before it. */
const bounds = { earliestT: minute(450), latestT: minute(480) };

/** The decision after this many minutes of the night. */
const decisionAt = (minutes: number, epochs: ActivityEpoch[]) =>
  dueActiveNightWake(minute(minutes), bounds, async () => ({
    startedAt: BEDTIME,
    epochs: epochs.filter(({ t }) => t < minute(minutes)),
  }));

describe('movement after rest', () => {
  // Measured for half an hour only, so that nothing else can wake.
  const moving = (...minutes: number[]) =>
    night(480, Object.fromEntries(minutes.map((index) => [index, 9]))).slice(430);
  test.each([
    { when: 'two minutes move', now: 460, epochs: moving(456, 458), wakesAt: 459 },
    { when: 'one minute moves', now: 460, epochs: moving(458), wakesAt: null },
    { when: 'it is quiet again', now: 460, epochs: moving(456, 457), wakesAt: null },
    { when: 'a turn came before', now: 460, epochs: moving(450, 456, 459), wakesAt: 460 },
    { when: 'it never was still', now: 460, epochs: moving(450, 452, 456, 459), wakesAt: null },
    { when: 'a minute lacks', now: 460, epochs: without(moving(456, 458), 447, 1), wakesAt: null },
    { when: 'it begins with the window', now: 452, epochs: moving(450, 451), wakesAt: 452 },
    { when: 'it began before the window', now: 452, epochs: moving(449, 451), wakesAt: null },
  ])('wakes at $wakesAt when $when', async ({ now, epochs, wakesAt }) => {
    expect(await decisionAt(now, epochs)).toEqual(
      wakesAt && {
        at: minute(wakesAt),
        reason: 'movement-after-rest',
        noteKey: 'movementOpportunity',
      },
    );
  });
});

describe('a light minute', () => {
  const believable = night(480, { ...BELIEVABLE, 460: 8 });
  test.each([
    { when: 'it has movement', minutes: 461, epochs: believable, reason: 'light-sleep' },
    { when: 'no minute has movement', minutes: 460, epochs: believable, reason: undefined },
    {
      when: 'the night was badly measured',
      minutes: 470,
      epochs: without(believable, 200, 15),
      reason: undefined,
    },
    {
      when: 'it is one of the last three',
      minutes: 479,
      epochs: night(480, { ...BELIEVABLE, 478: 8 }),
      reason: undefined,
    },
    {
      when: 'the window is over',
      minutes: 480,
      epochs: [],
      reason: 'window-end',
    },
  ])('gives $reason when $when', async ({ minutes, epochs, reason }) => {
    expect((await decisionAt(minutes, epochs))?.reason).toBe(reason);
  });
});

describe('an alarm', () => {
  function alarm(at: number, changes: Partial<Parameters<typeof createActiveNightWakeChecker>[0]>) {
    const clock = { minutes: at };
    const wake = vi.fn(async () => {});
    const epochs = night(460, { ...BELIEVABLE, 455: 8 });
    const readNight = vi.fn(async () => ({ startedAt: BEDTIME, epochs }));
    const checker = createActiveNightWakeChecker({
      bounds,
      now: () => minute(clock.minutes),
      readNight,
      answered: async () => null,
      wake,
      ...changes,
    });
    return { clock, wake, readNight, ...checker };
  }

  test.each([
    { when: 'before its window', at: 449, rings: 0, reads: 0 },
    { when: 'in a light minute', at: 460, rings: 1, reads: 1 },
    { when: 'at the end of its window', at: 480, rings: 1, reads: 0 },
    { when: 'an hour late', at: 540, rings: 1, reads: 0 },
    { when: 'later than that', at: 541, rings: 0, reads: 0 },
  ])('$when rings $rings times', async ({ at, rings, reads }) => {
    const { check, wake, readNight } = alarm(at, {});
    await Promise.all([check(), check()]);
    await check();

    expect(wake).toHaveBeenCalledTimes(rings);
    expect(readNight).toHaveBeenCalledTimes(reads);
  });

  const answer = vi.fn<() => Promise<'snoozed' | null>>();
  test.each([
    { when: 'was dismissed elsewhere', answered: async () => 'dismissed' as const, rings: 0 },
    {
      when: 'has an answer that cannot be read',
      answered: () => Promise.reject(new Error()),
      rings: 1,
    },
    {
      when: 'was snoozed until now',
      answered: answer.mockResolvedValueOnce('snoozed').mockResolvedValue(null),
      rings: 1,
    },
  ])('that $when rings $rings times', async ({ answered, rings }) => {
    const { check, wake } = alarm(480, { answered });
    await check();
    await check();

    expect(wake).toHaveBeenCalledTimes(rings);
  });

  test('that cannot read the night tries again, and rings at the end of its window', async () => {
    const readNight = vi
      .fn()
      .mockRejectedValueOnce(new Error('no store'))
      .mockReturnValue(new Promise(() => {}));
    const { check, clock, wake } = alarm(460, { readNight });
    await check();
    void check();
    clock.minutes = 480;
    await check();

    expect(readNight).toHaveBeenCalledTimes(2);
    expect(wake).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ at: minute(480), reason: 'window-end' }),
    );
  });

  test.each([
    { when: 'cancelled', happens: (it: ReturnType<typeof alarm>) => it.cancel() },
    {
      when: 'suspended for hours',
      happens: ({ clock }: ReturnType<typeof alarm>) => {
        clock.minutes = 700;
      },
    },
  ])('$when while it reads the night stays silent', async ({ happens }) => {
    const ringing = alarm(460, {});
    const checked = ringing.check();
    happens(ringing);
    await checked;

    expect(ringing.readNight).toHaveBeenCalled();
    expect(ringing.wake).not.toHaveBeenCalled();
  });
});
