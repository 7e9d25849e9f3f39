package app.ovra.alarms

import android.app.AlarmManager
import android.content.Context
import android.content.Intent
import app.ovra.sleep.AlarmReceiver
import app.ovra.sleep.DISMISS_ACTION
import app.ovra.sleep.SNOOZE_ACTION
import app.ovra.sleep.SNOOZE_MS
import app.ovra.sleep.WakeAlarms
import app.ovra.sleep.alarmsOf
import app.ovra.sleep.isAlarm
import app.ovra.sleep.isReminder
import app.ovra.sleep.isWeekly
import app.ovra.sleep.keepAwakeUntilSound
import app.ovra.sleep.snoozeId
import expo.modules.notifications.notifications.model.Notification
import expo.modules.notifications.notifications.model.NotificationAction
import expo.modules.notifications.notifications.model.NotificationRequest
import expo.modules.notifications.notifications.model.NotificationResponse
import expo.modules.notifications.notifications.triggers.DateTrigger
import expo.modules.notifications.service.NotificationsService
import expo.modules.notifications.service.interfaces.PresentationDelegate
import expo.modules.notifications.service.interfaces.SchedulingDelegate

/** Replaces the library's receiver, which plays the sound of a notification only once. */
class AlarmNotificationsService : NotificationsService() {
  override fun getPresentationDelegate(context: Context): PresentationDelegate =
    RingingAlarms(context)

  override fun getSchedulingDelegate(context: Context): SchedulingDelegate = PlannedAlarms(context)

  override fun onNotificationTriggered(context: Context, intent: Intent) {
    keepAwakeUntilSound(context)
    super.onNotificationTriggered(context, intent)
  }

  /**
   * The library asks an application in front how to show a notification, and drops it if that is still
   * starting. Alarms and reminders of medicines do not wait for it.
   */
  override fun onReceiveNotification(context: Context, intent: Intent) {
    val notification = intent.getParcelableExtra<Notification>(NOTIFICATION_KEY)
    val id = notification?.notificationRequest?.identifier.orEmpty()
    if (notification != null && (isAlarm(id) || isReminder(id))) {
      getPresentationDelegate(context).presentNotification(notification, null)
    } else {
      super.onReceiveNotification(context, intent)
    }
  }

  override fun handleIntent(context: Context, intent: Intent) {
    when (intent.action) {
      SNOOZE_ACTION, DISMISS_ACTION -> {
        val alarm = intent.data?.schemeSpecificPart?.let(alarmsOf(context)::find) ?: return
        val action = NotificationAction(intent.action, null, false)
        answer(context, NotificationResponse(action, Notification(requestOf(alarm))))
      }
      // Alarms are planned for an instant, which changes with the clock and the time zone. Android drops
      // exact alarms when their permission is taken away, and those due while an update is installed.
      Intent.ACTION_MY_PACKAGE_REPLACED,
      Intent.ACTION_TIME_CHANGED,
      AlarmManager.ACTION_SCHEDULE_EXACT_ALARM_PERMISSION_STATE_CHANGED -> planAgain(context)
      Intent.ACTION_TIMEZONE_CHANGED -> planAgain(context, wakeAlarmsOnly = true)
      else -> super.handleIntent(context, intent)
    }
  }

  /**
   * Overdue alarms ring now, since planning them again would move them to next week.
   *
   * After a flight, reminders of medicines stay at their instant until the application plans them again. If
   * they moved too, a dose taken before a flight west would ring a second time, and one due during a flight
   * east would not ring.
   */
  private fun planAgain(context: Context, wakeAlarmsOnly: Boolean = false) {
    val plans = getSchedulingDelegate(context)
    val late = alarmsOf(context).late(System.currentTimeMillis()).map { it.id }
    // Those that `AlarmReceiver` has planned by itself are not known here.
    late.filter { plans.getScheduledNotification(it) != null }.forEach(plans::triggerNotification)
    if (wakeAlarmsOnly) {
      // One that fails doesn't keep the others from being planned.
      plans.getAllScheduledNotifications().filter { isAlarm(it.identifier) }
        .forEach { runCatching { plans.scheduleNotification(it) } }
    } else {
      plans.setupScheduledNotifications()
    }
  }

  override fun onReceiveNotificationResponse(context: Context, intent: Intent) {
    val response = getNotificationResponseFromBroadcastIntent(intent)
    val isAnswer = response.actionIdentifier == SNOOZE_ACTION || response.actionIdentifier == DISMISS_ACTION
    if (isAnswer) answer(context, response) else super.onReceiveNotificationResponse(context, intent)
  }

  /** Handles a press natively, since the application may take seconds to start. It is informed afterwards. */
  private fun answer(context: Context, response: NotificationResponse) {
    val request = response.notification.notificationRequest
    val alarm = alarmOf(request)
    val alarms = alarmsOf(context)
    if (alarm != null && alarms.rules.mayBeOf(alarm.ownerId)) {
      val isSnooze = response.actionIdentifier == SNOOZE_ACTION
      getPresentationDelegate(context).dismissNotifications(listOf(alarm.id))
      WakeAlarms.answer(context, alarm, isDismissed = !isSnooze)
      if (!isWeekly(alarm.id)) {
        AlarmReceiver.release(context, alarm.id)
        alarms.cancel(alarm.id)
      }
      if (isSnooze) {
        val later = DateTrigger(alarm.channelId, System.currentTimeMillis() + SNOOZE_MS, true)
        getSchedulingDelegate(context)
          .scheduleNotification(NotificationRequest(snoozeId(alarm.alarmId), request.content, later))
      }
      request.content.body?.put("ovraNativeActionHandled", true)
    }
    getHandlingDelegate(context).handleNotificationResponse(response)
  }
}
