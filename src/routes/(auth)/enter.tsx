export { EnterScreen as default } from '@/sign-in/enter-screen';
