import { INVITE_CODE_ALPHABET } from '@/api/invite-alphabet';
import { he } from '@/i18n/he';
import { codeFromInviteLink } from './invite-links';

/** Characters between the letters of a code that are ignored, also invisible direction marks. */
const SEPARATORS = /[\s\u200e\u200f._-]/g;
const CODE = new RegExp(`^[${INVITE_CODE_ALPHABET}]+$`);

/** Links in a text, without the punctuation behind them. */
const LINKS = /(?:https|ovra):\/\/[!-~]*[\w/]/gi;

type CodeProblem = 'empty' | 'characters';

/**
 * Cleans up what is typed or pasted as a code. A text with an invite link, such as a whole invitation,
 * is replaced by the link's code.
 */
export function normalizeInviteCode(text: string): string {
  const [invited] = (text.match(LINKS) ?? []).flatMap((link) => codeFromInviteLink(link) ?? []);
  return invited ?? text.replace(SEPARATORS, '').toUpperCase();
}

export function checkInviteCode(
  text: string,
): { ok: true; code: string } | { ok: false; problem: CodeProblem } {
  const code = normalizeInviteCode(text);
  if (code === '') return { ok: false, problem: 'empty' };
  return CODE.test(code) ? { ok: true, code } : { ok: false, problem: 'characters' };
}

export function messageForCodeProblem(problem: CodeProblem): string {
  const { codeRequired, codeCharacters } = he.groups.errors;
  return problem === 'empty' ? codeRequired : codeCharacters;
}
