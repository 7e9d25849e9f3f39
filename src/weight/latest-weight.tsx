/*
 * Shows the last point of the weight timeline on a card, with its date in the heading above. While
 * the timeline is loading, blanks take the place of the texts, in the size that the profile leads
 * one to expect, so that the layout moves less when they arrive. If numbers are hidden, a text
 * replaces the weight but the date stays.
 */
import { View } from 'react-native';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { useApp } from '@/screen/use-app';
import { isRapidGainSerious } from '@/store/health-limits';
import { Card, PageIntro, Stack, space, Txt } from '@/ui';
import { currentWeightText } from './current-weight-text';
import type { WeightPoint } from './weight-timeline';

/** The latest weight, regardless of the selected period. `timeline` is null while loading. */
export function LatestWeight({ timeline }: { timeline: readonly WeightPoint[] | null }) {
  const { profile } = useApp();
  const hidesNumbers = useHidesNumbers();
  const { weightTracking } = he;
  // Relies on the timeline being in ascending order of date. Undefined while loading and if there
  // are no points.
  const latest = timeline?.at(-1);
  // While loading, the profile tells whether to reserve the height of a number.
  const hasWeight = timeline ? latest !== undefined : Boolean(profile?.weightKg);
  // Only a number gets the largest variant; the texts for a hidden or unknown weight are longer
  // and use `h2`.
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
          {isRapidGainSerious(profile) ? null : (
            <Txt variant="bodySm" tone="onBrandMuted">
              {weightTracking.fluctuations}
            </Txt>
          )}
        </Stack>
      </Card>
    </View>
  );
}
