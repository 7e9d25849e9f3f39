import { View } from 'react-native';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { useApp } from '@/screen/use-app';
import { mayLimitFluids } from '@/store/health-limits';
import type { ProfileRow } from '@/store/tables/profile';
import { Card, PageIntro, Stack, space, Txt } from '@/ui';
import { currentWeightText } from './current-weight-text';
import type { WeightPoint } from './weight-timeline';

/** What changes from one day to the next mean; not for everybody are they natural. */
function changesNote(profile: ProfileRow | null): string {
  const { fluctuations, fluidGain, pregnancyGain } = he.weightTracking;
  if (mayLimitFluids(profile)) return fluidGain;
  return profile?.flags.includes('pregnancy') ? pregnancyGain : fluctuations;
}

/** The last weight there is, whatever period is looked at. Null while it is being read. */
export function LatestWeight({ timeline }: { timeline: readonly WeightPoint[] | null }) {
  const { profile } = useApp();
  const hidesNumbers = useHidesNumbers();
  const { weightTracking } = he;
  const latest = timeline?.at(-1);
  // Before the weight is there, its place is: the profile knows whether there is one.
  const isNumber = timeline ? latest !== undefined : Boolean(profile?.weightKg);
  const isWords = hidesNumbers || !isNumber;
  const text = currentWeightText(latest?.valueKg ?? null, hidesNumbers);
  const note = latest ? formatDate(latest.date) : weightTracking.historyEmpty;
  return (
    <View>
      <PageIntro title={weightTracking.current} subtitle={timeline ? note : ' '} />
      <Card variant="brand">
        <Stack gap={space.sm}>
          <Txt
            variant={isWords ? 'h2' : 'mega'}
            weight="black"
            tone="onBrand"
            accessibilityRole="text"
          >
            {timeline ? text : ' '}
          </Txt>
          <Txt variant="bodySm" tone="onBrandMuted">
            {changesNote(profile)}
          </Txt>
        </Stack>
      </Card>
    </View>
  );
}
