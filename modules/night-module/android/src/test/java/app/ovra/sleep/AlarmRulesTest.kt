package app.ovra.sleep

import android.content.Context
import java.time.Duration
import java.time.Instant
import java.time.LocalTime
import java.time.ZoneId
import kotlin.test.assertEquals

/** Woken by the night's own alarm twenty minutes before the planned one, which then stays silent. */
private val woken = Instant.parse("2026-03-09T04:40:00Z")
private val silentUntil = Instant.parse("2026-03-09T06:00:00Z")

/** When the phone rings next after a restart in that zone, with an alarm at seven o'clock each day. */
private fun nextRing(
  phone: Context,
  zone: String,
  ownerId: String = "dana",
  alarmId: String = "seven"
): String? {
  val rules = AlarmRules(phone)
  val today = woken.atZone(ZoneId.of(zone)).with(LocalTime.of(7, 0))
  return (0L..7L).map(today::plusDays)
    .filter { it.toInstant() > woken }
    .firstOrNull { rules.letRing(ownerId, alarmId, isWeekly = true, it.toInstant().toEpochMilli()) }
    ?.toLocalDateTime()?.toString()
}

fun main() {
  val phone = Context()
  assertEquals("2026-03-09T07:00", nextRing(phone, "Asia/Jerusalem"), "before the application told anything")

  val rules = AlarmRules(phone)
  rules.ownerId = "dana"
  rules.enable("dana", listOf("seven", "other"))
  rules.silence("dana", "seven", silentUntil.toEpochMilli())
  assertEquals("2026-03-10T07:00", nextRing(phone, "Asia/Jerusalem"), "woken already")
  assertEquals("2026-03-09T07:00", nextRing(phone, "America/New_York"), "flown away since")
  assertEquals("2026-03-09T07:00", nextRing(phone, "Asia/Jerusalem", alarmId = "other"), "another alarm")
  assertEquals(null, nextRing(phone, "Asia/Jerusalem", alarmId = "switched off"))
  assertEquals(null, nextRing(phone, "Asia/Jerusalem", ownerId = "omer"), "somebody else's alarm")

  rules.silence("dana", "seven", silentUntil.plus(Duration.ofDays(365)).toEpochMilli())
  assertEquals("2026-03-09T07:00", nextRing(phone, "Asia/Jerusalem"), "the clock was a year ahead")

  rules.ownerId = null
  assertEquals(null, nextRing(phone, "Asia/Jerusalem"), "signed out")
}
