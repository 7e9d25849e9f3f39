/** Of invite codes: no letter or digit that is easily taken for another. */
export const INVITE_CODE_ALPHABET = 'ABCDEFGHJKMNPQRSTUVWXYZ23456789';
