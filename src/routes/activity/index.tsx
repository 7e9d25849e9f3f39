export { ManualActivityScreen as default } from '@/workouts/activity/manual-activity-screen';
