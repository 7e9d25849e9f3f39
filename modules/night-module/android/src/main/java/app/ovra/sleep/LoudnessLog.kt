package app.ovra.sleep

import kotlin.math.log10

private const val QUIETEST_DB = -90.0
private const val LOUDEST = 32_767.0

/** Remembers how loud it was until the application asks, which may be long after. */
internal class LoudnessLog {
  private var readings = mutableListOf<Double>()

  /** The loudest sample since the reading before; `t` is in ms. */
  @Synchronized
  fun hear(t: Long, peak: Int) {
    readings += t.toDouble()
    readings += (20 * log10(peak / LOUDEST)).coerceIn(QUIETEST_DB, 0.0)
  }

  /** Pairs of a time and dB since the last call, in one flat list. */
  @Synchronized
  fun take(): List<Double> = readings.also { readings = mutableListOf() }
}
