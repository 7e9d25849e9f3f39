package app.ovra.sleep

private const val CHECKING_MS = 30_000L

/** Plays sounds, and shows and schedules notifications. */
internal interface Ringer {
  fun play(sound: String, playbackId: String, volume: Float): Boolean
  fun isPlaying(playbackId: String): Boolean
  fun setVolume(playbackId: String, volume: Float)
  fun stop(playbackId: String)
  fun show(alarm: Alarm)
  fun hide(id: String)

  /** Schedules an alarm of the phone, which rings even if the process has died. */
  fun ringAt(alarm: Alarm)
  fun release(id: String)
  fun later(ms: Long, work: () -> Unit)
}

/**
 * Rings that the application starts before an alarm is due. If the process dies meanwhile, a scheduled
 * alarm continues within a minute.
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
    alarms.rules.keepEarlyRing(ownerId, alarmId, now())
    // Replaces notifications that already ring for this alarm.
    hidePlanned(ownerId, alarmId)
    phone.show(alarm)
    // The application fades the sound in. This reaches full volume even if it hangs.
    phone.later(fadeInMs) { phone.setVolume(playbackId, 1f) }
    postponeFallback(playbackId)
    return true
  }

  /** Moves the scheduled alarm on by a minute, again and again while the sound plays. */
  @Synchronized
  private fun postponeFallback(playbackId: String) {
    val alarm = rings[playbackId] ?: return
    if (now() >= alarm.ringsAt + LONGEST_RING_MS) return stopPlayback(playbackId)
    if (!phone.isPlaying(playbackId)) {
      // The player failed without an answer: the scheduled alarm takes over.
      rings.remove(playbackId)
      return
    }
    val next = alarm.copy(ringsAt = now() + 2 * CHECKING_MS)
    alarms.plan(next)
    phone.ringAt(next)
    phone.later(CHECKING_MS) { postponeFallback(playbackId) }
  }

  /** For a planned alarm that is due: the sound that already plays replaces it, and lasts as long. */
  @Synchronized
  fun takeOver(ownerId: String, alarmId: String): Boolean {
    val playbackId = playbackOf(ownerId, alarmId) ?: return false
    val alarm = rings.getValue(playbackId).copy(ringsAt = now())
    rings[playbackId] = alarm
    phone.show(alarm)
    return true
  }

  /** Silences the planned alarm, unless an early ring is still unanswered. */
  @Synchronized
  fun silence(ownerId: String, alarmId: String, until: Long) {
    if (playbackOf(ownerId, alarmId) == null) alarms.rules.silence(ownerId, alarmId, until)
  }

  /** For a press on snooze or dismiss. */
  @Synchronized
  fun answer(ownerId: String, alarmId: String, isDismissed: Boolean) {
    stop(ownerId, alarmId)
    // Notifications may ring too: the fallback of a process that died, and the planned alarm.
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
