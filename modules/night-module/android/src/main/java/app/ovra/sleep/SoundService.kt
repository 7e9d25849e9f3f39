package app.ovra.sleep

import android.app.Notification
import android.app.NotificationChannel
import android.app.NotificationManager
import android.app.PendingIntent
import android.app.Service
import android.content.Context
import android.content.Intent
import android.graphics.drawable.Icon
import android.os.IBinder

private const val CHANNEL_ID = "ovra-sleep-sound"
private const val NOTIFICATION_ID = 7121
private const val STOP = "app.ovra.sleep.STOP_SOUND"

/** Lets the phone hear with the screen off, and says so for as long as it does. */
class SoundService : Service() {
  override fun onBind(intent: Intent?): IBinder? = null

  override fun onStartCommand(intent: Intent?, flags: Int, startId: Int): Int {
    if (intent?.action == STOP || !comeForward()) SoundRecorder.end(this)
    return START_NOT_STICKY
  }

  private fun comeForward(): Boolean =
    try {
      startForeground(NOTIFICATION_ID, notification())
      true
    } catch (_: RuntimeException) {
      false
    }

  private fun notification(): Notification {
    val title = getString(R.string.ovra_sleep_recording)
    val manager = getSystemService(Context.NOTIFICATION_SERVICE) as NotificationManager
    val channel = NotificationChannel(CHANNEL_ID, title, NotificationManager.IMPORTANCE_LOW)
    channel.setShowBadge(false)
    manager.createNotificationChannel(channel)

    val stop = Intent(this, SoundService::class.java).setAction(STOP)
    val stopping = PendingIntent.getService(this, 0, stop, PendingIntent.FLAG_IMMUTABLE)
    val icon = Icon.createWithResource(this, notificationIcon(this))
    val button = getString(R.string.ovra_sleep_recording_stop)
    return Notification.Builder(this, CHANNEL_ID)
      .setContentTitle(title)
      .setContentText(getString(R.string.ovra_sleep_recording_body))
      .setSmallIcon(notificationIcon(this))
      .setContentIntent(openApplication(this))
      .addAction(Notification.Action.Builder(icon, button, stopping).build())
      .setOngoing(true)
      .build()
  }
}
