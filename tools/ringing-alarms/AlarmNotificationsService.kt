package app.ovra.alarms

import android.app.Notification as ShownNotification
import android.content.Context
import app.ovra.sleep.AlarmRules
import expo.modules.notifications.notifications.model.Notification
import expo.modules.notifications.notifications.model.NotificationBehaviorRecord
import expo.modules.notifications.service.NotificationsService
import expo.modules.notifications.service.delegates.ExpoPresentationDelegate
import expo.modules.notifications.service.interfaces.PresentationDelegate

private const val ALARM = "ovra-sleep-alarm-"
private const val SNOOZE = "${ALARM}snooze-"
private const val TEST = "${ALARM}test-"
private const val LONGEST_RING_MS = 600_000L

/** Takes the place of the library's own receiver, which plays the sound of a notification once. */
class AlarmNotificationsService : NotificationsService() {
  override fun getPresentationDelegate(context: Context): PresentationDelegate =
    RingingAlarms(context)
}

/** An alarm rings until somebody answers it, or nobody was there to hear it for ten minutes. */
private class RingingAlarms(context: Context) : ExpoPresentationDelegate(context) {
  override fun presentNotification(
    notification: Notification,
    behavior: NotificationBehaviorRecord?
  ) {
    if (isWanted(notification)) super.presentNotification(notification, behavior)
  }

  private fun isWanted(notification: Notification): Boolean {
    val (id, content) = notification.notificationRequest.let { it.identifier to it.content }
    if (!id.startsWith(ALARM)) return true
    val alarm = content.body ?: return true
    val isWeekly = !id.startsWith(SNOOZE) && !id.startsWith(TEST)
    return AlarmRules(context).letRing(
      alarm.optString("ownerId"),
      alarm.optString("alarmId"),
      isWeekly,
      System.currentTimeMillis()
    )
  }

  override suspend fun createNotification(
    notification: Notification,
    notificationBehavior: NotificationBehaviorRecord?
  ): ShownNotification {
    val shown = super.createNotification(notification, notificationBehavior)
    if (!notification.notificationRequest.identifier.startsWith(ALARM)) return shown
    return ShownNotification.Builder.recoverBuilder(context, shown)
      .setTimeoutAfter(LONGEST_RING_MS)
      .build()
      .apply { flags = flags or ShownNotification.FLAG_INSISTENT }
  }
}
