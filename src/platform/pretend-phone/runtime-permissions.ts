/*
 * Answers both permission calls from the pretend phone's own permission state, converting each
 * result with `answerOf`.
 */
import type { RuntimePermissions } from '../runtime-permissions/types';
import { answerOf, readPermission, requestPermission } from './permissions';

export const runtimePermissionService: RuntimePermissions = {
  read: async (permission) => answerOf(readPermission(permission)),
  request: async (permission) => answerOf(requestPermission(permission)),
};
