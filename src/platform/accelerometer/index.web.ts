export { accelerometerService as accelerometer } from '../pretend-phone';
