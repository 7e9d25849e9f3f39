package app.ovra.steps

import android.content.Context

private const val RECORDINGS = "recordings"
private const val LAST_READ = "last-read"

/** Stores the recordings, and the steps that were counted for each day. */
internal class StepStorage(context: Context) {
  private val preferences = context.getSharedPreferences("ovra-steps", Context.MODE_PRIVATE)

  var recordings: Recordings
    get() {
      val lines = preferences.getString(RECORDINGS, null).orEmpty().lines()
      return Recordings(lines.mapNotNull(::recordingOf))
    }
    set(value) {
      val lines = value.all.joinToString("\n", transform = ::lineOf)
      preferences.edit().putString(RECORDINGS, lines).commit()
    }

  /** When the steps were last read, in ms. */
  var lastRead: Long
    get() = preferences.getLong(LAST_READ, 0)
    set(value) = preferences.edit().putLong(LAST_READ, value).apply()

  private fun recordingOf(line: String): Recording? {
    val parts = line.split(' ', limit = 4)
    val from = parts[0].toLongOrNull() ?: return null
    return Recording(ownerId = parts[3], timeZone = parts[2], from, to = parts[1].toLongOrNull())
  }

  private fun lineOf(recording: Recording): String {
    val (ownerId, timeZone, from, to) = recording
    return "$from ${to ?: "running"} $timeZone $ownerId"
  }

  private fun keyOf(date: String, part: Recording) =
    "$date ${part.timeZone} ${part.from} ${part.ownerId}"

  /** The largest count so far for this part of a day. */
  fun largest(date: String, part: Recording) = preferences.getInt(keyOf(date, part), 0)

  /**
   * The steps of a day, as counted by the phone. A new subscription may delete the phone's earlier
   * counts, so the largest one of each part is kept here.
   */
  fun stepsOf(date: String, parts: List<Recording>, count: (LongRange) -> Int): Int {
    val change = preferences.edit()
    val steps = parts.sumOf {
      val largest = maxOf(count(it.span), largest(date, it))
      change.putInt(keyOf(date, it), largest)
      largest
    }
    change.apply()
    return steps
  }

  /** Deletes the days before this date, and all days of the given owner. */
  fun forget(before: String, ownerId: String? = null) {
    val change = preferences.edit()
    for (key in preferences.all.keys - RECORDINGS) {
      if (key < before || (ownerId != null && key.endsWith(" $ownerId"))) change.remove(key)
    }
    change.commit()
  }
}
