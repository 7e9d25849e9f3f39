package app.ovra.sleep

import android.content.Context
import java.io.File
import kotlin.test.assertEquals

private const val MINUTE = 60_000L

/** An alarm at seven, with early rings of the application. Minutes are counted from six. */
private class Morning(context: Context = Context(), folder: File = context.filesDir) : Ringer {
  private val alarms = Alarms(context.getSharedPreferences("alarms", Context.MODE_PRIVATE), folder)
  private var rings = EarlyRings(alarms, this) { now }
  private var now = 0L
  private var waiting = listOf<Pair<Long, () -> Unit>>()
  private var isDead = false
  private var plays = false
  private var own: Alarm? = null
  private var rang = mutableListOf<Int>()

  init {
    alarms.rules.ownerId = "dana"
    alarms.plan(Alarm("ovra-sleep-alarm-work-1", "dana", "work", "bell", "bell", "", "", 60 * MINUTE))
  }

  override fun play(sound: String, playbackId: String, volume: Float) = true.also { plays = true }
  override fun isPlaying(playbackId: String) = plays
  override fun setVolume(playbackId: String, volume: Float) = Unit
  override fun stop(playbackId: String) { plays = false }
  override fun show(alarm: Alarm) = Unit
  override fun hide(id: String) = Unit
  override fun ringAt(alarm: Alarm) { own = alarm }
  override fun release(id: String) { own = null }
  override fun later(ms: Long, work: () -> Unit) { waiting = waiting + (now + ms to work) }

  /** The minutes in which an alarm is heard. Notifications are heard for one minute. */
  fun heard(vararg events: Pair<Int, Morning.() -> Unit>): List<IntRange> {
    for (minute in 0..90) {
      now = minute * MINUTE
      events.filter { it.first == minute }.forEach { it.second(this) }
      val isPlannedHeard = ringPlanned()
      for (half in 0..1) {
        val (due, later) = waiting.partition { it.first <= now }
        waiting = later
        if (!isDead) due.forEach { it.second() }
        now += MINUTE / 2
      }
      val isOwnHeard = (own?.ringsAt ?: -1) in minute * MINUTE until now
      if (plays || isPlannedHeard || isOwnHeard) rang += minute
    }
    return rang.fold(emptyList()) { spans, minute ->
      val last = spans.lastOrNull()
      if (last?.last == minute - 1) spans.dropLast(1) + listOf(last.first..minute) else spans + listOf(minute..minute)
    }
  }

  private fun ringPlanned(): Boolean {
    val planned = alarms.find("ovra-sleep-alarm-work-1") ?: return false
    val isDue = planned.ringsAt == now && alarms.rules.letRing(planned, now)
    return isDue && (isDead || !rings.takeOver("dana", "work"))
  }

  fun ring() {
    rings.ring(Alarm(earlyId("work"), "dana", "work", "bell", "bell", "", "", now), "early", 0.1f, 15_000)
    // The application acknowledges the alarm as soon as it rings.
    rings.silence("dana", "work", 120 * MINUTE)
  }

  fun answer() = rings.answer("dana", "work", isDismissed = true)

  fun die() {
    isDead = true
    breakOff()
  }

  fun breakOff() {
    plays = false
  }

  fun restart() {
    breakOff()
    waiting = emptyList()
    rings = EarlyRings(alarms, this) { now }
  }
}

fun main() {
  fun heard(vararg events: Pair<Int, Morning.() -> Unit>) = Morning().heard(*events)
  val ring = Morning::ring
  assertEquals(listOf(60..60), heard(), "as planned")
  assertEquals(listOf(30..32), heard(30 to ring, 33 to Morning::answer), "answered")
  assertEquals(listOf(30..39, 60..60), heard(30 to ring), "unanswered")
  assertEquals(listOf(55..69), heard(55 to ring), "unanswered until the alarm is due, and longer")
  assertEquals(listOf(30..33, 60..60), heard(30 to ring, 33 to Morning::die), "the process dies")
  assertEquals(listOf(55..58, 60..60), heard(55 to ring, 58 to Morning::breakOff), "the player fails")
  val answerLater: Morning.() -> Unit = { restart(); answer() }
  assertEquals(listOf(30..32), heard(30 to ring, 33 to answerLater), "answered after the process died")
  val onFullDisk = Morning(folder = File("/dev/full"))
  assertEquals(listOf(30..32), onFullDisk.heard(30 to ring, 33 to Morning::answer), "the disk is full")
}
