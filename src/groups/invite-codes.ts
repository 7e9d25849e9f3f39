import { he } from '@/i18n/he';
import { codeFromInviteLink, INVITE_CODE_ALPHABET } from './invite-links';

/** What people put between the letters, and the invisible marks that come along when they paste. */
const SEPARATORS = /[\s\u200E\u200F._-]/g;
const CODE = new RegExp(`^[${INVITE_CODE_ALPHABET}]+$`);

export type CodeProblem = 'empty' | 'characters';

/** What somebody typed or pasted, as the code field shows it. A whole link becomes its code. */
export function normalizeInviteCode(text: string): string {
  return codeFromInviteLink(text) ?? text.replace(SEPARATORS, '').toUpperCase();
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
