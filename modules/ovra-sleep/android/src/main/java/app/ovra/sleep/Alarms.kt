package app.ovra.sleep

import android.content.SharedPreferences
import java.io.File
import java.io.IOException

/** An alarm notification; `ringsAt` is its next ring, in ms. */
data class Alarm(
  val id: String,
  val ownerId: String,
  val alarmId: String,
  val sound: String,
  val channelId: String,
  val title: String,
  val body: String,
  val ringsAt: Long
)

/** The longest window before an alarm in which the application may ring early. */
private const val LONGEST_WINDOW_MS = 45 * 60_000L
private const val HOUR_MS = 3_600_000L
private const val KEPT_MS = 48 * HOUR_MS

/**
 * The planned alarms, for code that runs without the application. Two processes use them, so that the
 * lists are kept in files and read again each time.
 */
class Alarms(kept: SharedPreferences, private val folder: File) {
  val rules = AlarmRules(kept)
  private val plans = File(folder, "planned")
  private val dismissals = File(folder, "dismissed")

  private fun fileOf(id: String) = File(plans, id.replace(Regex("[^\\w-]"), "_"))

  fun find(id: String): Alarm? = read(fileOf(id))

  fun planned(): List<Alarm> = plans.listFiles().orEmpty().mapNotNull(::read)

  /** Alarms that are overdue: one that has rung is already planned for its next time. */
  fun late(now: Long): List<Alarm> = planned().filter { now - it.ringsAt in 0 until HOUR_MS }

  private fun read(file: File): Alarm? {
    val lines = if (file.exists()) file.readLines() else return null
    val ringsAt = lines.getOrNull(7)?.toLongOrNull() ?: return null
    return Alarm(lines[0], lines[1], lines[2], lines[3], lines[4], lines[5], lines[6], ringsAt)
  }

  fun plan(alarm: Alarm) {
    val before = find(alarm.id)
    if (before == alarm) return
    // An alarm that is moved after it was silenced should ring again.
    if (before != null && before.ringsAt != alarm.ringsAt && !rules.letRing(alarm, alarm.ringsAt)) {
      rules.endSilence(alarm.ownerId, alarm.alarmId)
    }
    val (id, ownerId, alarmId, sound, channelId, title, body, ringsAt) = alarm
    val lines = listOf(id, ownerId, alarmId, sound, channelId, title, body, "$ringsAt")
    write(fileOf(id), lines.joinToString("\n") { it.replace('\n', ' ') })
  }

  /** Atomic. Ignores a full disk, on which alarms still have to ring. */
  private fun write(file: File, text: String) {
    val draft = File(folder, "${file.name}.new")
    try {
      file.parentFile?.mkdirs()
      draft.writeText(text)
      draft.renameTo(file)
    } catch (_: IOException) {
      draft.delete()
    }
  }

  fun cancel(id: String) {
    fileOf(id).delete()
  }

  /**
   * Silences the planned alarms that an answer makes superfluous: after a dismissal the one that has rung
   * early, after a snooze those before its end. An alarm that was set for later since still has to ring.
   */
  fun answer(ownerId: String, alarmId: String, isDismissed: Boolean, now: Long) {
    if (isDismissed) keepDismissals(dismissed().filter { it.at > now - KEPT_MS } + Dismissal(now, alarmId, ownerId))
    val rangEarlyAt = minOf(now, rules.earlyRing(ownerId, alarmId))
    val last = if (isDismissed) rangEarlyAt + LONGEST_WINDOW_MS else now + SNOOZE_MS
    planned()
      // Not the snooze itself, whose later time would silence an alarm after it.
      .filter { isWeekly(it.id) && it.ownerId == ownerId && it.alarmId == alarmId }
      .filter { it.ringsAt in now..last }
      .forEach { rules.silence(ownerId, alarmId, until = it.ringsAt + HOUR_MS) }
  }

  /** When each alarm was last dismissed, in ms, by alarm id. */
  fun dismissalsOf(ownerId: String): Map<String, Long> =
    dismissed().filter { it.ownerId == ownerId }.associate { it.alarmId to it.at }

  private data class Dismissal(val at: Long, val alarmId: String, val ownerId: String)

  private fun dismissed(): List<Dismissal> {
    val lines = if (dismissals.exists()) dismissals.readLines() else emptyList()
    return lines.mapNotNull { line ->
      val parts = line.split(' ', limit = 3)
      val at = parts[0].toLongOrNull() ?: return@mapNotNull null
      if (parts.size == 3) Dismissal(at, parts[1], parts[2]) else null
    }
  }

  private fun keepDismissals(all: List<Dismissal>) =
    write(dismissals, all.joinToString("") { "${it.at} ${it.alarmId} ${it.ownerId}\n" })

  fun forget(ownerId: String) {
    rules.forget(ownerId)
    planned().filter { it.ownerId == ownerId }.forEach { cancel(it.id) }
    keepDismissals(dismissed().filter { it.ownerId != ownerId })
  }
}
