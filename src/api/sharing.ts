/*
 * Reads and changes what a group sees of a member: the choice itself, the day's numbers and the
 * meal photos. Each write needs the id of its account, and `request` cancels it if another one is
 * signed in. Only `updateGroupSharing` also asks whether its screen is still current.
 */
import { groupPath } from './groups';
import {
  type CallOptions,
  type GuardedCallOptions,
  type OwnedCallOptions,
  request,
} from './request';
import {
  type MealPhotoUpload,
  mealPhotosStored,
  mealPhotoVisibility,
  memberSharing,
  ownGroupSharing,
  type SharingSummary,
  type SharingVisibility,
  visibleSummary,
} from './sharing-schemas';

export function getOwnGroupSharing(groupId: string, options?: CallOptions) {
  return request(groupPath(groupId, 'sharing'), { ...options, schema: ownGroupSharing });
}

export function updateGroupSharing(
  groupId: string,
  choice: { visibility: SharingVisibility; summary: SharingSummary },
  options: GuardedCallOptions,
) {
  // Numbers hidden by the choice are replaced by null before they are sent: with `steps` false,
  // 8000 steps leave as null.
  const { visibility, summary } = choice;
  return request(groupPath(groupId, 'sharing'), {
    ...options,
    beforeDispatch: options.isCurrent,
    schema: memberSharing,
    method: 'PUT',
    body: { visibility, summary: visibleSummary(summary, visibility) },
  });
}

/**
 * Sends the numbers as given. No visibility is known here, so hidden ones are not replaced by null
 * as in `updateGroupSharing`.
 */
export function updateGroupSharingSummary(
  groupId: string,
  summary: SharingSummary,
  options: OwnedCallOptions,
) {
  return request(groupPath(groupId, 'sharing/summary'), {
    ...options,
    schema: memberSharing,
    method: 'PUT',
    body: { summary },
  });
}

export async function updateGroupMealPhotos(
  groupId: string,
  upload: MealPhotoUpload,
  options: OwnedCallOptions,
): Promise<void> {
  // The count in the answer is checked but not returned; one above 8 makes the call fail.
  await request(groupPath(groupId, 'sharing/meal-photos'), {
    ...options,
    schema: mealPhotosStored,
    method: 'PUT',
    body: upload,
  });
}

export async function getMealPhotoVisibility(options?: CallOptions): Promise<boolean> {
  const path = '/me/meal-photo-visibility';
  return (await request(path, { ...options, schema: mealPhotoVisibility })).allowed;
}

export async function setMealPhotoVisibility(
  allowed: boolean,
  options: OwnedCallOptions,
): Promise<boolean> {
  const answer = await request('/me/meal-photo-visibility', {
    ...options,
    schema: mealPhotoVisibility,
    method: 'PUT',
    body: { allowed },
  });
  // The value the server confirms, which callers should prefer to the one they sent.
  return answer.allowed;
}
