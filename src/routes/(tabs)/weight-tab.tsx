export { WeightScreen as default } from '@/records/weight/weight-screen';
