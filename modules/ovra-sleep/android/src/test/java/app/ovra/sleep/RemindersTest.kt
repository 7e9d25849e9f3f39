package app.ovra.sleep

import android.content.Context
import kotlin.test.assertEquals

private const val HOUR = 3_600_000L

/** The phone is off at eight, when a dose is due, and on again at this hour. */
private fun missedAt(hour: Int, events: Reminders.() -> Unit = {}): Set<String> {
  val reminders = Reminders(Context().getSharedPreferences("reminders", Context.MODE_PRIVATE))
  reminders.plan("dose", 8 * HOUR)
  reminders.events()
  return reminders.missed(hour * HOUR)
}

fun main() {
  assertEquals(setOf("dose"), missedAt(9))
  assertEquals(emptySet(), missedAt(7), "not due yet")
  assertEquals(emptySet(), missedAt(12), "too late")
  assertEquals(emptySet(), missedAt(9) { plan("dose", 32 * HOUR) }, "rang, and planned for tomorrow")
  assertEquals(emptySet(), missedAt(9) { cancel("dose") }, "no longer planned")
}
