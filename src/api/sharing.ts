import { groupPath } from './groups';
import { type CallOptions, ownerHeader, request } from './request';
import {
  type MealPhotosUpload,
  mealPhotosStored,
  mealPhotoVisibility,
  memberSharing,
  ownGroupSharing,
  type SharingSummary,
  type SharingVisibility,
  visibleSummary,
} from './sharing-schemas';

type OwnedCallOptions = CallOptions & { expectedOwnerId: string };

function forOwner({ expectedOwnerId, ...options }: OwnedCallOptions) {
  return { ...options, extraHeaders: ownerHeader(expectedOwnerId) };
}

export function getOwnGroupSharing(groupId: string, options?: CallOptions) {
  return request(groupPath(groupId, 'sharing'), { ...options, schema: ownGroupSharing });
}

export function updateGroupSharing(
  groupId: string,
  choice: { visibility: SharingVisibility; summary: SharingSummary },
  { isCurrent, ...options }: CallOptions & { isCurrent?: () => boolean } = {},
) {
  const { smoking, meals, steps, labs, screenTime } = choice.visibility;
  const visibility = { smoking, meals, steps, labs, screenTime };
  return request(groupPath(groupId, 'sharing'), {
    ...options,
    schema: memberSharing,
    method: 'PUT',
    body: { visibility, summary: visibleSummary(choice.summary, visibility) },
    beforeDispatch: isCurrent,
  });
}

export function updateGroupSharingSummary(
  groupId: string,
  summary: SharingSummary,
  options: OwnedCallOptions,
) {
  return request(groupPath(groupId, 'sharing/summary'), {
    ...forOwner(options),
    schema: memberSharing,
    method: 'PUT',
    body: { summary },
  });
}

export async function updateGroupMealPhotos(
  groupId: string,
  upload: MealPhotosUpload,
  options: OwnedCallOptions,
): Promise<void> {
  await request(groupPath(groupId, 'sharing/meal-photos'), {
    ...forOwner(options),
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
    ...forOwner(options),
    schema: mealPhotoVisibility,
    method: 'PUT',
    body: { allowed },
  });
  return answer.allowed;
}
