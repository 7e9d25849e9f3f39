import { formatDuration, formatTimeOfDay } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { getManualActivities } from '@/store/activities';
import { ListRow, StateView } from '@/ui';
import { activityTypeOf } from './activity-types';

export function TodayActivities() {
  const { session, store, strings, timeZone, today, version } = useApp();
  const { activity, common, states } = strings;
  const { data, error, reload } = useAsyncData(
    () => getManualActivities(store, session.ownerId, today, timeZone),
    [today, timeZone],
    [version],
  );
  if (error) {
    return (
      <StateView
        state="error"
        title={states.errorTitle}
        actionLabel={common.retry}
        onAction={reload}
      />
    );
  }
  // Not yet known is not the same as none.
  if (!data) return null;
  if (data.length === 0) return <StateView state="empty" title={activity.emptyToday} />;
  return data.map(({ id, type, durationMinutes, startAt }) => (
    <ListRow
      key={id}
      title={activity[activityTypeOf(type)]}
      subtitle={`${formatDuration(durationMinutes)} · ${formatTimeOfDay(startAt)}`}
    />
  ));
}
