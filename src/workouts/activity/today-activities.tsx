import { View } from 'react-native';
import { formatDuration, formatTimeOfDay } from '@/i18n/format';
import { he } from '@/i18n/he';
import { MissingData } from '@/screen/missing-data';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getManualActivities } from '@/store/activities';
import { ListRow, SectionHeader, StateView } from '@/ui';
import { activityTypeOf } from './activity-types';

/** The list of activities entered today. */
export function TodayActivities() {
  const { session, store, timeZone, today, version } = useApp();
  const { activity } = he;
  const activities = useAsyncData(
    () => getManualActivities(store, session.ownerId, today, timeZone),
    [today, timeZone],
    { refreshOn: [version] },
  );

  function list() {
    if (activities.error || !activities.data) return <MissingData reading={activities} />;
    if (activities.data.length === 0)
      return <StateView state="empty" title={activity.emptyToday} />;
    return activities.data.map(({ id, type, durationMinutes, startAt }) => (
      <ListRow
        key={id}
        title={activity[activityTypeOf(type)]}
        subtitle={`${formatDuration(durationMinutes)} · ${formatTimeOfDay(startAt)}`}
      />
    ));
  }
  return (
    <View>
      <SectionHeader title={activity.todayList} />
      {list()}
    </View>
  );
}
