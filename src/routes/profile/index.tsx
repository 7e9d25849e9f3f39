export { ProfileScreen as default } from '@/profile/overview/profile-screen';
