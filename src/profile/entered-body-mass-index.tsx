import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Banner } from '@/ui';
import { computeBmi } from './guidance/body-mass-index';
import { type PersonalDetailsForm, parsePersonalDetails } from './personal-details';

/** Shows the body mass index while height and weight are being entered. */
export function EnteredBodyMassIndex({ details }: { details: PersonalDetailsForm }) {
  const { today } = useApp();
  const parsed = parsePersonalDetails(details);
  if (!parsed.ok || parsed.heightCm === null || parsed.weightKg === null) return null;
  const bmi = computeBmi(
    { valueCm: parsed.heightCm, measuredAt: today },
    { valueKg: parsed.weightKg, measuredAt: today },
  );
  if (!bmi) return null;
  const { profile } = he;
  return <Banner title={`${profile.bmi}: ${formatNumber(bmi.value)}`} body={profile.bmiNote} />;
}
