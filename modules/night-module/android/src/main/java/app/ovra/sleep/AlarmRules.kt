package app.ovra.sleep

import android.content.SharedPreferences

private const val OWNER = "owner"
private const val NOBODY = ""
/** From the evening before until an hour after the alarm, and once more when the clocks change. */
private const val LONGEST_SILENCE_MS = 26 * 3_600_000L

/** Which of the planned alarms ring. What was never told keeps none of them silent. */
class AlarmRules(private val kept: SharedPreferences) {
  private fun enabledKey(ownerId: String) = "enabled $ownerId"
  private fun silentKey(ownerId: String, alarmId: String) = "silent $ownerId $alarmId"

  /** Nobody else's alarm rings. */
  var ownerId: String?
    get() = kept.getString(OWNER, null)?.takeIf { it != NOBODY }
    set(value) {
      kept.edit().putString(OWNER, value ?: NOBODY).commit()
    }

  /** Also while no owner was ever told. */
  fun mayBeOf(ownerId: String) = kept.getString(OWNER, null).let { it == null || it == ownerId }

  /** A weekly alarm that is not among these stays silent. */
  fun enable(ownerId: String, alarmIds: List<String>) {
    kept.edit().putStringSet(enabledKey(ownerId), alarmIds.toSet()).commit()
  }

  /** The weekly alarm stays silent before this instant, in ms. */
  fun silence(ownerId: String, alarmId: String, until: Long) {
    kept.edit().putLong(silentKey(ownerId, alarmId), until).commit()
  }

  fun endSilence(ownerId: String, alarmId: String) {
    kept.edit().remove(silentKey(ownerId, alarmId)).commit()
  }

  fun forget(ownerId: String) {
    if (this.ownerId == ownerId) this.ownerId = null
    val change = kept.edit().remove(enabledKey(ownerId))
    kept.all.keys.filter { it.startsWith(silentKey(ownerId, "")) }.forEach { change.remove(it) }
    change.commit()
  }

  fun letRing(alarm: Alarm, now: Long): Boolean {
    val (id, ownerId, alarmId) = alarm
    if (!mayBeOf(ownerId)) return false
    if (!isWeekly(id)) return true
    val enabled = kept.getStringSet(enabledKey(ownerId), null)
    if (enabled != null && alarmId !in enabled) return false
    // A longer silence was told while the phone's clock was wrong.
    return kept.getLong(silentKey(ownerId, alarmId), 0) - now !in 1..LONGEST_SILENCE_MS
  }
}
