export { monotonicTime } from './pretend-phone';
