import type { FoodProduct } from '@/api/food-schemas';
import type { FavoriteFolder } from '@/store/enums';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { FoodFavoriteRow } from '@/store/tables/meals';
import type { LockedStore, Store } from '@/store/types';
import { favoriteFolderNow } from './meal-time';
import { normalizeFoodProduct, wholeGrams } from './products/products';

type FoodFavorite = Omit<FoodFavoriteRow, 'product'> & { product: FoodProduct };

const favoriteId = (ownerId: string, code: string) => `food_${ownerId}_${code}`;
const folderId = (ownerId: string, code: string) => `food_folder_${ownerId}_${code}`;

/** Ordered by last change, the newest first. */
export async function getFoodFavorites(store: Store, ownerId: string): Promise<FoodFavorite[]> {
  const rows = await store.all('food_favorite', {
    where: { ownerId },
    orderBy: { column: 'updatedAt', direction: 'desc' },
  });
  return rows.map((row) => ({ ...row, product: normalizeFoodProduct(row.product as FoodProduct) }));
}

/** The folder of each favourite, by product code. */
export async function getFoodFavoriteFolders(
  store: Store,
  ownerId: string,
): Promise<Record<string, FavoriteFolder>> {
  const rows = await store.all('food_favorite_folder', { where: { ownerId } });
  return Object.fromEntries(rows.map(({ productCode, folder }) => [productCode, folder]));
}

/** Adds or updates a favourite. An existing one keeps its folder. */
export function saveFoodFavorite(
  store: Store,
  ownerId: string,
  product: FoodProduct,
  amountG = 100,
  folder: FavoriteFolder = favoriteFolderNow(),
): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const id = favoriteId(ownerId, product.code);
    const [stored, storedFolder] = await Promise.all([
      store.get('food_favorite', id),
      store.get('food_favorite_folder', folderId(ownerId, product.code)),
    ]);
    const now = new Date().toISOString();
    const favorite: FoodFavoriteRow = {
      id,
      ownerId,
      product,
      defaultAmountG: wholeGrams(amountG),
      createdAt: stored?.createdAt ?? now,
      updatedAt: now,
    };
    await store.change([
      { into: 'food_favorite', rows: [favorite] },
      folderRow(ownerId, product.code, storedFolder?.folder ?? folder, now),
    ]);
  });
}

export function setFoodFavoriteFolder(
  store: Store,
  ownerId: string,
  code: string,
  folder: FavoriteFolder,
): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    if (!(await isFavorite(store, ownerId, code))) throw new Error('Favorite owner mismatch');
    await store.change([folderRow(ownerId, code, folder, new Date().toISOString())]);
  });
}

export function removeFoodFavorite(store: Store, ownerId: string, code: string): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    if (!(await isFavorite(store, ownerId, code))) return;
    await store.change([
      { from: 'food_favorite', where: { id: favoriteId(ownerId, code) } },
      { from: 'food_favorite_folder', where: { id: folderId(ownerId, code) } },
    ]);
  });
}

async function isFavorite(store: LockedStore, ownerId: string, code: string): Promise<boolean> {
  const favorite = await store.get('food_favorite', favoriteId(ownerId, code));
  return favorite?.ownerId === ownerId;
}

function folderRow(ownerId: string, code: string, folder: FavoriteFolder, updatedAt: string) {
  const row = { id: folderId(ownerId, code), ownerId, productCode: code, folder, updatedAt };
  return { into: 'food_favorite_folder' as const, rows: [row] };
}
