package app.ovra.steps

/** The time in which the steps belong to one owner, in ms. `to` is null while it is running. */
internal data class Recording(
  val ownerId: String,
  val timeZone: String,
  val from: Long,
  val to: Long? = null
)

/** All recordings, newest last. They assign the phone's steps to the accounts. */
internal class Recordings(val all: List<Recording>) {
  val running get() = all.lastOrNull()?.takeIf { it.to == null }

  fun startedFor(ownerId: String, timeZone: String, now: Long) =
    Recordings(stopped(now).all + Recording(ownerId, timeZone, now))

  fun stopped(now: Long) = Recordings(all.map { if (it.to == null) it.copy(to = now) else it })

  fun without(ownerId: String) = Recordings(all.filter { it.ownerId != ownerId })

  fun since(instant: Long) = Recordings(all.filter { (it.to ?: instant) >= instant })

  /** The parts of this time in which the owner was recorded. */
  fun spansOf(ownerId: String, start: Long, end: Long): List<LongRange> =
    all.filter { it.ownerId == ownerId }
      .map { maxOf(it.from, start) until minOf(it.to ?: end, end) }
      .filter { !it.isEmpty() }
}
