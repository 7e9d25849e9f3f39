export { AuthLayout as default, unstable_settings } from '@/sign-in/auth-layout';
