export { SmokingScreen as default } from '@/smoking/screen/smoking-screen';
