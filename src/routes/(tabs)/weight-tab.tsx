export { WeightScreen as default } from '@/weight/weight-screen';
