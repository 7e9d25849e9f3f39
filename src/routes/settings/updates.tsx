export { AppUpdatesScreen as default } from '@/settings/updates/updates-screen';
