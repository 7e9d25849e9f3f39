import { cacheAccount, clearCachedAccount } from '@/api/account-cache';
import { accountUser } from '@/api/account-schemas';
import { clearToken, saveToken } from '@/api/token-store';

/** Makes the following API calls as this account. */
export async function callAs(ownerId: string) {
  const token = `token-of-${ownerId}`;
  await saveToken(token);
  await cacheAccount(token, accountUser.parse({ id: ownerId }));
}

/** Makes the following API calls without an account. */
export async function callAsNobody() {
  await clearToken();
  await clearCachedAccount();
}
