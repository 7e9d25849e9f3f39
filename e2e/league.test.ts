import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { rangeDays } from '@/store/days';
import { round2 } from '@/store/scoring';
import { connectSteps, introduce, lookAt, press, sees, signInAs } from '../tools/browser/people';
import { setServerClock } from '../tools/browser/server';
import { openApp } from './app';

const WEEK_BEFORE = rangeDays('2027-01-31', '2027-02-06');
const WEEK = rangeDays('2027-02-07', '2027-02-13');
const DAYS = [...WEEK_BEFORE, ...WEEK];
const FIRST_EVENING = `${WEEK_BEFORE.at(-1)}T18:00Z`;

/** In the order of the league; their steps differ every day. */
const PEOPLE = ['מאיה פרידמן', 'איתן מזרחי', 'נועה לוי'];
const stepsOf = (place: number) => DAYS.map((_, day) => 6500 - place * 1700 + day * 90);

/** Steps alone give at most 50 points a day, for a target of 8000. */
function average(place: number, dates: readonly string[]) {
  const scores = dates.map((date) =>
    round2(((stepsOf(place)[DAYS.indexOf(date)] ?? 0) / 8000) * 50),
  );
  return String(round2(scores.reduce((sum, score) => sum + score, 0) / scores.length));
}

const daysSent = (page: Page) =>
  page.waitForResponse((answer) => answer.url().endsWith('/progress'));

/** The server handles the request, but its response is lost. */
const loseAnswer = (page: Page, path: string) =>
  page.route(
    ({ pathname }) => pathname.endsWith(path),
    async (call) => {
      await call.fetch();
      await page.context().setOffline(true);
      await call.abort();
    },
    { times: 1 },
  );

async function begin(name: string, steps: readonly number[], moment = FIRST_EVENING) {
  const page = await openApp();
  const walks = steps.map((count, day) => ({ count, at: `${DAYS[day]}T12:00` }));
  await page.evaluate(
    ({ walks, moment }) => {
      const phone = window.pretendPhone;
      phone?.clock.set(new Date(moment));
      phone?.steps.forget();
      for (const { count, at } of walks) phone?.steps.walk(count, new Date(at));
    },
    { walks, moment },
  );
  await signInAs(page, name);
  await introduce(page, name);
  await connectSteps(page);
  await page.getByTestId('tab-friends').click();
  return page;
}

const { leagueScore, notEnoughData } = he.friends;

/** Rank and average score of each row. */
const league = (page: Page) =>
  page
    .getByRole('figure', { name: new RegExp(`${leagueScore}|${notEnoughData}`) })
    .evaluateAll((rows) =>
      rows.map(({ textContent }) => textContent?.replace(/^(.).*?([\d.]+|—)$/, '$1: $2')),
    );

test('ranks three friends by their average score on every day of a week', async () => {
  setServerClock(new Date(FIRST_EVENING));
  const phones = await Promise.all(PEOPLE.map((name, place) => begin(name, stepsOf(place))));
  const [maya, eitan, noa] = phones as [Page, Page, Page];

  await maya.getByLabel(he.groups.nameLabel).fill('צועדים');
  await loseAnswer(maya, '/groups');
  await press(maya, he.groups.createAction);
  await sees(maya, he.states.offlineTitle);
  await maya.context().setOffline(false);
  await press(maya, he.groups.createAction);
  await press(maya, he.groups.inviteQuickAction);
  const link = (await maya.getByTestId('group-invite-link').textContent()) ?? '';
  await press(maya, he.common.close);
  const groups = maya.getByRole('button', { name: he.groups.selectGroup });
  await expect.poll(() => groups.count()).toBe(1);

  await loseAnswer(eitan, '/groups/join');
  for (const friend of [eitan, noa]) {
    await press(friend, he.groups.addGroup);
    await friend.getByLabel(he.groups.codeLabel).fill(link);
    await press(friend, he.groups.joinAction);
    if (friend === eitan) {
      await sees(eitan, he.states.offlineTitle);
      await eitan.context().setOffline(false);
      await press(eitan, he.groups.joinAction);
      await sees(eitan, he.groups.errors.alreadyMember);
      await press(eitan, he.groups.refresh);
      await press(eitan, /צועדים/);
    }
    await friend.getByTestId('selected-group-overview').getByText('צועדים').waitFor();
  }
  for (const phone of phones) await phone.getByTestId('group-section-week').click();

  for (const [day, date] of WEEK.entries()) {
    setServerClock(new Date(`${date}T18:00Z`));
    await Promise.all(
      phones.flatMap((phone) => [daysSent(phone), lookAt(phone, `${date}T18:00Z`)]),
    );
    if (day === 4) {
      // A second phone of the same account, with fewer steps, changes nothing.
      const second = await begin(
        PEOPLE[0] ?? '',
        DAYS.map(() => 30),
        `${date}T18:02Z`,
      );
      await second.getByTestId('group-section-week').click();
      phones.push(second);
    }
    // Days before joining don't count, and a rank needs three days.
    const expected = PEOPLE.map((_, place) =>
      day < 3 ? '—: —' : `${place + 1}: ${average(place, WEEK.slice(0, day))}`,
    );
    for (const phone of phones) await lookAt(phone, `${date}T18:05Z`);
    for (const phone of phones)
      await expect.poll(() => league(phone), { message: date }).toEqual(expected);
  }
});
