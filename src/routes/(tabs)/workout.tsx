export { WorkoutScreen as default } from '@/workouts/library/workout-screen';
