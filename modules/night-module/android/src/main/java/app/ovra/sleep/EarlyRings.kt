package app.ovra.sleep

private const val CHECKING_MS = 30_000L

/** What rings, and stands in the tray for it. */
internal interface Ringer {
  fun play(sound: String, playbackId: String, volume: Float): Boolean
  fun isPlaying(playbackId: String): Boolean
  fun setVolume(playbackId: String, volume: Float)
  fun stop(playbackId: String)
  fun show(alarm: Alarm)
  fun hide(id: String)

  /** The phone rings then by itself, whether or not the application still runs. */
  fun ringAt(alarm: Alarm)
  fun release(id: String)
  fun later(ms: Long, work: () -> Unit)
}

/**
 * What the application rings with by itself, before an alarm is due. Should it die meanwhile, the
 * phone goes on ringing within a minute.
 */
internal class EarlyRings(
  private val alarms: Alarms,
  private val phone: Ringer,
  private val now: () -> Long = System::currentTimeMillis
) {
  private val rings = mutableMapOf<String, Alarm>()

  private fun isOf(ownerId: String, alarmId: String) =
    { alarm: Alarm -> alarm.ownerId == ownerId && alarm.alarmId == alarmId }

  private fun playbackOf(ownerId: String, alarmId: String) =
    rings.entries.firstOrNull { isOf(ownerId, alarmId)(it.value) }?.key

  @Synchronized
  fun ring(alarm: Alarm, playbackId: String, volume: Float, fadeInMs: Long): Boolean {
    val (_, ownerId, alarmId) = alarm
    stop(ownerId, alarmId)
    if (alarms.rules.ownerId != ownerId || !phone.play(alarm.sound, playbackId, volume)) return false
    rings[playbackId] = alarm
    // What the phone rings with already makes room.
    hidePlanned(ownerId, alarmId)
    phone.show(alarm)
    // The application makes it louder step by step. If it hangs meanwhile, the alarm is heard still.
    phone.later(fadeInMs) { phone.setVolume(playbackId, 1f) }
    putOff(playbackId)
    return true
  }

  /** The phone rings in a minute, unless this is done again before. */
  @Synchronized
  private fun putOff(playbackId: String) {
    val alarm = rings[playbackId] ?: return
    if (now() >= alarm.ringsAt + LONGEST_RING_MS) return stopPlayback(playbackId)
    if (!phone.isPlaying(playbackId)) {
      // The sound broke off, and nobody has answered: the phone goes on.
      rings.remove(playbackId)
      return
    }
    val next = alarm.copy(ringsAt = now() + 2 * CHECKING_MS)
    alarms.plan(next)
    phone.ringAt(next)
    phone.later(CHECKING_MS) { putOff(playbackId) }
  }

  /** The planned alarm comes due: what rings takes its place, and rings as long as it would have. */
  @Synchronized
  fun takeOver(ownerId: String, alarmId: String): Boolean {
    val playbackId = playbackOf(ownerId, alarmId) ?: return false
    val alarm = rings.getValue(playbackId).copy(ringsAt = now())
    rings[playbackId] = alarm
    phone.show(alarm)
    return true
  }

  /** Somebody was woken already, unless it still rings: then nobody has answered. */
  @Synchronized
  fun silence(ownerId: String, alarmId: String, until: Long) {
    if (playbackOf(ownerId, alarmId) == null) alarms.rules.silence(ownerId, alarmId, until)
  }

  /** Somebody answers. */
  @Synchronized
  fun answer(ownerId: String, alarmId: String, isDismissed: Boolean) {
    stop(ownerId, alarmId)
    // The phone may ring in the place of an application that died, and for the planned alarm too.
    hidePlanned(ownerId, alarmId)
    forget(earlyId(alarmId))
    alarms.answer(ownerId, alarmId, isDismissed, now())
  }

  private fun hidePlanned(ownerId: String, alarmId: String) {
    val planned = alarms.planned().filter(isOf(ownerId, alarmId)).map { it.id }
    (planned + snoozeId(alarmId)).forEach(phone::hide)
  }

  private fun stop(ownerId: String, alarmId: String) {
    playbackOf(ownerId, alarmId)?.let(::stopPlayback)
  }

  @Synchronized
  fun stopPlayback(playbackId: String) {
    phone.stop(playbackId)
    rings.remove(playbackId)?.let { forget(it.id) }
  }

  private fun forget(id: String) {
    phone.release(id)
    alarms.cancel(id)
    phone.hide(id)
  }

  @Synchronized
  fun stopAllBut(ownerId: String?) {
    rings.filterValues { it.ownerId != ownerId }.keys.toList().forEach(::stopPlayback)
  }
}
