import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { useApp } from '@/screen/use-app';
import { dateKeyOf } from '@/store/days';
import { Chip, Fact, hitTarget, Pressable, pressed, Row, Stack, Txt } from '@/ui';
import type { RecommendationOutcome } from '../guidance/recommendations';
import { consideredDetails, DETAIL_NAMES } from './considered-details';

const { common, goals, profile, rules, uiSettings } = he;

const explanations = new Map<string, string>(Object.entries(rules.explain));
const sourceNames = new Map<string, string>(Object.entries(rules.source));
const names = new Map<string, string>(Object.entries(DETAIL_NAMES));

const lastOf = (key: string) => key.split('.').at(-1) ?? '';

/** What a result rests on: the person's own details, what is missing, and who says so. */
export function ReferenceDetails({ outcome }: { outcome: RecommendationOutcome }) {
  const { timeZone } = useApp();
  const router = useRouter();
  const { inputSnapshot, missingFields, blockingFlags, sources, computedAt } = outcome;
  const weight = useHidesNumbers() ? { weightKg: null, weightMeasuredAt: null } : {};
  const considered = consideredDetails({ ...inputSnapshot, ...weight });
  return (
    <>
      <Txt variant="bodySm">{explanations.get(lastOf(outcome.explanationKey))}</Txt>
      {missingFields.length > 0 ? (
        <>
          <Txt weight="bold" tone="warning">
            {common.required}
          </Txt>
          <Row wrap>
            {missingFields.map((field) => (
              <Chip
                key={field}
                tone="warning"
                label={names.get(field) ?? profile.weight}
                onPress={() => router.push('/profile/edit')}
              />
            ))}
          </Row>
        </>
      ) : null}
      {blockingFlags.length > 0 ? (
        <Row wrap>
          {blockingFlags.map((flag) => (
            <Chip key={flag} tone="danger" label={profile.flag[flag]} />
          ))}
        </Row>
      ) : null}
      {considered.length > 0 ? <Txt weight="bold">{goals.whyConsidered}</Txt> : null}
      {considered.map(([name, value]) => (
        <Fact key={name} name={name} value={value} />
      ))}
      <Fact name={goals.whyUpdated} value={formatDate(dateKeyOf(new Date(computedAt), timeZone))} />
      <Txt weight="bold">{goals.whySource}</Txt>
      {sources.map(({ url, title, labelKey, checkedAt }) => (
        <Stack key={url} gap={0}>
          <Pressable
            role="link"
            onPress={() => void system.openAddress(url).catch(() => undefined)}
            style={(state) => [styles.source, state.pressed && pressed]}
          >
            <Txt variant="bodySm" weight="medium" tone="info">
              {sourceNames.get(lastOf(labelKey)) ?? title}
            </Txt>
          </Pressable>
          <Txt variant="caption" tone="muted">
            {`${uiSettings.sourceChecked} ${formatDate(checkedAt)}`}
          </Txt>
        </Stack>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  source: { minHeight: hitTarget, justifyContent: 'center' },
});
