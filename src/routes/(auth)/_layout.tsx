export { AuthLayout as default } from '@/sign-in/auth-layout';
