package app.ovra.steps

/** Steps counted from then on belong to this owner. It goes on while `to` is null; all in ms. */
internal data class Recording(
  val ownerId: String,
  val timeZone: String,
  val from: Long,
  val to: Long? = null
)

/** The phone counts for whoever carries it: these say whose steps they were. The newest comes last. */
internal class Recordings(val all: List<Recording>) {
  val running get() = all.lastOrNull()?.takeIf { it.to == null }

  fun startedFor(ownerId: String, timeZone: String, now: Long) =
    Recordings(stopped(now).all + Recording(ownerId, timeZone, now))

  fun stopped(now: Long) = Recordings(all.map { if (it.to == null) it.copy(to = now) else it })

  fun without(ownerId: String) = Recordings(all.filter { it.ownerId != ownerId })

  fun since(instant: Long) = Recordings(all.filter { (it.to ?: instant) >= instant })

  /** When the owner's steps were counted within that time. */
  fun spansOf(ownerId: String, start: Long, end: Long): List<LongRange> =
    all.filter { it.ownerId == ownerId }
      .map { maxOf(it.from, start) until minOf(it.to ?: end, end) }
      .filter { !it.isEmpty() }
}
