import { AiUnavailableError } from '@/ai/ai-errors';
import { pictures } from '@/platform/pictures';

const LOCAL_ADDRESS = /^(?:file:|content:|blob:|data:image\/)/i;

const REQUEST_LIMITS = { longestSide: 1280, qualities: [0.75, 0.5, 0.3], shorterThan: 899_950 };

export const JPEG_PREFIX = 'data:image/jpeg;base64,';

/** Converts a local photo to a data URL that is small enough for a request. */
export async function prepareMealImage(uri: string): Promise<string> {
  const isLocal = LOCAL_ADDRESS.test(uri);
  const jpeg = isLocal ? await pictures.smallJpeg(uri, REQUEST_LIMITS).catch(() => null) : null;
  if (!jpeg) throw new AiUnavailableError('ai.error.image');
  return JPEG_PREFIX + jpeg;
}
