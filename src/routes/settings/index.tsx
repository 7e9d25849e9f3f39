export { SettingsScreen as default } from '@/settings/overview/settings-screen';
