export { runtimePermissionService as runtimePermissions } from '../pretend-phone';
