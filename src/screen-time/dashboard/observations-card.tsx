import { fill } from '@/i18n/fill';
import { formatScreenTimeDuration, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { HOUR_MS } from '@/platform/time-units';
import { useFormatClock } from '@/screen/use-format-clock';
import { Card, Divider, Stack, Txt } from '@/ui';
import { peakScreenTimeHour } from '../screen-time-day';
import type { ReadyDay } from './ready-day';

/** Minutes from which a suggestion is made. */
const LONG_APP_USE = 60;
const LONG_HOUR = 30;

export function ObservationsCard({ day }: { day: ReadyDay }) {
  const { screenTime } = he;
  const clock = useFormatClock();
  const peak = peakScreenTimeHour(day);
  const app = day.apps[0];

  /** A single suggestion: for the most used application, or else for the busiest hour. */
  const suggestion = () => {
    if (app && app.minutes >= LONG_APP_USE) {
      return fill(screenTime.appLimitSuggestion, { app: app.appName });
    }
    if (peak && peak.minutes >= LONG_HOUR) {
      return fill(screenTime.hourBreakSuggestion, { from: ltr(clock(peak.hourStartMs)) });
    }
    return screenTime.moreDataSuggestion;
  };
  return (
    <Card>
      <Stack>
        <Txt variant="h3" weight="bold">
          {screenTime.insightsTitle}
        </Txt>
        {peak ? (
          <Txt>
            {fill(screenTime.peakHour, {
              from: ltr(clock(peak.hourStartMs)),
              to: ltr(clock(peak.hourStartMs + HOUR_MS)),
              duration: formatScreenTimeDuration(peak.minutes),
            })}
          </Txt>
        ) : null}
        {app ? (
          <Txt>
            {fill(screenTime.topApp, {
              app: app.appName,
              duration: formatScreenTimeDuration(app.minutes),
            })}
          </Txt>
        ) : null}
        {peak || app ? null : <Txt tone="muted">{screenTime.noInsight}</Txt>}
        <Divider />
        <Txt variant="h3" weight="bold">
          {screenTime.suggestionsTitle}
        </Txt>
        <Txt>{suggestion()}</Txt>
      </Stack>
    </Card>
  );
}
