package app.ovra.sleep

/** What is felt now. The sensor, its service and the application come from threads of their own. */
internal object MotionRecord {
  private var night: Night? = null
  private var meter = MotionMeter()

  @Synchronized
  fun isOf(night: Night) = this.night == night

  @Synchronized
  fun begin(nights: Nights, night: Night) {
    if (this.night == night) return
    end(nights)
    this.night = night
  }

  @Synchronized
  fun feel(nights: Nights, reading: Reading) {
    val measured = night ?: return
    meter.add(reading)?.let { nights.add(measured, it) }
  }

  /** Also keeps the minute that has only begun. */
  @Synchronized
  fun end(nights: Nights) {
    night?.let { ended -> meter.end()?.let { nights.add(ended, it) } }
    night = null
    meter = MotionMeter()
  }
}
