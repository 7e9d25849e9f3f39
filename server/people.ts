import { accountOf } from './accounts';
import type { Server } from './http';

/** Whom the sign-in page offers in a new data file. */
const people = [
  { name: 'נועה לוי', email: 'noa@ovra.example' },
  { name: 'איתן מזרחי', email: 'eitan@ovra.example' },
  { name: 'מאיה פרידמן', email: 'maya@ovra.example' },
];

export function bringPeople(server: Server): void {
  for (const { email, name } of people) accountOf(server, email, name);
}
