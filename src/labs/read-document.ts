import { isApiError } from '@/api/api-error';
import { he, type Strings } from '@/i18n/he';
import { files } from '@/platform/files';
import { pictures } from '@/platform/pictures';
import { isPicture, type LabAttachment, supportedLabAttachment } from './lab-report';

/** The whole document travels inside one call. */
const LARGEST_SENT_BYTES = 4 * 1024 * 1024;

/** Small print stays legible, and what a phone's camera takes comes to about 1 MB. */
const SENT_PICTURE = {
  longestSide: 3200,
  qualities: [0.8, 0.5],
  shorterThan: (LARGEST_SENT_BYTES / 3) * 4,
};

type Labs = Strings['labs'];
type Problem = 'attachmentUnsupported' | 'aiTooLarge' | 'aiReadFailed' | 'aiNoResults';

/** A document that could not be sent, or in which no value was found. */
export class ReadingError extends Error {
  override readonly name = 'ReadingError';
  constructor(readonly problem: Problem) {
    super(problem);
  }
}

const unreadable = () => Promise.reject(new ReadingError('aiReadFailed'));

/** The document as the text of a "data:" address. */
export async function documentToSend(attachment: LabAttachment): Promise<string> {
  const kind = supportedLabAttachment(attachment);
  if (!kind.ok) throw new ReadingError('attachmentUnsupported');
  if (isPicture(kind.mimeType)) return drawnAnew(attachment.uri);
  if ((attachment.sizeBytes ?? 0) > LARGEST_SENT_BYTES) throw new ReadingError('aiTooLarge');
  return `data:${kind.mimeType};base64,${await files.readBase64(attachment.uri).catch(unreadable)}`;
}

/** A phone writes into a photo where it was taken: only what can be seen on it is sent. */
async function drawnAnew(address: string): Promise<string> {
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
