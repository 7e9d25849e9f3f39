package app.ovra.alarms

import android.content.Context
import app.ovra.sleep.AlarmReceiver
import app.ovra.sleep.Reminders
import app.ovra.sleep.alarmsOf
import app.ovra.sleep.isAlarm
import app.ovra.sleep.isReminder
import expo.modules.notifications.notifications.interfaces.SchedulableNotificationTrigger
import expo.modules.notifications.notifications.model.NotificationRequest
import expo.modules.notifications.service.delegates.ExpoSchedulingDelegate
import expo.modules.notifications.service.interfaces.SchedulingDelegate

/**
 * Stores all planned alarms where `AlarmReceiver` can read them before the first unlock after a restart.
 * It rings them until the library can plan them again.
 */
internal class PlannedAlarms(
  private val context: Context,
  private val library: SchedulingDelegate = ExpoSchedulingDelegate(context)
) : SchedulingDelegate by library {
  private val alarms = alarmsOf(context)
  private val reminders = Reminders(context.getSharedPreferences("ovra-reminders", Context.MODE_PRIVATE))

  override fun setupScheduledNotifications() {
    // Planned again, those that were due while the phone was off or locked would wait for the next dose. A
    // failure here must not keep the alarms from being planned.
    runCatching { reminders.missed(System.currentTimeMillis()).forEach(library::triggerNotification) }
    library.setupScheduledNotifications()
    for (request in library.getAllScheduledNotifications()) {
      keep(request)
      if (isAlarm(request.identifier)) AlarmReceiver.release(context, request.identifier)
    }
  }

  override fun scheduleNotification(request: NotificationRequest) {
    library.scheduleNotification(request)
    keep(request)
  }

  private fun keep(request: NotificationRequest) {
    val next = (request.trigger as? SchedulableNotificationTrigger)?.nextTriggerDate() ?: return
    alarmOf(request, next.time)?.let(alarms::plan)
    if (isReminder(request.identifier)) reminders.plan(request.identifier, next.time)
  }

  override fun removeScheduledNotifications(identifiers: Collection<String>) {
    library.removeScheduledNotifications(identifiers)
    identifiers.forEach(alarms::cancel)
    identifiers.forEach(reminders::cancel)
  }

  override fun removeAllScheduledNotifications() =
    removeScheduledNotifications(library.getAllScheduledNotifications().map { it.identifier })
}
