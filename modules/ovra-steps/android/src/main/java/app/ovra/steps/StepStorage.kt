package app.ovra.steps

import android.content.Context

private const val RECORDINGS = "recordings"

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

  private fun recordingOf(line: String): Recording? {
    val parts = line.split(' ', limit = 4)
    val from = parts[0].toLongOrNull() ?: return null
    return Recording(ownerId = parts[3], timeZone = parts[2], from, to = parts[1].toLongOrNull())
  }

  private fun lineOf(recording: Recording): String {
    val (ownerId, timeZone, from, to) = recording
    return "$from ${to ?: "running"} $timeZone $ownerId"
  }

  private fun keyOf(ownerId: String, timeZone: String, date: String, span: LongRange) =
    "$date $timeZone ${span.first} $ownerId"

  /** The largest count so far for this part of a day. */
  fun largest(ownerId: String, timeZone: String, date: String, span: LongRange) =
    preferences.getInt(keyOf(ownerId, timeZone, date, span), 0)

  /**
   * The steps of an owner's day, as counted by the phone. A new subscription may delete the phone's
   * earlier counts, so the largest one of each recording is kept here.
   */
  fun stepsOf(
    ownerId: String,
    timeZone: String,
    date: String,
    spans: List<LongRange>,
    count: (LongRange) -> Int
  ): Int {
    val change = preferences.edit()
    val steps = spans.sumOf {
      val largest = maxOf(count(it), largest(ownerId, timeZone, date, it))
      change.putInt(keyOf(ownerId, timeZone, date, it), largest)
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
