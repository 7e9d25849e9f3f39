package app.ovra.screentime

import android.app.usage.UsageEvents.Event
import java.time.Instant
import kotlin.test.assertEquals

private val evening = Instant.parse("2026-03-09T21:50:00Z").toEpochMilli()

/** Events of an evening: minute, type, and package with activity. */
private val recorded = listOf(
  Triple(0, Event.ACTIVITY_RESUMED, "talk/Chat"),
  // Another chat opens before the first one stops.
  Triple(5, Event.ACTIVITY_PAUSED, "talk/Chat"),
  Triple(5, Event.ACTIVITY_RESUMED, "talk/Chat"),
  Triple(5, Event.ACTIVITY_STOPPED, "talk/Chat"),
  Triple(40, Event.ACTIVITY_PAUSED, "talk/Chat"),
  Triple(40, Event.ACTIVITY_RESUMED, "home/Home"),
  Triple(41, Event.ACTIVITY_STOPPED, "talk/Chat"),
  Triple(50, Event.SCREEN_NON_INTERACTIVE, "")
)

private fun minutesBetween(first: Int, last: Int): Map<String, Double> {
  val (from, to) = listOf(first, last).map { evening + it * 60_000L }
  val events = recorded.mapNotNull { (minute, type, screen) ->
    usageEventTypeOf(type)?.let {
      PhoneEvent(it, evening + minute * 60_000L, screen.substringBefore('/'), screen)
    }
  }
  return minutesByHour(usesOf(events, to), from, to).entries
    .groupBy({ it.key.second }, { it.value })
    .mapValues { it.value.sum() }
}

fun main() {
  assertEquals(mapOf("talk" to 40.0, "home" to 10.0), minutesBetween(0, 70))
  assertEquals(mapOf("talk" to 10.0), minutesBetween(0, 10), "before midnight")
  assertEquals(mapOf("talk" to 30.0, "home" to 10.0), minutesBetween(10, 70), "after midnight")
}
