import { expect, test } from 'vitest';
import {
  buildProfileEdit,
  type PersonalDetailsForm,
  type ProfileEditForm,
  parsePersonalDetails,
} from './personal-details';

const blank: PersonalDetailsForm = {
  ageYears: '',
  heightCm: '',
  weightKg: '',
  physiologicalSex: null,
};

test.each([
  { typed: { ageYears: ' 34 ', heightCm: '170', weightKg: '70,5' }, read: [34, 170, 70.5] },
  { typed: {}, read: [null, null, null] },
  { typed: { ageYears: '0', heightCm: '1', weightKg: '500' }, read: [0, 1, 500] },
  { typed: { ageYears: '130', heightCm: '300', weightKg: '1' }, read: [130, 300, 1] },
  { typed: { ageYears: '30.0' }, read: [30, null, null] },
  { typed: { heightCm: '1.62', weightKg: '72,5' }, read: [null, 162, 72.5] },
  { typed: { heightCm: '1,655' }, read: [null, 165.5, null] },
])('parses $typed as $read', ({ typed, read }) => {
  const [ageYears, heightCm, weightKg] = read;
  expect(parsePersonalDetails({ ...blank, ...typed })).toEqual({
    ok: true,
    physiologicalSex: null,
    ageYears,
    heightCm,
    weightKg,
  });
});

test.each([
  { typed: { ageYears: '131', weightKg: '0' }, field: 'ageYears' },
  { typed: { ageYears: '30.5' }, field: 'ageYears' },
  { typed: { heightCm: '0.9' }, field: 'heightCm' },
  { typed: { heightCm: '300.1' }, field: 'heightCm' },
  { typed: { heightCm: '1,7,0' }, field: 'heightCm' },
  { typed: { weightKg: '1e2' }, field: 'weightKg' },
  { typed: { weightKg: '-70' }, field: 'weightKg' },
  { typed: { weightKg: '.5' }, field: 'weightKg' },
  { typed: { weightKg: '5.' }, field: 'weightKg' },
  { typed: { weightKg: '7 0' }, field: 'weightKg' },
])('rejects $field in $typed', ({ typed, field }) => {
  expect(parsePersonalDetails({ ...blank, ...typed })).toEqual({ ok: false, field });
});

const known = {
  heightCm: 170,
  heightMeasuredAt: '2026-01-05',
  weightKg: null,
  weightMeasuredAt: null,
};
const form: ProfileEditForm = { ...blank, displayName: ' דנה ', avatarUri: null };

test.each([
  { typed: { heightCm: '170' }, days: ['2026-01-05', null] },
  { typed: { heightCm: '171' }, days: ['2026-03-01', null] },
  { typed: { weightKg: '60' }, days: [null, '2026-03-01'] },
])('dates the measurements $days after $typed', ({ typed, days }) => {
  const edit = buildProfileEdit({ ...form, ...typed }, known, '2026-03-01');
  expect(edit).toMatchObject({
    ok: true,
    patch: { displayName: 'דנה', heightMeasuredAt: days[0], weightMeasuredAt: days[1] },
  });
});

test.each(['  ', 'א'.repeat(61)])(
  'rejects the name "%s" before checking other fields',
  (displayName) => {
    const edit = buildProfileEdit({ ...form, displayName, ageYears: '200' }, known, '2026-03-01');
    expect(edit).toEqual({ ok: false, field: 'displayName' });
  },
);
