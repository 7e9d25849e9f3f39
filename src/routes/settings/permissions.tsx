export { PermissionsScreen as default } from '@/settings/permissions/permissions-screen';
