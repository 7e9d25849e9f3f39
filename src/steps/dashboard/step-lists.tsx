import { Fragment, useState } from 'react';
import { counted } from '@/i18n/counted';
import { formatDate, formatDateRange } from '@/i18n/format';
import { he } from '@/i18n/he';
import { DayRow } from '@/screen/day-row';
import { Button, Card, Divider, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import { type StepHistory, type StepWeekSummary, summarizeStepWeeks } from '../step-history';
import { coverageOf } from './coverage';

export function WeekList({ history }: { history: StepHistory }) {
  const { stepsDashboard } = he;
  return (
    <Card>
      <SectionHeader title={stepsDashboard.weeks} subtitle={stepsDashboard.weeksNote} />
      {summarizeStepWeeks(history).map((week, index) => (
        <Fragment key={week.weekStart}>
          {index > 0 ? <Divider /> : null}
          <WeekRow week={week} />
        </Fragment>
      ))}
    </Card>
  );
}

/** With large text, the total wraps to a line of its own. */
function WeekRow({ week }: { week: StepWeekSummary }) {
  const { stepsDashboard } = he;
  const { from, to, days, measuredDays, partial, total } = week;
  const coverage = coverageOf(measuredDays, days);
  return (
    <Stack gap={2} style={{ paddingVertical: space.md }}>
      <Row wrap justify="space-between">
        <Txt weight="medium">{from === to ? formatDate(from) : formatDateRange(from, to)}</Txt>
        <Steps value={total} />
      </Row>
      <Txt variant="caption" tone="muted">
        {partial ? `${coverage} · ${stepsDashboard.partialWeek}` : coverage}
      </Txt>
    </Stack>
  );
}

export function DayList({ history }: { history: StepHistory }) {
  const { stepsDashboard } = he;
  const [open, setOpen] = useState(true);
  return (
    <Stack>
      <Button
        variant="ghost"
        label={open ? stepsDashboard.hideDays : stepsDashboard.showDays}
        aria-expanded={open}
        onPress={() => setOpen(!open)}
      />
      {open ? (
        <Card>
          <SectionHeader title={stepsDashboard.dayList} />
          {history.days.toReversed().map(({ date, value }, index) => (
            <Fragment key={date}>
              {index > 0 ? <Divider /> : null}
              <DayRow date={date}>
                <Steps value={value} />
              </DayRow>
            </Fragment>
          ))}
        </Card>
      ) : null}
    </Stack>
  );
}

function Steps({ value }: { value: number | null }) {
  const { common } = he;
  if (value === null) return <Txt tone="muted">{common.noData}</Txt>;
  return <Txt weight="bold">{counted(value, 'steps')}</Txt>;
}
