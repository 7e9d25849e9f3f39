import {
  type DisplayProfileUpload,
  displayProfileVisibility,
  publicDisplayProfile,
} from './profile-schemas';
import { type OwnedCallOptions, request } from './request';

export function savePublicDisplayProfile(body: DisplayProfileUpload, options: OwnedCallOptions) {
  const path = '/me/display-profile';
  return request(path, { ...options, schema: publicDisplayProfile, method: 'PUT', body });
}

/** Asked for one owner, the answer is never that of another. */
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
