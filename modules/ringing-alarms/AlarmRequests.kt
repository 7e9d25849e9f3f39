package app.ovra.alarms

import app.ovra.sleep.Alarm
import app.ovra.sleep.isAlarm
import expo.modules.notifications.notifications.enums.NotificationPriority
import expo.modules.notifications.notifications.model.NotificationContent
import expo.modules.notifications.notifications.model.NotificationRequest
import expo.modules.notifications.notifications.triggers.ChannelAwareTrigger
import org.json.JSONObject

// Keys of the notification data, shared with the application.
private const val ACTION = "ovraAction"
private const val OWNER = "ownerId"
private const val ALARM = "alarmId"
private const val SOUND = "alarmSound"

/** Null for notifications that are no alarms. */
internal fun alarmOf(request: NotificationRequest, ringsAt: Long = 0): Alarm? {
  val data = request.content.body ?: return null
  if (!isAlarm(request.identifier)) return null
  return Alarm(
    request.identifier,
    data.optString(OWNER),
    data.optString(ALARM),
    data.optString(SOUND),
    request.trigger?.getNotificationChannel().orEmpty(),
    request.content.title.orEmpty(),
    request.content.text.orEmpty(),
    ringsAt
  )
}

internal fun requestOf(alarm: Alarm): NotificationRequest {
  val data = JSONObject()
    .put(ACTION, "sleep-alarm")
    .put(OWNER, alarm.ownerId)
    .put(ALARM, alarm.alarmId)
    .put(SOUND, alarm.sound)
  val content = NotificationContent.Builder()
    .setTitle(alarm.title)
    .setText(alarm.body)
    .setBody(data)
    .setCategoryId("ovra_sleep_alarm_actions")
    .setPriority(NotificationPriority.HIGH)
    .useDefaultSound()
    .useDefaultVibrationPattern()
    .build()
  return NotificationRequest(alarm.id, content, ChannelAwareTrigger(alarm.channelId))
}
