export { notificationService as notifications } from '../pretend-phone';
