export type { UsageStatistics } from '../../../modules/usage-statistics';
