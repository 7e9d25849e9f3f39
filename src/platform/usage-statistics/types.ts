export type { UsageStatistics } from '../../../modules/ovra-screen-time';
