import { he } from '@/i18n/he';
import { sees } from '../browser/people';
import { afterDays, TEN_YEARS } from '../timing/used-browsers';
import { keyUntilDrawn, openUntilSeen, pressUntilSeen } from '../timing/watched-page';
import { median, type Row } from './row';

const ROUNDS = 7;
const WEEK = 7;

const timeLibrary = (days: number) =>
  afterDays(days, async (context, address) => {
    const taken = { open: [] as number[], fixed: [] as number[], key: [] as number[] };
    for (let round = 0; round < ROUNDS; round += 1) {
      const { page } = await openUntilSeen(context, address, 'נועה');
      await page.waitForLoadState('networkidle');
      await page.getByTestId('tab-journal').click();
      const library = page.getByRole('button', { name: he.foodLibrary.open });
      taken.open.push(await pressUntilSeen(page, library.first(), he.foodLibrary.frequent));
      const tab = (name: string) => page.getByRole('tab', { name });
      taken.fixed.push(
        await pressUntilSeen(
          page,
          tab(he.foodLibrary.fixedMeals),
          `${he.foodLibrary.productsCount} · `,
        ),
      );
      await tab(he.foodLibrary.searchTab).click();
      const field = page.getByLabel(he.foodLibrary.searchPlaceholder);
      await field.fill('גבינ');
      await field.press('Enter');
      await sees(page, 'גבינת קוטג׳');
      // The first letter also clears the results.
      taken.key.push(await keyUntilDrawn(field, 'ה'));
      await page.close();
    }
    return { open: median(taken.open), fixed: median(taken.fixed), key: median(taken.key) };
  });

/** Times the food library with a large history against a small one. */
export async function bench(): Promise<Row[]> {
  const after = await timeLibrary(TEN_YEARS);
  const before = await timeLibrary(WEEK);
  const floor = 'the same after a week';
  return [
    { what: 'opening the foods after ten years', ms: after.open, floor, floorMs: before.open },
    { what: 'the fixed meals of ten years', ms: after.fixed, floor, floorMs: before.fixed },
    { what: 'a letter in the search for foods', ms: after.key, floor, floorMs: before.key },
  ];
}
