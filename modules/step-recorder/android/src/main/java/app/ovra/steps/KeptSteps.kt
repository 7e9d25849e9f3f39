package app.ovra.steps

import android.content.Context

private const val RECORDINGS = "recordings"

internal class KeptSteps(context: Context) {
  private val kept = context.getSharedPreferences("ovra-steps", Context.MODE_PRIVATE)

  var recordings: Recordings
    get() = Recordings(kept.getString(RECORDINGS, null).orEmpty().lines().mapNotNull(::recordingOf))
    set(value) {
      kept.edit().putString(RECORDINGS, value.all.joinToString("\n", transform = ::lineOf)).commit()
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

  /** What was counted at most until now. */
  fun largest(ownerId: String, timeZone: String, date: String, span: LongRange) =
    kept.getInt(keyOf(ownerId, timeZone, date, span), 0)

  /**
   * The steps of an owner's day, which `count` asks the phone for. With each new recording the phone
   * forgets the one before, whose steps were walked all the same: so the largest count of each stays.
   */
  fun stepsOf(
    ownerId: String,
    timeZone: String,
    date: String,
    spans: List<LongRange>,
    count: (LongRange) -> Int
  ): Int {
    val change = kept.edit()
    val steps = spans.sumOf {
      val largest = maxOf(count(it), largest(ownerId, timeZone, date, it))
      change.putInt(keyOf(ownerId, timeZone, date, it), largest)
      largest
    }
    change.apply()
    return steps
  }

  /** Days before the first that can still be read, and whatever belongs to that owner. */
  fun forget(before: String, ownerId: String? = null) {
    val change = kept.edit()
    for (key in kept.all.keys - RECORDINGS) {
      if (key < before || (ownerId != null && key.endsWith(" $ownerId"))) change.remove(key)
    }
    change.commit()
  }
}
