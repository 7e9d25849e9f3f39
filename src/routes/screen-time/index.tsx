export { ScreenTimeScreen as default } from '@/screen-time/dashboard/screen-time-screen';
