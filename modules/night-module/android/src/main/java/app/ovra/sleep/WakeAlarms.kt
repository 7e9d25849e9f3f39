package app.ovra.sleep

import android.app.Notification
import android.app.NotificationChannel
import android.app.NotificationManager
import android.app.PendingIntent
import android.content.Context
import android.os.Handler
import android.os.Looper

private const val CHANNEL_ID = "ovra-sleep-ring"
private const val NOTIFICATION_ID = 7112

/** Wakes somebody behind a locked screen: with a sound, and what leads to the buttons that end it. */
internal class WakeAlarms(private val context: Context) {
  private val rings = mutableMapOf<Pair<String, String>, String>()
  private val notifications
    get() = context.getSystemService(Context.NOTIFICATION_SERVICE) as NotificationManager

  @Synchronized
  fun ring(
    ownerId: String,
    alarmId: String,
    playbackId: String,
    sound: String,
    volume: Float,
    fadeInSeconds: Double
  ): Boolean {
    stop(ownerId, alarmId)
    if (!AlarmSounds.play(context, sound, playbackId, volume)) return false
    rings[ownerId to alarmId] = playbackId
    // The application makes it louder step by step. If it ends meanwhile, the alarm is heard still.
    Handler(Looper.getMainLooper()).postDelayed(
      { AlarmSounds.setVolume(playbackId, 1f) },
      (fadeInSeconds * 1000).toLong()
    )
    return true
  }

  fun show(title: String, body: String) {
    val channel = NotificationChannel(CHANNEL_ID, title, NotificationManager.IMPORTANCE_HIGH)
    channel.setSound(null, null)
    channel.setShowBadge(false)
    notifications.createNotificationChannel(channel)
    val shown = Notification.Builder(context, CHANNEL_ID)
      .setContentTitle(title)
      .setContentText(body)
      .setSmallIcon(notificationIcon(context))
      .setContentIntent(openApplication(context))
      .setCategory(Notification.CATEGORY_ALARM)
      .setOngoing(true)
      .build()
    notifications.notify(NOTIFICATION_ID, shown)
  }

  @Synchronized
  fun stop(ownerId: String, alarmId: String) {
    rings[ownerId to alarmId]?.let(::stopPlayback)
  }

  @Synchronized
  fun stopPlayback(playbackId: String) {
    AlarmSounds.stop(playbackId)
    if (rings.values.remove(playbackId)) notifications.cancel(NOTIFICATION_ID)
  }

  @Synchronized
  fun stopAllBut(ownerId: String?) {
    rings.filterKeys { it.first != ownerId }.values.toList().forEach(::stopPlayback)
  }
}

internal fun notificationIcon(context: Context): Int {
  val own = context.resources.getIdentifier("notification_icon", "drawable", context.packageName)
  return if (own == 0) context.applicationInfo.icon else own
}

internal fun openApplication(context: Context): PendingIntent? =
  context.packageManager.getLaunchIntentForPackage(context.packageName)?.let {
    PendingIntent.getActivity(context, 0, it, PendingIntent.FLAG_IMMUTABLE)
  }
