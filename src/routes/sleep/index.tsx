export { SleepScreen as default } from '@/sleep/screen/sleep-screen';
