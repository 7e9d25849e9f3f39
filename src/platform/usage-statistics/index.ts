import { loadUsageStatistics } from '../../../modules/usage-statistics';
import type { PhoneModule } from '../module-of-phone';
import type { UsageStatistics } from './types';

export const usageStatistics: PhoneModule<UsageStatistics> = {
  load: async () => loadUsageStatistics(),
};
