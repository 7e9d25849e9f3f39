export { nightModuleService as nightModule } from '../pretend-phone';
