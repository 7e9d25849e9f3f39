import { z } from 'zod';
import { withoutDirectionMarks } from '@/i18n/direction-marks';

/** Line breaks and invisible characters. */
const INVISIBLE = /[\p{Cc}\p{Zl}\p{Zp}\u00ad\u200b\u2060\u3164\ufeff]+/gu;
const VISIBLE = /[\p{L}\p{N}\p{P}\p{S}]/u;

function readable(name: string): string {
  const written = withoutDirectionMarks(name).replace(INVISIBLE, ' ').trim();
  return VISIBLE.test(written) ? written : '';
}

/** Removes invisible characters from a name. It becomes empty if nothing visible is left. */
export const readableName = (longest: number) => z.string().overwrite(readable).max(longest);
