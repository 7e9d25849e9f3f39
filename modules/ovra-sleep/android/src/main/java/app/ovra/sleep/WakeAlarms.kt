package app.ovra.sleep

import android.content.Context
import android.os.Handler
import android.os.Looper

/** The single `EarlyRings` of the process, shared by the module and the notification service. */
object WakeAlarms {
  private var rings: EarlyRings? = null

  @Synchronized
  internal fun of(context: Context): EarlyRings =
    rings ?: EarlyRings(alarmsOf(context), PhoneRinger(context.applicationContext)).also { rings = it }

  fun takeOver(context: Context, alarm: Alarm) = of(context).takeOver(alarm.ownerId, alarm.alarmId)

  fun answer(context: Context, alarm: Alarm, isDismissed: Boolean) =
    of(context).answer(alarm.ownerId, alarm.alarmId, isDismissed)
}

private class PhoneRinger(private val context: Context) : Ringer {
  private val handler = Handler(Looper.getMainLooper())

  override fun play(sound: String, playbackId: String, volume: Float) =
    AlarmSounds.play(context, sound, playbackId, volume)

  override fun isPlaying(playbackId: String) = AlarmSounds.isPlaying(playbackId)

  override fun setVolume(playbackId: String, volume: Float) = AlarmSounds.setVolume(playbackId, volume)

  override fun stop(playbackId: String) = AlarmSounds.stop(playbackId)

  override fun show(alarm: Alarm) = showAlarm(context, alarm, isQuiet = true)

  override fun hide(id: String) = hideAlarm(context, id)

  override fun ringAt(alarm: Alarm) = AlarmReceiver.set(context, alarm)

  override fun release(id: String) = AlarmReceiver.release(context, id)

  override fun later(ms: Long, work: () -> Unit) {
    handler.postDelayed(work, ms)
  }
}
