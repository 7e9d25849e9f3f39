export { PermissionsScreen as default } from '@/permissions/screen/permissions-screen';
