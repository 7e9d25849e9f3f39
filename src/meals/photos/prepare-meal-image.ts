import { AiUnavailableError } from '@/ai/ai-errors';
import { pictures } from '@/platform/pictures';

const ON_THIS_PHONE = /^(?:file:|content:|blob:|data:image\/)/i;

const SMALLER = { longestSide: 1280, qualities: [0.75, 0.5, 0.3], shorterThan: 899_950 };

export const JPEG_TEXT = 'data:image/jpeg;base64,';

/** The photo as a data address that fits into one request. */
export async function prepareMealImage(uri: string): Promise<string> {
  const isOnThisPhone = ON_THIS_PHONE.test(uri);
  const jpeg = isOnThisPhone ? await pictures.smallJpeg(uri, SMALLER).catch(() => null) : null;
  if (!jpeg) throw new AiUnavailableError('ai.error.image');
  return JPEG_TEXT + jpeg;
}
