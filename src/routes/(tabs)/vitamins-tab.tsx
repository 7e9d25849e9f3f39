export { SupplementsScreen as default } from '@/habits/supplements/routine/supplements-screen';
