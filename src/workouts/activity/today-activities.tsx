import { useState } from 'react';
import { View } from 'react-native';
import { formatDuration, formatTimeOfDay } from '@/i18n/format';
import { he } from '@/i18n/he';
import { MissingData } from '@/screen/missing-data';
import { RemovalList } from '@/screen/removal-list';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getManualActivities, removeManualActivity } from '@/store/activities';
import { ListRow, SectionHeader, StateView } from '@/ui';
import { activityTypeOf } from './activity-types';

export function TodayActivities() {
  const { session, store, timeZone, today, version } = useApp();
  const { activity, common } = he;
  const [isEditing, setEditing] = useState(false);
  const reading = useAsyncData(
    () => getManualActivities(store, session.ownerId, today, timeZone),
    [today, timeZone],
    [version],
  );
  const entries = (reading.data ?? []).map(({ id, type, durationMinutes, startAt }) => ({
    id,
    title: activity[activityTypeOf(type)],
    subtitle: `${formatDuration(durationMinutes)} · ${formatTimeOfDay(startAt)}`,
  }));
  if (isEditing) {
    return (
      <RemovalList
        title={activity.todayList}
        entries={entries}
        take={(id) => removeManualActivity(store, session.ownerId, id)}
        onDone={() => setEditing(false)}
      />
    );
  }

  function list() {
    if (reading.error || !reading.data) return <MissingData reading={reading} />;
    if (entries.length === 0) return <StateView state="empty" title={activity.emptyToday} />;
    return entries.map(({ id, ...texts }) => <ListRow key={id} {...texts} />);
  }
  return (
    <View>
      <SectionHeader
        title={activity.todayList}
        action={common.edit}
        onAction={entries.length > 0 ? () => setEditing(true) : undefined}
      />
      {list()}
    </View>
  );
}
