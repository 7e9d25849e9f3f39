import type { ApiError } from '@/api/api-error';

/** What one upload of daily progress came to. */
export type ProgressPushResult = {
  sent: number;
  /** Days whose content the server already has. */
  skipped: number;
  /** Days left over because a batch failed. */
  remaining: number;
  error: ApiError | null;
};
