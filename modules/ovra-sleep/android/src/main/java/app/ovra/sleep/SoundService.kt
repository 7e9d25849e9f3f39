package app.ovra.sleep

import android.app.PendingIntent
import android.app.Service
import android.content.Intent
import android.os.IBinder

private const val CHANNEL_ID = "ovra-sleep-sound"
private const val NOTIFICATION_ID = 7121
private const val STOP = "app.ovra.sleep.STOP_SOUND"

/** Keeps the microphone available with the screen off, with a notification that can stop it. */
class SoundService : Service() {
  override fun onBind(intent: Intent?): IBinder? = null

  override fun onStartCommand(intent: Intent?, flags: Int, startId: Int): Int {
    if (intent?.action == STOP || !startInForeground()) SoundRecorder.end(this)
    return START_NOT_STICKY
  }

  private fun startInForeground(): Boolean {
    val stop = Intent(this, SoundService::class.java).setAction(STOP)
    val stopping = PendingIntent.getService(this, 0, stop, PendingIntent.FLAG_IMMUTABLE)
    return runInForeground(
      NOTIFICATION_ID,
      CHANNEL_ID,
      R.string.ovra_sleep_recording,
      R.string.ovra_sleep_recording_body,
      notificationButton(this, R.string.ovra_sleep_recording_stop, stopping)
    )
  }
}
