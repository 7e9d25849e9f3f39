import { useState } from 'react';
import type { LabExtraction } from '@/api/lab-schemas';
import { getLabAiStatus, postLabExtraction } from '@/api/labs';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useLatestTask } from '@/screen/use-latest-task';
import type { LabAttachment } from '../lab-report';
import { documentToSend, ReadingError, readingFailure } from '../read-document';

/** Extracts values from a document by AI. Cancelled when the screen is left. */
export function useReading(onRead: (extraction: LabExtraction) => void) {
  const { session } = useApp();
  const [isSent, setSent] = useState(false);
  const startTask = useLatestTask();
  const service = useAsyncData(() => getLabAiStatus(), []);

  const { run, running, failure, forget } = useAction(async (attachment: LabAttachment) => {
    const signal = startTask();
    setSent(false);
    const documentRef = await documentToSend(attachment);
    setSent(true);
    const extraction = await postLabExtraction(
      { documentRef, locale: 'he' },
      { signal, expectedOwnerId: session.ownerId },
    );
    if (extraction.results.length === 0) throw new ReadingError('aiNoResults');
    if (!signal.aborted) onRead(extraction);
  });
  return {
    /** Whether the AI service is available. */
    service,
    read: run,
    forget,
    phase: running ? (isSent ? 'analyzing' : 'reading') : null,
    failure: failure && readingFailure(failure),
  } as const;
}
