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

/** Explains daily changes. With some conditions they are a warning sign instead of natural. */
function changesNote(profile: ProfileRow | null): string {
  const { fluctuations, fluidGain, pregnancyGain } = he.weightTracking;
  if (mayLimitFluids(profile)) return fluidGain;
  return profile?.flags.includes('pregnancy') ? pregnancyGain : fluctuations;
}

/** The latest weight, regardless of the selected period. `timeline` is null while loading. */
export function LatestWeight({ timeline }: { timeline: readonly WeightPoint[] | null }) {
  const { profile } = useApp();
  const hidesNumbers = useHidesNumbers();
  const { weightTracking } = he;
  const latest = timeline?.at(-1);
  // While loading, the profile tells whether to reserve the height of a number.
  const hasWeight = timeline ? latest !== undefined : Boolean(profile?.weightKg);
  const isNumber = hasWeight && !hidesNumbers;
  const text = currentWeightText(latest?.valueKg ?? null, hidesNumbers);
  const note = latest ? formatDate(latest.date) : weightTracking.historyEmpty;
  return (
    <View>
      <PageIntro title={weightTracking.current} subtitle={timeline ? note : ' '} />
      <Card variant="brand">
        <Stack gap={space.sm}>
          <Txt
            variant={isNumber ? 'mega' : 'h2'}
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
