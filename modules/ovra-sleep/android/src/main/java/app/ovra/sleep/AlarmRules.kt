package app.ovra.sleep

import android.content.SharedPreferences

private const val OWNER = "owner"
private const val NOBODY = ""
/** From the evening before until an hour after the alarm, plus an hour for a clock change. */
private const val LONGEST_SILENCE_MS = 26 * 3_600_000L

/** Decides which planned alarms may ring. Without any stored rule, all of them may. */
class AlarmRules(private val kept: SharedPreferences) {
  private fun enabledKey(ownerId: String) = "enabled $ownerId"
  private fun silentKey(ownerId: String, alarmId: String) = "silent $ownerId $alarmId"
  private fun earlyKey(ownerId: String, alarmId: String) = "early $ownerId $alarmId"

  /** Alarms of other owners stay silent. */
  var ownerId: String?
    get() = kept.getString(OWNER, null)?.takeIf { it != NOBODY }
    set(value) {
      kept.edit().putString(OWNER, value ?: NOBODY).commit()
    }

  /** True also while no owner was ever set. */
  fun mayBeOf(ownerId: String) = kept.getString(OWNER, null).let { it == null || it == ownerId }

  /** Weekly alarms that are not listed stay silent. */
  fun enable(ownerId: String, alarmIds: List<String>) {
    kept.edit().putStringSet(enabledKey(ownerId), alarmIds.toSet()).commit()
  }

  /** Silences the weekly alarm until this instant, in ms. */
  fun silence(ownerId: String, alarmId: String, until: Long) {
    kept.edit().putLong(silentKey(ownerId, alarmId), until).commit()
  }

  fun endSilence(ownerId: String, alarmId: String) {
    kept.edit().remove(silentKey(ownerId, alarmId)).commit()
  }

  /** When the application itself last rang for this alarm, before the phone did; in ms. */
  fun earlyRing(ownerId: String, alarmId: String): Long = kept.getLong(earlyKey(ownerId, alarmId), 0)

  fun keepEarlyRing(ownerId: String, alarmId: String, at: Long) {
    kept.edit().putLong(earlyKey(ownerId, alarmId), at).commit()
  }

  fun forget(ownerId: String) {
    if (this.ownerId == ownerId) this.ownerId = null
    val change = kept.edit().remove(enabledKey(ownerId))
    val prefixes = listOf(silentKey(ownerId, ""), earlyKey(ownerId, ""))
    kept.all.keys.filter { key -> prefixes.any(key::startsWith) }.forEach { change.remove(it) }
    change.commit()
  }

  fun letRing(alarm: Alarm, now: Long): Boolean {
    val (id, ownerId, alarmId) = alarm
    if (!mayBeOf(ownerId)) return false
    if (!isWeekly(id)) return true
    val enabled = kept.getStringSet(enabledKey(ownerId), null)
    if (enabled != null && alarmId !in enabled) return false
    // A longer silence was set while the phone's clock was wrong.
    return kept.getLong(silentKey(ownerId, alarmId), 0) - now !in 1..LONGEST_SILENCE_MS
  }
}
