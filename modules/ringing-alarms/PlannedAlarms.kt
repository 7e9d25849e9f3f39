package app.ovra.alarms

import android.content.Context
import app.ovra.sleep.AlarmReceiver
import app.ovra.sleep.alarmsOf
import app.ovra.sleep.isAlarm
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

  override fun setupScheduledNotifications() {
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
  }

  override fun removeScheduledNotifications(identifiers: Collection<String>) {
    library.removeScheduledNotifications(identifiers)
    identifiers.forEach(alarms::cancel)
  }

  override fun removeAllScheduledNotifications() {
    library.getAllScheduledNotifications().forEach { alarms.cancel(it.identifier) }
    library.removeAllScheduledNotifications()
  }
}
