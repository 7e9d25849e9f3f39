export { healthConnectService as healthConnect } from '../pretend-phone';
