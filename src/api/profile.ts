/*
 * Reads and writes the signed-in user's display profile and its visibility to groups. Each call
 * goes through `request`, which checks the answer against the schema passed with it. Both writes
 * take `OwnedCallOptions`, so they are cancelled unless the account they name is the one signed
 * in.
 */
import {
  displayProfileVisibility,
  type PublicDisplayProfileUpdate,
  publicDisplayProfileResult,
} from './profile-schemas';
import { type OwnedCallOptions, request } from './request';

export function savePublicDisplayProfile(
  body: PublicDisplayProfileUpdate,
  options: OwnedCallOptions,
) {
  const path = '/me/display-profile';
  // Spread first, so the schema, method and body given here win over options of the same name.
  return request(path, { ...options, schema: publicDisplayProfileResult, method: 'PUT', body });
}

/** With `expectedOwnerId`, fails if another account is signed in. */
export async function getPublicDisplayProfileVisibility(
  options?: Partial<OwnedCallOptions>,
): Promise<boolean> {
  const path = '/me/display-profile/visibility';
  return (await request(path, { ...options, schema: displayProfileVisibility })).visibleToGroups;
}

export async function setPublicDisplayProfileVisibility(
  visibleToGroups: boolean,
  options: OwnedCallOptions,
): Promise<boolean> {
  const answer = await request('/me/display-profile/visibility', {
    ...options,
    schema: displayProfileVisibility,
    method: 'PATCH',
    body: { visibleToGroups },
  });
  return answer.visibleToGroups;
}
