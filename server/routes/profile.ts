/*
 * Reads and changes an account's display profile and its account-wide switch for meal photos.
 * Profile changes read the stored profile, merge the upload into it and save the whole again, so
 * fields that the client leaves out keep their value. The photo switch lives on the account row
 * instead, and turning it off also clears photos already stored in the memberships.
 */
import { findProfile, profileUpload, saveProfile } from '@server/database/display-profiles';
import { requireOwner } from '@server/guard';
import { type Env, readBody, respond, type Server } from '@server/http';
import { Hono } from 'hono';
import { displayProfileVisibility, publicDisplayProfileResult } from '@/api/profile-schemas';
import { mealPhotoVisibility } from '@/api/sharing-schemas';

/** What an account shares with all of its groups: name, picture and photos of meals. */
export function profileRoutes(server: Server) {
  const routes = new Hono<Env>();

  routes.put('/me/display-profile', async (context) => {
    const upload = await readBody(context, profileUpload);
    const profile = findProfile(server, context.var.account);
    // Undefined and null differ here: without the field both picture and thumbnail stay, while
    // null removes both. A new picture without a thumbnail sets the thumbnail to null, so an old
    // thumbnail never stands beside a new picture.
    const keepsPicture = upload.avatarJpegBase64 === undefined;
    const saved = saveProfile(server, context.var.account, {
      display_name: upload.displayName,
      avatar: keepsPicture ? profile.avatar : (upload.avatarJpegBase64 ?? null),
      thumbnail: keepsPicture ? profile.thumbnail : (upload.avatarThumbJpegBase64 ?? null),
      visible: upload.visibleToGroups ?? profile.visible,
    });
    // Answers from the saved profile, not from the upload, so hasAvatar is also right when the
    // picture was kept.
    return respond(context, publicDisplayProfileResult, {
      visibleToGroups: saved.visible,
      displayName: saved.display_name,
      hasAvatar: saved.avatar !== null,
    });
  });

  routes.get('/me/display-profile/visibility', (context) => {
    const { visible } = findProfile(server, context.var.account);
    return respond(context, displayProfileVisibility, { visibleToGroups: visible });
  });

  routes.patch('/me/display-profile/visibility', async (context) => {
    const { visibleToGroups } = await readBody(context, displayProfileVisibility);
    const profile = findProfile(server, context.var.account);
    // Spreads the stored profile first, so that name and pictures survive a change of visibility.
    saveProfile(server, context.var.account, { ...profile, visible: visibleToGroups });
    return respond(context, displayProfileVisibility, { visibleToGroups });
  });

  routes.get('/me/meal-photo-visibility', (context) =>
    respond(context, mealPhotoVisibility, { allowed: context.var.account.shows_meal_photos }),
  );

  routes.put('/me/meal-photo-visibility', requireOwner, async (context) => {
    const { allowed } = await readBody(context, mealPhotoVisibility);
    const { id } = context.var.account;
    // The boolean is stored as 1 or 0.
    server.data.run('UPDATE account SET shows_meal_photos = ? WHERE id = ?', Number(allowed), id);
    // Clears the photos in every group of the account, so turning the switch on again does not
    // bring the old ones back.
    if (!allowed) {
      server.data.run('UPDATE membership SET meal_photos = NULL WHERE account_id = ?', id);
    }
    return respond(context, mealPhotoVisibility, { allowed });
  });

  return routes;
}
