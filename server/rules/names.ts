import { z } from 'zod';
import { withoutDirectionMarks } from '@/i18n/direction-marks';

/** Line breaks, and what takes no room or leaves it empty. */
const UNSEEN = /[\p{Cc}\p{Zl}\p{Zp}\u00ad\u200b\u2060\u3164\ufeff]+/gu;
const SEEN = /[\p{L}\p{N}\p{P}\p{S}]/u;

function readable(name: string): string {
  const written = withoutDirectionMarks(name).replace(UNSEEN, ' ').trim();
  return SEEN.test(written) ? written : '';
}

/** A name as others can read it; empty when there is nothing to be seen in it. */
export const readableName = (longest: number) => z.string().overwrite(readable).max(longest);
