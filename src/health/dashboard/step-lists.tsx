import { Fragment, useState } from 'react';
import { fill } from '@/i18n/fill';
import { formatDate, formatDateRange, formatNumber } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { Button, Card, Divider, ListRow, SectionHeader, Stack, Txt } from '@/ui';
import { type StepHistory, summarizeStepWeeks } from '../step-history';

export function WeekList({ history }: { history: StepHistory }) {
  const { stepsDashboard } = useApp().strings;
  return (
    <Card>
      <SectionHeader title={stepsDashboard.weeks} subtitle={stepsDashboard.weeksNote} />
      {summarizeStepWeeks(history).map(({ weekStart, from, to, days, partial, ...week }, index) => {
        const coverage = fill(stepsDashboard.coverage, {
          measured: week.measuredDays,
          total: days,
        });
        return (
          <Fragment key={weekStart}>
            {index > 0 ? <Divider /> : null}
            <ListRow
              title={from === to ? formatDate(from) : formatDateRange(from, to)}
              subtitle={partial ? `${coverage} · ${stepsDashboard.partialWeek}` : coverage}
              trailing={<Steps value={week.total} />}
            />
          </Fragment>
        );
      })}
    </Card>
  );
}

export function DayList({ history }: { history: StepHistory }) {
  const { stepsDashboard } = useApp().strings;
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
              <ListRow title={formatDate(date)} trailing={<Steps value={value} />} />
            </Fragment>
          ))}
        </Card>
      ) : null}
    </Stack>
  );
}

function Steps({ value }: { value: number | null }) {
  const { common } = useApp().strings;
  if (value === null) return <Txt tone="muted">{common.noData}</Txt>;
  return <Txt weight="bold">{`${formatNumber(value)} ${common.steps}`}</Txt>;
}
