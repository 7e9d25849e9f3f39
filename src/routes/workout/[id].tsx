export { WorkoutPlayerScreen as default } from '@/workouts/player/workout-player-screen';
