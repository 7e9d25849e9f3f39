package app.ovra.alarms

import android.app.Notification as ShownNotification
import android.content.Context
import app.ovra.sleep.WakeAlarms
import app.ovra.sleep.alarmsOf
import app.ovra.sleep.insistent
import app.ovra.sleep.ringing
import expo.modules.notifications.notifications.model.Notification
import expo.modules.notifications.notifications.model.NotificationBehaviorRecord
import expo.modules.notifications.service.delegates.ExpoPresentationDelegate

/** Alarms ring until they are answered, for at most ten minutes. */
internal class RingingAlarms(context: Context) : ExpoPresentationDelegate(context) {
  override fun presentNotification(
    notification: Notification,
    behavior: NotificationBehaviorRecord?
  ) {
    if (mayShow(notification)) super.presentNotification(notification, behavior)
  }

  private fun mayShow(notification: Notification): Boolean {
    val alarm = alarmOf(notification.notificationRequest) ?: return true
    return alarmsOf(context).rules.letRing(alarm, System.currentTimeMillis()) &&
      !WakeAlarms.takeOver(context, alarm)
  }

  override suspend fun createNotification(
    notification: Notification,
    notificationBehavior: NotificationBehaviorRecord?
  ): ShownNotification {
    val shown = super.createNotification(notification, notificationBehavior)
    if (alarmOf(notification.notificationRequest) == null) return shown
    return ShownNotification.Builder.recoverBuilder(context, shown).ringing(context).build().insistent()
  }
}
