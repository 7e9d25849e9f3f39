import { loadOvraScreenTime } from '../../../modules/ovra-screen-time';
import type { UsageStatistics } from './types';

export const usageStatistics: UsageStatistics = { load: async () => loadOvraScreenTime() };
