export { StepsScreen as default } from '@/steps/dashboard/steps-screen';
