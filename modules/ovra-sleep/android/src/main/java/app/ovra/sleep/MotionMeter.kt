package app.ovra.sleep

import kotlin.math.abs
import kotlin.math.sqrt

/** A minute of motion; `t` is its start in ms, and activities go from 0 to 100. */
internal data class MotionMinute(
  val t: Long,
  val activity: Double,
  val samples: Int,
  val peakActivity: Double
)

/** A reading of the accelerometer in g. */
internal data class Reading(val t: Long, val x: Double, val y: Double, val z: Double) {
  val length get() = sqrt(x * x + y * y + z * z)

  operator fun minus(other: Reading) = Reading(t, x - other.x, y - other.y, z - other.z)
}

private const val MINUTE_MS = 60_000L
private const val FEWEST_SAMPLES = 5
/** What counts as the strongest movement. */
private const val STRONGEST_G = 1.2
/** After such a silence nobody knows how the phone lies. */
private const val LONGEST_SILENCE_MS = 5_000L
/** The pull of the earth is what lasts longer than about this. */
private const val SETTLING_MS = 1_000.0

private fun share(strength: Double) = (strength / STRONGEST_G * 100).coerceIn(0.0, 100.0)

/** Sums up readings minute by minute, by the same rules as the application does in front. */
internal class MotionMeter {
  private var pull: Reading? = null
  private var minute = 0L
  private var samples = 0
  private var sum = 0.0
  private var peak = 0.0

  /** Gives the minute before, when this reading begins another one. */
  fun add(reading: Reading): MotionMinute? {
    val start = reading.t / MINUTE_MS * MINUTE_MS
    val ended = if (start != minute) end() else null
    minute = start
    val activity = share(abs(reading.length - 1))
    samples += 1
    sum += activity
    peak = maxOf(peak, activity, share(strengthOf(reading)))
    return ended
  }

  /** Null when there were too few readings to tell. */
  fun end(): MotionMinute? {
    val ended = if (samples < FEWEST_SAMPLES) null else MotionMinute(minute, sum / samples, samples, peak)
    samples = 0
    sum = 0.0
    peak = 0.0
    return ended
  }

  /** How strongly somebody moved, however the phone lies. */
  private fun strengthOf(reading: Reading): Double {
    val before = pull
    val silence = reading.t - (before?.t ?: reading.t)
    if (before == null || silence !in 0 until LONGEST_SILENCE_MS) {
      pull = reading
      return 0.0
    }
    val part = silence / (SETTLING_MS + silence)
    val change = reading - before
    val now = Reading(
      reading.t,
      before.x + part * change.x,
      before.y + part * change.y,
      before.z + part * change.z
    )
    pull = now
    return (reading - now).length
  }
}
