import { StyleSheet } from 'react-native';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { logFailure } from '@/platform/log-failure';
import { system } from '@/platform/system';
import { Chip, Divider, Fact, hitTarget, Pressable, pressed, Row, Stack, Txt } from '@/ui';
import type { InputSnapshot, RecommendationOutcome } from '../guidance/recommendations';

const { common, goals, profile, uiSettings } = he;

const INPUT_NAMES: Record<keyof InputSnapshot, string> = {
  ageYears: profile.age,
  physiologicalSex: profile.physiologicalSex,
  weightKg: profile.weight,
  weightMeasuredAt: profile.measuredAt,
  heightCm: profile.height,
  activityLevel: profile.activityLevel,
  trainingPattern: profile.trainingPattern,
  goal: profile.goal,
  weightBasisKg: profile.weight,
  ruleTrack: uiSettings.ruleTrack,
};

/** What a result is based on: the profile data used, missing data, and the sources. */
export function GoalDetails({ outcome }: { outcome: RecommendationOutcome }) {
  const considered = (Object.keys(outcome.inputSnapshot) as (keyof InputSnapshot)[]).flatMap(
    (field) => {
      const value = outcome.inputSnapshot[field];
      return value === null || value === undefined ? [] : [{ field, value }];
    },
  );
  return (
    <>
      <Divider />
      <Txt weight="bold">{goals.whyConsidered}</Txt>
      {considered.map(({ field, value }) => (
        <Fact key={field} name={INPUT_NAMES[field]} value={ltr(value)} />
      ))}
      {outcome.missingFields.length > 0 ? (
        <>
          <Txt weight="bold" tone="warning">
            {common.required}
          </Txt>
          <Row wrap>
            {outcome.missingFields.map((field) => (
              <Chip key={field} tone="warning" label={INPUT_NAMES[field]} />
            ))}
          </Row>
        </>
      ) : null}
      {outcome.blockingFlags.length > 0 ? (
        <Row wrap>
          {outcome.blockingFlags.map((flag) => (
            <Chip key={flag} tone="danger" label={profile.flag[flag]} />
          ))}
        </Row>
      ) : null}
      <Txt weight="bold">{goals.whySource}</Txt>
      {outcome.sources.map((source) => (
        <Source key={source.url} {...source} />
      ))}
      <Fact name={goals.whyUpdated} value={ltr(outcome.computedAt.slice(0, 10))} />
      <Fact
        name={uiSettings.ruleVersion}
        value={`${ltr(outcome.ruleSetVersion)} · ${outcome.reviewStatus}`}
      />
    </>
  );
}

function Source({ title, url, checkedAt }: RecommendationOutcome['sources'][number]) {
  return (
    <Stack gap={0}>
      <Pressable
        role="link"
        onPress={() => void system.openAddress(url).catch(logFailure('opening a source'))}
        style={(state) => [styles.source, state.pressed && pressed]}
      >
        <Txt variant="bodySm" weight="medium" tone="info">
          {ltr(title)}
        </Txt>
      </Pressable>
      <Txt variant="tiny" tone="faint">
        {`${uiSettings.sourceChecked} ${ltr(checkedAt)}`}
      </Txt>
    </Stack>
  );
}

const styles = StyleSheet.create({
  source: { minHeight: hitTarget, justifyContent: 'center' },
});
