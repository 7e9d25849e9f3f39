package app.ovra.sleep

/** Many phones deliver readings more often than requested. */
private const val SHORTEST_MS = 200L
internal const val LONGEST_NIGHT_MS = 16 * 3_600_000L

/** The running measurement. Synchronized, since sensor, service and application use their own threads. */
internal object MotionRecord {
  private var night: Night? = null
  private var meter = MotionMeter()
  private var lastT = 0L

  val isRunning @Synchronized get() = night != null

  @Synchronized
  fun isOf(night: Night) = this.night == night

  @Synchronized
  fun begin(nights: Nights, night: Night) {
    if (this.night == night) return
    end(nights)
    this.night = night
  }

  /** False once the night exceeds its maximum length, and the measurement should stop. */
  @Synchronized
  fun add(nights: Nights, reading: Reading): Boolean {
    val measured = night ?: return true
    if (reading.t > measured.startedAt + LONGEST_NIGHT_MS) return false
    if (reading.t - lastT in 0 until SHORTEST_MS) return true
    lastT = reading.t
    meter.add(reading)?.let { nights.add(measured, it) }
    return true
  }

  /** Stores the unfinished minute too. */
  @Synchronized
  fun end(nights: Nights) {
    night?.let { ended -> meter.end()?.let { nights.add(ended, it) } }
    night = null
    meter = MotionMeter()
  }
}
