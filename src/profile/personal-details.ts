import { he } from '@/i18n/he';
import type { DateKey } from '@/store/days';
import type { ProfileRow } from '@/store/tables/profile';
import { isBodyWeight } from '@/store/weight';
import { typedWeight } from '@/weight/weight-unit';

export const SEXES = ['female', 'male', 'preferNotToSay'] as const;
type PhysiologicalSex = (typeof SEXES)[number];

/** The fields as typed, before `parsePersonalDetails`. */
export type PersonalDetailsForm = {
  ageYears: string;
  heightCm: string;
  weightKg: string;
  physiologicalSex: PhysiologicalSex | null;
};

type DetailField = 'ageYears' | 'heightCm' | 'weightKg';

type StoredDetails = Pick<ProfileRow, DetailField | 'physiologicalSex'>;

/** Fills the form with the stored details. */
export function detailsFormOf(profile: StoredDetails | null): PersonalDetailsForm {
  const text = (value: number | null | undefined) => value?.toString() ?? '';
  return {
    ageYears: text(profile?.ageYears),
    heightCm: text(profile?.heightCm),
    weightKg: profile?.weightKg ? typedWeight(profile.weightKg) : '',
    physiologicalSex: SEXES.find((sex) => sex === profile?.physiologicalSex) ?? null,
  };
}

/** Parsed details, null for blank fields; or the first field that is not valid. */
export type PersonalDetails =
  | ({ ok: true; physiologicalSex: PhysiologicalSex | null } & Record<DetailField, number | null>)
  | { ok: false; field: DetailField };

const isAge = (value: number) => value <= 130 && Number.isInteger(value);
const isHeight = (value: number) => value >= 1 && value <= 300;

/** Null when blank, undefined when invalid. */
function parseNumber(typed: string, isValid: (value: number) => boolean) {
  const text = typed.trim().replace(',', '.');
  if (text === '') return null;
  if (!/^[0-9]+(\.[0-9]+)?$/.test(text)) return undefined;
  const value = Number(text);
  return isValid(value) ? value : undefined;
}

/** Reads a height such as 1.62 as metres. */
function inCentimetres(height: number | null | undefined) {
  const isInMetres = height && height < 3 && !Number.isInteger(height);
  return isInMetres ? Math.round(height * 1000) / 10 : height;
}

export function parsePersonalDetails(form: PersonalDetailsForm): PersonalDetails {
  const ageYears = parseNumber(form.ageYears, isAge);
  if (ageYears === undefined) return { ok: false, field: 'ageYears' };
  const heightCm = inCentimetres(parseNumber(form.heightCm, isHeight));
  if (heightCm === undefined) return { ok: false, field: 'heightCm' };
  const weightKg = parseNumber(form.weightKg, isBodyWeight);
  if (weightKg === undefined) return { ok: false, field: 'weightKg' };
  return { ok: true, ageYears, heightCm, weightKg, physiologicalSex: form.physiologicalSex };
}

const { profile } = he;
export const DETAIL_WARNINGS: Record<DetailField, string> = {
  ageYears: profile.invalidAge,
  heightCm: profile.invalidHeight,
  weightKg: profile.invalidWeight,
};

export type ProfileEditForm = PersonalDetailsForm & {
  displayName: string;
  /** A photo chosen on this phone, not the account's picture. */
  avatarUri: string | null;
};

type ProfilePatch = Pick<
  ProfileRow,
  | 'displayName'
  | 'ageYears'
  | 'physiologicalSex'
  | 'heightCm'
  | 'heightMeasuredAt'
  | 'weightKg'
  | 'weightMeasuredAt'
  | 'avatarUri'
>;

export type ProfileEdit =
  { ok: true; patch: ProfilePatch } | { ok: false; field: 'displayName' | DetailField };

/** In UTF-16 units, as text fields count. */
const LONGEST_NAME = 60;

type Measurements = Pick<
  ProfileRow,
  'heightCm' | 'heightMeasuredAt' | 'weightKg' | 'weightMeasuredAt'
>;

/** Checks the form, and converts it into changes of the profile. */
export function buildProfileEdit(
  form: ProfileEditForm,
  current: Measurements,
  today: DateKey,
): ProfileEdit {
  const displayName = form.displayName.trim();
  if (displayName.length < 1 || displayName.length > LONGEST_NAME) {
    return { ok: false, field: 'displayName' };
  }
  const details = parsePersonalDetails(form);
  if (!details.ok) return details;

  /** An unchanged measurement keeps its date. */
  const dayOf = (value: number | null, known: number | null, knownDay: DateKey | null) => {
    if (value === null) return null;
    return value === known ? knownDay : today;
  };
  const { ageYears, physiologicalSex, heightCm, weightKg } = details;
  return {
    ok: true,
    patch: {
      displayName,
      ageYears,
      physiologicalSex,
      heightCm,
      heightMeasuredAt: dayOf(heightCm, current.heightCm, current.heightMeasuredAt),
      weightKg,
      weightMeasuredAt: dayOf(weightKg, current.weightKg, current.weightMeasuredAt),
      avatarUri: form.avatarUri,
    },
  };
}
