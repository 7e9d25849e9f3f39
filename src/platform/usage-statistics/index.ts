/*
 * Loads the native usage statistics on request, with an exception while loading arriving as a
 * rejection.
 */
import { loadUsageStatistics } from '../../../modules/ovra-screen-time';
import type { OptionalModule } from '../optional-module';
import type { UsageStatistics } from './types';

export const usageStatistics: OptionalModule<UsageStatistics> = {
  load: async () => loadUsageStatistics(),
};
