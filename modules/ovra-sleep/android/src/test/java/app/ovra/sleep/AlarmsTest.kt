package app.ovra.sleep

import android.content.Context
import java.time.Duration
import java.time.Instant
import java.time.LocalDateTime
import java.time.LocalTime
import java.time.ZoneId
import kotlin.test.assertEquals

/** Monday morning, twenty minutes before a daily alarm at seven. */
private val early = Instant.parse("2026-03-09T04:40:00Z")
private const val HOME = "Asia/Jerusalem"

private class AlarmClock {
  private val context = Context()
  private val memory = context.getSharedPreferences("alarms", Context.MODE_PRIVATE)
  /** Created anew each time, as after a restart. */
  val alarms get() = Alarms(memory, context.filesDir)

  /** Plans a week, as the application does each time it opens. */
  fun plan(time: String = "07:00", zone: String = HOME, alarmId: String = "seven", ownerId: String = "dana") {
    for (day in 0L..6L) {
      val today = early.atZone(ZoneId.of(zone)).plusDays(day).with(LocalTime.parse(time))
      val next = if (today.toInstant() < early) today.plusDays(7) else today
      val id = "ovra-sleep-alarm-$alarmId-${next.dayOfWeek.value % 7}"
      val at = next.toInstant().toEpochMilli()
      alarms.plan(Alarm(id, ownerId, alarmId, "bell", "channel", "בוקר טוב", "להעיר עד\n$time", at))
    }
  }

  fun nextRing(): String? = alarms.planned()
    .filter { alarms.rules.letRing(it, it.ringsAt) }
    .minOfOrNull { it.ringsAt }
    ?.let { LocalDateTime.ofInstant(Instant.ofEpochMilli(it), ZoneId.of(HOME)).toString() }

  fun answer(isDismissed: Boolean = true, alarmId: String = "seven") =
    alarms.answer("dana", alarmId, isDismissed, early.toEpochMilli())

  fun ringEarly() = alarms.rules.keepEarlyRing("dana", "seven", early.toEpochMilli())

  /** The application plans the snooze before it stops the sound. The snooze then rings unanswered. */
  fun missSnooze() {
    val ringsAt = early.toEpochMilli() + SNOOZE_MS
    alarms.plan(Alarm(snoozeId("seven"), "dana", "seven", "bell", "channel", "", "", ringsAt))
    answer(isDismissed = false)
    alarms.cancel(snoozeId("seven"))
  }
}

private fun nextRingAfter(events: AlarmClock.() -> Unit) = AlarmClock().apply { plan() }.apply(events).nextRing()

private const val TODAY = "2026-03-09T07:00"
private const val TOMORROW = "2026-03-10T07:00"

fun main() {
  assertEquals(TODAY, nextRingAfter { }, "without any rule")
  assertEquals(TOMORROW, nextRingAfter { ringEarly(); answer() }, "dismissed early")
  assertEquals(TODAY, nextRingAfter { answer() }, "set for later before its last ring was dismissed")
  assertEquals(TODAY, nextRingAfter { answer(isDismissed = false) }, "snoozed, and missed")
  assertEquals(TODAY, nextRingAfter { missSnooze() }, "snoozed by the application, and missed")
  assertEquals("2026-03-10T06:50", nextRingAfter { plan("06:50"); answer(isDismissed = false) }, "snoozed beyond it")
  assertEquals(TOMORROW, nextRingAfter { ringEarly(); answer(); plan() }, "dismissed, and the application opened")
  assertEquals("2026-03-09T07:25", nextRingAfter { ringEarly(); answer(); plan("07:25") }, "dismissed, and then moved")
  assertEquals(TODAY, nextRingAfter { ringEarly(); answer(); plan(alarmId = "other") }, "another alarm")
  assertEquals("2026-03-09T13:00", nextRingAfter { ringEarly(); answer(); plan(zone = "America/New_York") }, "another time zone")

  assertEquals(TODAY, nextRingAfter { alarms.rules.enable("dana", listOf("seven")) })
  assertEquals(null, nextRingAfter { alarms.rules.enable("dana", listOf("other")) }, "switched off")
  assertEquals(null, nextRingAfter { alarms.rules.ownerId = "omer" }, "another owner")
  assertEquals(null, nextRingAfter { alarms.rules.ownerId = null }, "signed out")
  assertEquals(null, nextRingAfter { alarms.forget("dana") })
  val yearsAhead = early.plus(Duration.ofDays(365)).toEpochMilli()
  assertEquals(TODAY, nextRingAfter { alarms.rules.silence("dana", "seven", yearsAhead) }, "the clock was wrong")

  val clock = AlarmClock().apply { plan() }
  clock.answer()
  clock.answer(isDismissed = false, alarmId = "other")
  assertEquals(mapOf("seven" to early.toEpochMilli()), clock.alarms.dismissalsOf("dana"))
  assertEquals(emptyMap(), clock.alarms.dismissalsOf("omer"))
  val late = listOf(19L, 25L, 81L).map { clock.alarms.late(early.toEpochMilli() + it * 60_000).size }
  assertEquals(listOf(0, 1, 0), late, "overdue for less than an hour")
  val shown = clock.alarms.find("ovra-sleep-alarm-seven-1")
  assertEquals("בוקר טוב, להעיר עד 07:00", "${shown?.title}, ${shown?.body}")

  clock.alarms.rules.ownerId = "dana"
  clock.alarms.forget("omer")
  assertEquals("dana", clock.alarms.rules.ownerId)
  clock.alarms.forget("dana")
  assertEquals(null, clock.alarms.rules.ownerId)
}
