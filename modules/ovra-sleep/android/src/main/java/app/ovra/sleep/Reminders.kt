package app.ovra.sleep

import android.content.SharedPreferences

/** Half the time between doses that are taken three times a day. */
private const val LATEST_MS = 4 * 3_600_000L

// The same as in src/supplements/reminder-notification.ts.
fun isReminder(id: String) = id.startsWith("ovra-supplement-")

/** When the reminder of each dose is due next, in ms. One that has rung is already planned for its next time. */
class Reminders(private val dueAt: SharedPreferences) {
  fun plan(id: String, at: Long) = dueAt.edit().putLong(id, at).apply()

  fun cancel(id: String) = dueAt.edit().remove(id).apply()

  fun missed(now: Long): Set<String> =
    dueAt.all.filterValues { now - (it as Long) in 0 until LATEST_MS }.keys
}
