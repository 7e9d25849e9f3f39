import { useEffect } from 'react';
import { he } from '@/i18n/he';
import { DatabaseInUseError } from '@/platform/database/types';
import { ThemeProvider } from '@/ui/theme';
import { BootFailure } from './boot-screen';

type StartFailureProps = { reason: unknown; onRetry: () => void };

/** The settings are in the record that does not open, so the phone's own theme is used. */
export function StartFailure({ reason, onRetry }: StartFailureProps) {
  const isOtherTab = reason instanceof DatabaseInUseError;
  const { otherTabTitle, otherTabBody, failedTitle, failedBody } = he.startUp;
  useEffect(() => {
    if (!isOtherTab) console.warn('[OVRA] האפליקציה לא נפתחה:', reason);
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
