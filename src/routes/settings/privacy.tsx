export { PrivacyScreen as default } from '@/settings/privacy/privacy-screen';
