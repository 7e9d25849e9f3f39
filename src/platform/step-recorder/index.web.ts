export { stepRecorderService as stepRecorder } from '../pretend-phone';
