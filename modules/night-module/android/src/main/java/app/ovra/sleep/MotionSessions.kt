package app.ovra.sleep

/** What feels the phone move, with the screen off and the application closed. */
internal interface MotionSensor {
  val isAvailable: Boolean

  /** Feels the active night; false when the phone doesn't allow it now. */
  fun begin(): Boolean
  fun end()
}

/** The phone feels one night at a time. */
internal class MotionSessions(private val nights: Nights, private val sensor: MotionSensor) {
  val generation get() = nights.generation

  /** A start that an interruption overtook begins nothing. */
  fun start(night: Night, generation: Int = this.generation): Boolean {
    if (generation != this.generation || !sensor.isAvailable) return false
    nights.active = night
    return sensor.begin()
  }

  fun resume(night: Night) = isActive(night) && start(night)

  /** Also while it is interrupted. */
  fun isActive(night: Night) = nights.active == night

  fun read(night: Night) = nights.read(night)

  /** Keeps the night for somebody who comes back. */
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
