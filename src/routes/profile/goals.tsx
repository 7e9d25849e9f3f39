export { GoalsScreen as default } from '@/profile/goals/goals-screen';
