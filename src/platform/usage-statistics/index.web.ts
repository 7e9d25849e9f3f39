export { usageStatisticsService as usageStatistics } from '../pretend-phone';
