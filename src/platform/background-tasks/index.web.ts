export { backgroundTaskService as backgroundTasks } from '../pretend-phone';
