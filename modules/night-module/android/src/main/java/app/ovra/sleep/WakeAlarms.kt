package app.ovra.sleep

import android.content.Context
import android.os.Handler
import android.os.Looper

private const val CHECKING_MS = 30_000L

/**
 * What the application rings with by itself, before an alarm is due. Should it die meanwhile, the
 * phone goes on ringing within a minute.
 */
object WakeAlarms {
  private val rings = mutableMapOf<String, Alarm>()
  private val handler = Handler(Looper.getMainLooper())

  private fun playbackOf(ownerId: String, alarmId: String) =
    rings.entries.firstOrNull { (_, alarm) -> alarm.ownerId == ownerId && alarm.alarmId == alarmId }?.key

  @Synchronized
  fun isRinging(ownerId: String, alarmId: String) = playbackOf(ownerId, alarmId) != null

  @Synchronized
  internal fun ring(
    context: Context,
    alarm: Alarm,
    playbackId: String,
    volume: Float,
    fadeInSeconds: Double
  ): Boolean {
    stop(context, alarm.ownerId, alarm.alarmId)
    if (!AlarmSounds.play(context, alarm.sound, playbackId, volume)) return false
    rings[playbackId] = alarm
    hidePlanned(context, alarm)
    showAlarm(context, alarm, isQuiet = true)
    // The application makes it louder step by step. If it hangs meanwhile, the alarm is heard still.
    handler.postDelayed({ AlarmSounds.setVolume(playbackId, 1f) }, (fadeInSeconds * 1000).toLong())
    putOff(context, playbackId)
    return true
  }

  /** What the phone rings with already makes room. */
  private fun hidePlanned(context: Context, alarm: Alarm) {
    hideAlarm(context, snoozeId(alarm.alarmId))
    alarmsOf(context).planned()
      .filter { it.ownerId == alarm.ownerId && it.alarmId == alarm.alarmId }
      .forEach { hideAlarm(context, it.id) }
  }

  /** The phone rings in a minute, unless this is called again before. */
  @Synchronized
  private fun putOff(context: Context, playbackId: String) {
    val alarm = rings[playbackId] ?: return
    val now = System.currentTimeMillis()
    if (now >= alarm.ringsAt + LONGEST_RING_MS) return stopPlayback(context, playbackId)
    val next = alarm.copy(ringsAt = now + 2 * CHECKING_MS)
    alarmsOf(context).plan(next)
    AlarmReceiver.set(context, next)
    handler.postDelayed({ putOff(context, playbackId) }, CHECKING_MS)
  }

  /** The planned alarm comes due: this one takes its place, and rings as long as it would have. */
  @Synchronized
  fun takeOver(context: Context, ownerId: String, alarmId: String): Boolean {
    val playbackId = playbackOf(ownerId, alarmId) ?: return false
    val alarm = rings.getValue(playbackId).copy(ringsAt = System.currentTimeMillis())
    rings[playbackId] = alarm
    showAlarm(context, alarm, isQuiet = true)
    return true
  }

  @Synchronized
  fun stop(context: Context, ownerId: String, alarmId: String) {
    playbackOf(ownerId, alarmId)?.let { stopPlayback(context, it) }
  }

  @Synchronized
  internal fun stopPlayback(context: Context, playbackId: String) {
    AlarmSounds.stop(playbackId)
    val alarm = rings.remove(playbackId) ?: return
    AlarmReceiver.release(context, alarm.id)
    alarmsOf(context).cancel(alarm.id)
    hideAlarm(context, alarm.id)
  }

  @Synchronized
  internal fun stopAllBut(context: Context, ownerId: String?) {
    rings.filterValues { it.ownerId != ownerId }.keys.toList().forEach { stopPlayback(context, it) }
  }
}
