export { StepsScreen as default } from '@/health/dashboard/steps-screen';
