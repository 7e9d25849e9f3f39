package app.ovra.steps

import java.time.LocalDate
import java.time.ZoneId

/** The time in which the steps belong to one owner, in ms. `to` is null while it is running. */
internal data class Recording(
  val ownerId: String,
  val timeZone: String,
  val from: Long,
  val to: Long? = null
) {
  /** The part of it between these instants; null if there is none. */
  fun between(start: Long, end: Long): Recording? {
    val span = maxOf(from, start) until minOf(to ?: end, end)
    return if (span.isEmpty()) null else copy(from = span.first, to = span.last + 1)
  }

  /** The part of it on this day of its own time zone. */
  fun on(day: LocalDate, now: Long): Recording? {
    val zone = ZoneId.of(timeZone)
    return between(startOf(day, zone), minOf(startOf(day.plusDays(1), zone), now))
  }

  val span get() = from until checkNotNull(to)
}

/** All recordings, newest last. They assign the phone's steps to the accounts. */
internal class Recordings(val all: List<Recording>) {
  val running get() = all.lastOrNull()?.takeIf { it.to == null }

  fun startedFor(ownerId: String, timeZone: String, from: Long) =
    Recordings(stopped(from).all + Recording(ownerId, timeZone, from))

  fun stopped(now: Long) = Recordings(all.map { if (it.to == null) it.copy(to = now) else it })

  fun without(ownerId: String) = Recordings(all.filter { it.ownerId != ownerId })

  fun since(instant: Long) = Recordings(all.filter { (it.to ?: instant) >= instant })

  fun of(ownerId: String) = all.filter { it.ownerId == ownerId }
}

internal fun startOf(day: LocalDate, zone: ZoneId) = day.atStartOfDay(zone).toInstant().toEpochMilli()
