export { steadyTime } from '../pretend-phone';
