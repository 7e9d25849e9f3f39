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
/** No sleeper moves a mattress so much: somebody held the phone, or it rang. */
private const val IN_HAND_G = 0.4
/** What a good sensor feels of a body that lies still. */
private const val STILL_G = 0.006
/** After such a silence nobody knows how the phone lies. */
private const val LONGEST_SILENCE_MS = 5_000L
/** The pull of the earth is what lasts longer than about this. */
private const val SETTLING_MS = 1_000.0

/**
 * Sums up readings minute by minute. How often somebody moves tells sleep from waking; how much of
 * it arrives depends on the mattress. So each half minute with a movement counts alike.
 */
internal class MotionMeter {
  private var pull: Reading? = null
  /** Over about the last second. */
  private var unrest = 0.0
  /** The unrest while nobody moves, which differs from sensor to sensor. */
  private var still = 0.01
  private var minute = 0L
  private var samples = 0
  private var movedHalves = emptySet<Long>()
  private var peak = 0.0

  /** Gives the minute before, when this reading begins another one. */
  fun add(reading: Reading): MotionMinute? {
    val start = reading.t / MINUTE_MS * MINUTE_MS
    val ended = if (start != minute) end() else null
    minute = start
    val strength = strengthOf(reading)
    samples += 1
    peak = maxOf(peak, strength)
    if (standsOut(strength)) movedHalves += reading.t / HALF_MINUTE_MS
    return ended
  }

  /** Null when there were too few readings to tell. */
  fun end(): MotionMinute? {
    val activity = 50.0 * movedHalves.size
    val peakActivity = (peak / IN_HAND_G * 100).coerceAtMost(100.0)
    val ended = if (samples < FEWEST_SAMPLES) null else MotionMinute(minute, activity, samples, peakActivity)
    samples = 0
    movedHalves = emptySet()
    peak = 0.0
    return ended
  }

  /** Follows the quiet quarter of all readings, within minutes down and more slowly up. */
  private fun standsOut(strength: Double): Boolean {
    unrest += 0.2 * (strength - unrest)
    still = maxOf(STILL_G, still * if (unrest > still) 1.0002 else 0.9994)
    return unrest > 2 * still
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

/** The fewest minutes in which a mattress must have moved the phone. */
private const val FEWEST_MOVED = 3
/** So long after a movement sleep is not yet deep. */
private const val RESTLESS_MS = 10 * MINUTE_MS
private const val RESTLESS_ACTIVITY = 4.0

/** What a night's minutes tell when they are seen together; the earliest comes first. */
internal fun seenTogether(minutes: List<MotionMinute>): List<MotionMinute> {
  val moved = minutes.filter { it.activity > 0 }
  // A phone that only hands have moved lay on no mattress, and felt nobody sleep.
  if (moved.count { it.peakActivity < 100 } < FEWEST_MOVED) {
    return minutes.map { it.copy(activity = 0.0, peakActivity = 0.0) }
  }
  // A soft mattress passes on only great movements, each of which tells more.
  val weight = (2.4 / sqrt(moved.sumOf { it.activity } / minutes.size)).coerceIn(0.84, 1.5)
  var movedAt = 0L
  return minutes.map {
    if (it.activity > 0) movedAt = it.t
    val rest = if (it.t - movedAt <= RESTLESS_MS) RESTLESS_ACTIVITY else 0.0
    it.copy(activity = if (it.activity > 0) minOf(100.0, weight * it.activity) else rest)
  }
}
