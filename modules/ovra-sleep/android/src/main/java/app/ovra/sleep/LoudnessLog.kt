package app.ovra.sleep

import kotlin.math.log10

private const val QUIETEST_DB = -90.0
private const val LOUDEST = 32_767.0
/** Five minutes, since more would block the application for too long. */
private const val TAKEN_AT_ONCE = 3000

/** Buffers loudness readings while the application is suspended. */
internal class LoudnessLog {
  private data class Reading(val t: Long, val peak: Int)

  private val readings = ArrayDeque<Reading>()

  /** `peak` is the loudest sample since the last reading, `t` is in ms. */
  @Synchronized
  fun add(t: Long, peak: Int) = readings.addLast(Reading(t, peak))

  /** Removes and returns the oldest readings: pairs of time and dB in one flat list. */
  @Synchronized
  fun take(): List<Double> = List(minOf(readings.size, TAKEN_AT_ONCE)) { readings.removeFirst() }
    .flatMap { (t, peak) -> listOf(t.toDouble(), (20 * log10(peak / LOUDEST)).coerceIn(QUIETEST_DB, 0.0)) }
}
