export { SupplementsScreen as default } from '@/supplements/routine/supplements-screen';
