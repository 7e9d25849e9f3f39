export { SmokingScreen as default } from '@/habits/smoking/screen/smoking-screen';
