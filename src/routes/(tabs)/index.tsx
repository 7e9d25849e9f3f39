export { TodayScreen as default } from '@/insights/today/today-screen';
