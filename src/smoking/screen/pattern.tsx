import { Fragment } from 'react';
import { counted } from '@/i18n/counted';
import { fill } from '@/i18n/fill';
import { formatNumber, formatTenths } from '@/i18n/format';
import { he } from '@/i18n/he';
import {
  AdaptiveGrid,
  Card,
  Divider,
  SectionHeader,
  Stack,
  StateView,
  StatTile,
  space,
  Txt,
} from '@/ui';
import type { SmokingHistory } from '../smoking-history';
import { DaysChart, HoursChart } from './charts';
import { observationText, suggestionText } from './wording';

/** The statistics of a period: averages, charts, observations and a suggestion. */
export function Pattern({ history }: { history: SmokingHistory }) {
  const { smoking } = he;
  const { summary, observations, suggestion } = history;
  if (summary.knownDays === 0) {
    return <StateView compact state="empty" title={smoking.emptyTitle} body={smoking.emptyBody} />;
  }
  const total = formatNumber(summary.days.length);
  const coverage = fill(smoking.averageNote, { known: formatNumber(summary.knownDays), total });
  return (
    <>
      <Stack gap={space.sm}>
        <Tiles summary={summary} />
        <Txt variant="caption" tone="muted">
          {coverage}
        </Txt>
        <Txt variant="caption" tone="muted">
          {smoking.unknownNote}
        </Txt>
      </Stack>
      <DaysChart history={history} period={counted(summary.days.length, 'days')} />
      <HoursChart summary={summary} />
      <Stack gap={space.sm}>
        <SectionHeader title={smoking.observationTitle} />
        <Card>
          <Stack>
            {observations.map((seen, index) => (
              <Fragment key={seen.key}>
                {index > 0 ? <Divider /> : null}
                <Txt>{observationText(seen)}</Txt>
              </Fragment>
            ))}
          </Stack>
        </Card>
      </Stack>
      {suggestion ? (
        <Stack gap={space.sm}>
          <SectionHeader title={smoking.suggestionTitle} />
          <Card variant="outline">
            <Txt>{suggestionText(suggestion)}</Txt>
          </Card>
        </Stack>
      ) : null}
    </>
  );
}

function Tiles({ summary }: Pick<SmokingHistory, 'summary'>) {
  const { smoking } = he;
  const { dailyAverage, gaps, smokeFreeDays } = summary;
  const minutes = (value: number | null) => {
    if (value === null) return { value };
    const whole = Math.round(value);
    return whole === 1 ? { value: counted(1, 'minutes') } : { value: whole, unit: smoking.gapUnit };
  };
  return (
    <AdaptiveGrid minItemWidth={150} gap={space.sm}>
      <StatTile
        label={smoking.averageTitle}
        value={dailyAverage === null ? null : formatTenths(dailyAverage)}
      />
      <StatTile label={smoking.gapTitle} {...minutes(gaps.averageMinutes)} />
      <StatTile label={smoking.longestGapTitle} {...minutes(gaps.longestMinutes)} />
      <StatTile label={smoking.freeDaysTitle} value={smokeFreeDays} />
    </AdaptiveGrid>
  );
}
