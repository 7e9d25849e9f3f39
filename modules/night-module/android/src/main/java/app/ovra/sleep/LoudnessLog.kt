package app.ovra.sleep

import kotlin.math.log10

private const val QUIETEST_DB = -90.0
private const val LOUDEST = 32_767.0
/** Five minutes: with more at once the application would be busy for too long. */
private const val TAKEN_AT_ONCE = 3000

/** Remembers how loud it was until the application asks, which rests while somebody sleeps. */
internal class LoudnessLog {
  private data class Reading(val t: Long, val peak: Int)

  private val readings = ArrayDeque<Reading>()

  /** The loudest sample since the reading before; `t` is in ms. */
  @Synchronized
  fun hear(t: Long, peak: Int) = readings.addLast(Reading(t, peak))

  /** The oldest first, and none twice: pairs of a time and dB in one flat list. */
  @Synchronized
  fun take(): List<Double> = List(minOf(readings.size, TAKEN_AT_ONCE)) { readings.removeFirst() }
    .flatMap { (t, peak) -> listOf(t.toDouble(), (20 * log10(peak / LOUDEST)).coerceIn(QUIETEST_DB, 0.0)) }
}
