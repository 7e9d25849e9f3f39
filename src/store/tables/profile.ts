import { flag, integer, json, type RowOf, real, table, text } from '../table';

/** The owner's profile: one row per owner, keyed by the owner id. */
export const profile = table('profile', {
  ownerId: text,
  displayName: text,
  avatarUri: text.orNull,
  ageYears: integer.orNull,
  physiologicalSex: text.orNull,
  heightCm: real.orNull,
  heightMeasuredAt: text.orNull,
  weightKg: real.orNull,
  weightMeasuredAt: text.orNull,
  activityLevel: text.orNull,
  trainingPattern: text.orNull,
  goal: text.orNull,
  equipment: json<string[]>(),
  foodPreferences: json<string[]>(),
  allergies: json<string[]>(),
  flags: json<string[]>(),
  hideNumbers: flag,
  timezone: text,
  isDemo: flag,
  createdAt: text,
  updatedAt: text,
  revision: integer,
});
export type ProfileRow = RowOf<typeof profile>;

/** Personal instructions per domain. Reserved: no feature writes it. */
export const personalInstruction = table('personal_instruction', {
  id: text,
  ownerId: text,
  domain: text,
  text: text.orNull,
  value: real.orNull,
  unit: text.orNull,
  providedByKey: text.orNull,
  effectiveFrom: text,
  overridesGeneralRule: flag,
  createdAt: text,
}).index('idx_instruction_owner', 'ownerId', 'domain');

/** One version of a goal of a domain (the steps target among them); rows with active 1 are in force. */
export const goalVersion = table('goal_version', {
  id: text,
  ownerId: text,
  domain: text,
  value: real.orNull,
  rangeLow: real.orNull,
  rangeHigh: real.orNull,
  unit: text.orNull,
  source: text.orNull,
  ruleSetId: text.orNull,
  ruleSetVersion: text.orNull,
  reviewStatus: text.orNull,
  status: text.orNull,
  explanationKey: text.orNull,
  inputSnapshot: json<unknown>(),
  active: flag,
  effectiveFrom: text,
  createdAt: text,
}).index('idx_goal_owner_domain', 'ownerId', 'domain', 'effectiveFrom');
export type GoalVersionRow = RowOf<typeof goalVersion>;
