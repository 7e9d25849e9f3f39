package app.ovra.steps

import android.content.Context
import org.json.JSONArray
import org.json.JSONObject

private const val RECORDINGS = "recordings"

internal class KeptSteps(context: Context) {
  private val kept = context.getSharedPreferences("ovra-steps", Context.MODE_PRIVATE)

  var recordings: Recordings
    get() {
      val list = JSONArray(kept.getString(RECORDINGS, "[]"))
      return Recordings((0 until list.length()).map { recordingOf(list.getJSONObject(it)) })
    }
    set(value) {
      val list = JSONArray(value.all.map(::jsonOf))
      kept.edit().putString(RECORDINGS, list.toString()).commit()
    }

  private fun recordingOf(json: JSONObject) = Recording(
    ownerId = json.getString("ownerId"),
    timeZone = json.getString("timeZone"),
    from = json.getLong("from"),
    to = if (json.has("to")) json.getLong("to") else null
  )

  private fun jsonOf(recording: Recording) = JSONObject()
    .put("ownerId", recording.ownerId)
    .put("timeZone", recording.timeZone)
    .put("from", recording.from)
    // Null is left out.
    .put("to", recording.to)

  private fun dayKey(ownerId: String, timeZone: String, date: String) = "$date $timeZone $ownerId"

  /**
   * The largest count that a day ever had: what the phone has forgotten since, as after its counter
   * was set up anew, was walked all the same.
   */
  fun largest(ownerId: String, timeZone: String, date: String, count: Int): Int {
    val key = dayKey(ownerId, timeZone, date)
    val largest = maxOf(count, kept.getInt(key, 0))
    kept.edit().putInt(key, largest).apply()
    return largest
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
