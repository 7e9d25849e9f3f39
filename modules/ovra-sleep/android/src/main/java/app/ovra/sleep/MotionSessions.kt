package app.ovra.sleep

/** A sensor that works with the screen off and the application closed. */
internal interface MotionSensor {
  val isAvailable: Boolean

  /** Measures the active night. False if Android refuses it at this moment. */
  fun begin(): Boolean
  fun end()
}

/** Starts, interrupts and resumes measurements, one night at a time. */
internal class MotionSessions(private val nights: Nights, private val sensor: MotionSensor) {
  val generation get() = nights.generation

  /** Refuses a start that was requested before the last interruption. */
  fun start(night: Night, generation: Int = this.generation): Boolean {
    if (generation != this.generation || !sensor.isAvailable) return false
    nights.active = night
    return sensor.begin()
  }

  fun resume(night: Night) = isActive(night) && start(night)

  /** True also while it is interrupted. */
  fun isActive(night: Night) = nights.active == night

  fun read(night: Night) = nights.read(night)

  /** The night can be resumed later. */
  fun interrupt() {
    nights.generation += 1
    endSensor()
  }

  fun stop(night: Night) {
    if (!isActive(night)) return
    nights.active = null
    endSensor()
  }

  fun clear(night: Night) {
    stop(night)
    nights.delete(night)
  }

  fun forgetOwner(ownerId: String) {
    if (nights.active?.ownerId == ownerId) {
      nights.active = null
      interrupt()
    }
    nights.deleteOwner(ownerId)
  }

  private fun endSensor() {
    MotionRecord.end(nights)
    sensor.end()
  }
}
