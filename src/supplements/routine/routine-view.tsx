import { he } from '@/i18n/he';
import { MissingData } from '@/screen/missing-data';
import { Banner, Button, Segmented, Stack, space } from '@/ui';
import { DeliveryNotice } from './delivery-notice';
import { HistoryTab } from './history-tab';
import { RoutineDayBar } from './routine-day-bar';
import { RoutineTab } from './routine-tab';
import { TodayTab } from './today-tab';
import type { Routine } from './use-routine';

const TABS = { today: TodayTab, routine: RoutineTab, history: HistoryTab };

/** The tabs of the supplements screen: the day's doses, the items and the log. */
export function RoutineView({ routine }: { routine: Routine }) {
  const { supplements } = he;
  const { day, notice, tab } = routine;
  const Content = TABS[tab];
  return (
    <Stack gap={space.lg}>
      {notice ? <Banner isLive {...notice} /> : null}
      <DeliveryNotice isAllowed={routine.isAllowed} />
      <Button label={supplements.add} onPress={() => routine.openEditor(null)} />
      <Segmented
        accessibilityLabel={supplements.title}
        value={tab}
        onChange={routine.openTab}
        options={[
          { value: 'today', label: supplements.todayTab },
          { value: 'routine', label: supplements.routineTab },
          { value: 'history', label: supplements.historyTab },
        ]}
      />
      {tab === 'routine' ? null : <RoutineDayBar routine={routine} />}
      {day ? <Content routine={routine} day={day} /> : <MissingData reading={routine} />}
    </Stack>
  );
}
