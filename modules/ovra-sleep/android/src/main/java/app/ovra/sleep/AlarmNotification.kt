package app.ovra.sleep

import android.app.Notification
import android.app.NotificationChannel
import android.app.NotificationManager
import android.app.PendingIntent
import android.content.Context
import android.content.Intent
import android.graphics.drawable.Icon

private const val QUIET_CHANNEL = "ovra-sleep-ring"

private fun manager(context: Context) =
  context.getSystemService(Context.NOTIFICATION_SERVICE) as NotificationManager

/**
 * Opens `AlarmActivity` over the lock screen, or shows a heads-up notification where that is refused. A tap
 * opens it too: the application has no button that stops the alarm, unless a night is measured.
 */
fun Notification.Builder.ringing(context: Context): Notification.Builder {
  val screen = Intent(context, AlarmActivity::class.java).addFlags(Intent.FLAG_ACTIVITY_NEW_TASK)
  val opening = PendingIntent.getActivity(context, 0, screen, PendingIntent.FLAG_IMMUTABLE)
  return setCategory(Notification.CATEGORY_ALARM)
    .setContentIntent(opening)
    .setFullScreenIntent(opening, true)
    .setOngoing(true)
    .setTimeoutAfter(LONGEST_RING_MS)
}

/** Repeats the channel's sound until the notification is answered. */
fun Notification.insistent() = apply { flags = flags or Notification.FLAG_INSISTENT }

/** `isQuiet` is for a sound that the application already plays. */
internal fun showAlarm(context: Context, alarm: Alarm, isQuiet: Boolean = false) {
  if (isQuiet) {
    val channel = NotificationChannel(QUIET_CHANNEL, alarm.title, NotificationManager.IMPORTANCE_HIGH)
    channel.setSound(null, null)
    channel.setShowBadge(false)
    manager(context).createNotificationChannel(channel)
  }
  fun button(text: Int, action: String) =
    notificationButton(context, text, AlarmReceiver.intent(context, action, alarm.id))
  val shown = Notification.Builder(context, if (isQuiet) QUIET_CHANNEL else alarm.channelId)
    .setContentTitle(alarm.title)
    .setContentText(alarm.body)
    .setSmallIcon(notificationIcon(context))
    .addAction(button(R.string.ovra_alarm_snooze, SNOOZE_ACTION))
    .addAction(button(R.string.ovra_alarm_dismiss, DISMISS_ACTION))
    .ringing(context)
    .build()
  manager(context).notify(alarm.id, 0, if (isQuiet) shown else shown.insistent())
}

internal fun hideAlarm(context: Context, id: String) = manager(context).cancel(id, 0)

internal fun notificationButton(context: Context, text: Int, press: PendingIntent): Notification.Action {
  val icon = Icon.createWithResource(context, notificationIcon(context))
  return Notification.Action.Builder(icon, context.getString(text), press).build()
}

internal fun notificationIcon(context: Context): Int {
  val own = context.resources.getIdentifier("notification_icon", "drawable", context.packageName)
  return if (own == 0) context.applicationInfo.icon else own
}

internal fun openApplication(context: Context): PendingIntent? =
  context.packageManager.getLaunchIntentForPackage(context.packageName)?.let {
    PendingIntent.getActivity(context, 0, it, PendingIntent.FLAG_IMMUTABLE)
  }
