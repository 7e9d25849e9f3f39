package app.ovra.sleep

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
private const val HALF_MINUTE_MS = 30_000L
private const val FEWEST_SAMPLES = 5
/** Stronger than any movement through a mattress: the phone was held, or it vibrated. */
private const val IN_HAND_G = 0.4
/** The noise of a good sensor. */
private const val MIN_NOISE_G = 0.006
/** After a longer pause the phone may lie differently, so that the estimate starts anew. */
private const val LONGEST_PAUSE_MS = 5_000L
/** Time constant of the low-pass filter that tells gravity from movement. */
private const val SMOOTHING_MS = 1_000.0

/**
 * Sums up readings minute by minute. Counts the half minutes with a movement and not its strength, which
 * depends on the mattress.
 */
internal class MotionMeter {
  private var gravity: Reading? = null
  /** Movement, averaged over about a second. */
  private var level = 0.0
  /** The level without any movement, which differs from sensor to sensor. */
  private var noise = 0.01
  private var minute = 0L
  private var samples = 0
  private var movedHalves = emptySet<Long>()
  private var peak = 0.0

  /** Returns the previous minute when the reading starts a new one. */
  fun add(reading: Reading): MotionMinute? {
    val start = reading.t / MINUTE_MS * MINUTE_MS
    val ended = if (start != minute) end() else null
    minute = start
    val strength = strengthOf(reading)
    samples += 1
    peak = maxOf(peak, strength)
    if (isMovement(strength)) movedHalves += reading.t / HALF_MINUTE_MS
    return ended
  }

  /** Null for too few readings. */
  fun end(): MotionMinute? {
    val activity = 50.0 * movedHalves.size
    val peakActivity = (peak / IN_HAND_G * 100).coerceAtMost(100.0)
    val ended = if (samples < FEWEST_SAMPLES) null else MotionMinute(minute, activity, samples, peakActivity)
    samples = 0
    movedHalves = emptySet()
    peak = 0.0
    return ended
  }

  /** The noise follows the lowest quarter of all levels: it falls within minutes, and rises more slowly. */
  private fun isMovement(strength: Double): Boolean {
    level += 0.2 * (strength - level)
    noise = maxOf(MIN_NOISE_G, noise * if (level > noise) 1.0002 else 0.9994)
    return level > 2 * noise
  }

  /** The distance of the reading from the estimated gravity, in g. */
  private fun strengthOf(reading: Reading): Double {
    val before = gravity
    val pause = reading.t - (before?.t ?: reading.t)
    if (before == null || pause !in 0 until LONGEST_PAUSE_MS) {
      gravity = reading
      return 0.0
    }
    val weight = pause / (SMOOTHING_MS + pause)
    val change = reading - before
    val now = Reading(
      reading.t,
      before.x + weight * change.x,
      before.y + weight * change.y,
      before.z + weight * change.z
    )
    gravity = now
    return (reading - now).length
  }
}

/** With fewer minutes of movement through a mattress, the phone did not lie on one. */
private const val MIN_MATTRESS_MINUTES = 3
/** Sleep is not deep for this long after a movement. */
private const val RESTLESS_MS = 10 * MINUTE_MS
private const val RESTLESS_ACTIVITY = 4.0

/** Adjusts the activities of a whole night, sorted by time, to its mattress. */
internal fun calibrate(minutes: List<MotionMinute>): List<MotionMinute> {
  val moved = minutes.filter { it.activity > 0 }
  // The phone was only moved by hand, and says nothing about sleep.
  if (moved.count { it.peakActivity < 100 } < MIN_MATTRESS_MINUTES) {
    return minutes.map { it.copy(activity = 0.0, peakActivity = 0.0) }
  }
  // A soft mattress transmits fewer movements, so that each counts more.
  val weight = (2.4 / sqrt(moved.sumOf { it.activity } / minutes.size)).coerceIn(0.84, 1.5)
  var movedAt = 0L
  return minutes.map {
    if (it.activity > 0) movedAt = it.t
    val rest = if (it.t - movedAt <= RESTLESS_MS) RESTLESS_ACTIVITY else 0.0
    it.copy(activity = if (it.activity > 0) minOf(100.0, weight * it.activity) else rest)
  }
}
