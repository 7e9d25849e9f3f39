/*
 * Keeps what a member shares with one group: the visibility settings, a summary and the photos of
 * meals. Each route first fetches the caller's own membership and then reads or saves on that row,
 * so one group's settings do not affect another's. The member sets visibility and summary
 * together, while later summaries go in under the visibility already stored. Photos need several
 * consents at once before they are saved.
 */
import { jpegAddress, jpegText } from '@server/database/display-profiles';
import { PHOTO_CONSENT } from '@server/database/members';
import { requireMembership, saveMealPhotos, saveSharing } from '@server/database/memberships';
import { requireOwner } from '@server/guard';
import { type Env, HttpError, readBody, respond, type Server } from '@server/http';
import { Hono } from 'hono';
import { z } from 'zod';
import {
  MAX_GROUP_MEAL_PHOTOS,
  MAX_GROUP_MEAL_THUMB_BASE64,
  mealPhotosStored,
  mealPhotosUpload,
  memberSharing,
  NOTHING_SHARED,
  ownGroupSharing,
  sharingSummary,
  sharingVisibility,
} from '@/api/sharing-schemas';
import { isDateKey } from '@/store/days';

const sharingBody = z.object({ visibility: sharingVisibility, summary: sharingSummary });
const summaryBody = z.object({ summary: sharingSummary });
/**
 * Replaces date and photos of the shared schema with stricter ones: a real date key, and limits on
 * the number of photos and on the size of each thumbnail.
 */
const photosBody = mealPhotosUpload.extend({
  date: z.string().refine(isDateKey),
  photos: z
    .array(
      z.object({
        mealId: z.string().max(200),
        thumbnailJpegBase64: jpegText(MAX_GROUP_MEAL_THUMB_BASE64),
      }),
    )
    .max(MAX_GROUP_MEAL_PHOTOS),
});

/** What a member shares with a single group. */
export function sharingRoutes(server: Server) {
  const routes = new Hono<Env>();

  routes.get('/groups/:groupId/sharing', (context) => {
    const { id } = context.var.account;
    const { sharing } = requireMembership(server, context.req.param('groupId'), id);
    // A membership that has never saved any sharing reads as sharing nothing.
    const visibility = sharing?.visibility ?? NOTHING_SHARED;
    return respond(context, ownGroupSharing, { userId: id, sharing: { visibility } });
  });

  routes.put('/groups/:groupId/sharing', async (context) => {
    const { id } = context.var.account;
    // Comes before the body is read, so someone outside the group is refused whatever they send.
    const membership = requireMembership(server, context.req.param('groupId'), id);
    const { visibility, summary } = await readBody(context, sharingBody);
    return respond(context, memberSharing, saveSharing(server, membership, visibility, summary));
  });

  routes.put('/groups/:groupId/sharing/summary', requireOwner, async (context) => {
    const { id } = context.var.account;
    const membership = requireMembership(server, context.req.param('groupId'), id);
    const { summary } = await readBody(context, summaryBody);
    // Takes visibility from the membership, not from the request, so an upload of a summary cannot
    // widen what the group sees. Without stored settings it saves NOTHING_SHARED along with the
    // summary.
    const visibility = membership.sharing?.visibility ?? NOTHING_SHARED;
    return respond(context, memberSharing, saveSharing(server, membership, visibility, summary));
  });

  routes.put('/groups/:groupId/sharing/meal-photos', requireOwner, async (context) => {
    const { account } = context.var;
    const membership = requireMembership(server, context.req.param('groupId'), account.id);
    const { date, consentVersion, photos } = await readBody(context, photosBody);
    // Two switches must be on: the account-wide one for meal photos and the one for meals in this
    // group. If either is off, or the consent is for another version than PHOTO_CONSENT, the
    // answer is 409 and nothing is saved.
    const isShared = account.shows_meal_photos && membership.sharing?.visibility.meals;
    if (!isShared || consentVersion !== PHOTO_CONSENT) {
      throw new HttpError(409, 'photos_not_shared');
    }
    // Thumbnails arrive as bare base64 and are stored as data addresses, ready to show.
    saveMealPhotos(server, membership, {
      date,
      photos: photos.map(({ mealId, thumbnailJpegBase64 }) => ({
        mealId,
        thumbnailDataUri: jpegAddress(thumbnailJpegBase64),
      })),
    });
    // Counts the photos in this request, so an empty list gives 0.
    return respond(context, mealPhotosStored, { count: photos.length });
  });

  return routes;
}
