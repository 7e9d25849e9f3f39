import { useEffect } from 'react';
import { he } from '@/i18n/he';
import { DatabaseInUseError } from '@/platform/database/types';
import { logFailure } from '@/platform/log-failure';
import { ThemeProvider } from '@/ui/theme';
import { BootFailure } from './boot-screen';

type StartFailureProps = { reason: unknown; onRetry: () => void };

/** Shown when the database does not open, and so in the system theme instead of the chosen one. */
export function StartFailure({ reason, onRetry }: StartFailureProps) {
  const isOtherTab = reason instanceof DatabaseInUseError;
  const { otherTabTitle, otherTabBody, failedTitle, failedBody } = he.startUp;
  useEffect(() => {
    if (!isOtherTab) logFailure('opening the database')(reason);
  }, [isOtherTab, reason]);
  return (
    <ThemeProvider preference="system">
      <BootFailure
        title={isOtherTab ? otherTabTitle : failedTitle}
        body={isOtherTab ? otherTabBody : failedBody}
        onRetry={onRetry}
      />
    </ThemeProvider>
  );
}
