import { isApiError } from '@/api/api-error';
import { he, type Strings } from '@/i18n/he';
import { files } from '@/platform/files';
import { pictures } from '@/platform/pictures';
import { isPicture, type LabAttachment, supportedLabAttachment } from './lab-report';

/** The document is sent inside a single request. */
const MAX_SENT_BYTES = 4 * 1024 * 1024;

/** Keeps small print legible. A photo takes about 1 MB. */
const SENT_PICTURE = {
  longestSide: 3200,
  qualities: [0.8, 0.5],
  shorterThan: (MAX_SENT_BYTES / 3) * 4,
};

type Labs = Strings['labs'];
type Problem = 'attachmentUnsupported' | 'aiTooLarge' | 'aiReadFailed' | 'aiNoResults';

/** The document could not be prepared for sending, or contains no values. */
export class ReadingError extends Error {
  override readonly name = 'ReadingError';
  constructor(readonly problem: Problem) {
    super(problem);
  }
}

const unreadable = () => Promise.reject(new ReadingError('aiReadFailed'));

/** Encodes the document as a "data:" URL. */
export async function documentToSend(attachment: LabAttachment): Promise<string> {
  const kind = supportedLabAttachment(attachment);
  if (!kind.ok) throw new ReadingError('attachmentUnsupported');
  if ((attachment.sizeBytes ?? 0) > MAX_SENT_BYTES) throw new ReadingError('aiTooLarge');
  if (isPicture(kind.mimeType)) return reencoded(attachment.uri);
  return `data:${kind.mimeType};base64,${await files.readBase64(attachment.uri).catch(unreadable)}`;
}

/** Re-encodes a picture, which removes metadata such as the location. */
async function reencoded(address: string): Promise<string> {
  const jpeg = await pictures.smallJpeg(address, SENT_PICTURE).catch(unreadable);
  if (!jpeg) throw new ReadingError('aiTooLarge');
  return `data:image/jpeg;base64,${jpeg}`;
}

const REASONS: Readonly<Record<string, keyof Labs>> = {
  'lab.ai.noResults': 'aiNoResults',
  'lab.ai.timeout': 'aiTimeout',
  'lab.ai.schema': 'aiInvalidResult',
  'lab.ai.rateLimited': 'aiRateLimited',
};
const KINDS: Readonly<Record<string, keyof Labs>> = {
  timeout: 'aiTimeout',
  rateLimited: 'aiRateLimited',
  offline: 'aiOffline',
  unauthorized: 'aiSignInRequired',
};

/** The error message for a document that was not read. */
export function readingFailure(error: Error): string {
  const { labs, productAccess } = he;
  if (error instanceof ReadingError) return labs[error.problem];
  if (!isApiError(error)) return labs.aiFailed;
  const reason = String(error.details?.reasonKey);
  if (reason === 'lab.ai.inputTooLarge') return productAccess.inputTooLarge;
  const text = REASONS[reason] ?? (error.status === 413 ? 'aiUploadTooLarge' : KINDS[error.kind]);
  return labs[text ?? 'aiFailed'];
}
