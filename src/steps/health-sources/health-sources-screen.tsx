import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { Banner, Screen, Stack, space } from '@/ui';
import { SourceCard } from './source-card';
import { SourceChoice } from './source-choice';
import { SourceDetails } from './source-details';
import { useStepsWeek } from './use-steps-week';

/** Where the steps come from, and how that source is doing. */
export function HealthSourcesScreen() {
  const { health, uiSettings } = he;
  const week = useStepsWeek();
  return (
    <Screen>
      <SubScreenHeader title={health.title} subtitle={uiSettings.healthSubtitle} />
      <Stack gap={space.xxl}>
        <SourceCard today={week?.today ?? null} />
        <SourceChoice />
        {week?.isWrittenTwice ? (
          <Banner title={health.overlapTitle} body={health.overlapBody} />
        ) : null}
        <SourceDetails week={week} />
      </Stack>
    </Screen>
  );
}
