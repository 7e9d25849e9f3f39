package app.ovra.steps

import java.time.Instant
import java.time.LocalDate
import java.time.ZoneId

private const val DAY_MS = 86_400_000L
/** How long the phone keeps its counts. */
private const val RETENTION_MS = 10 * DAY_MS

/** The phone's own step counter. It counts with the screen off, as long as there is a subscription. */
internal interface StepCounter {
  val isInstalled: Boolean
  val isAllowed: Boolean

  /** Returns false on failure. May delete earlier counts. */
  fun subscribe(): Boolean
  fun unsubscribe()
  fun count(span: LongRange): Int
}

/** Records the steps of one owner at a time. */
internal class StepRecorder(
  private val storage: StepStorage,
  private val counter: StepCounter,
  private val now: () -> Long = System::currentTimeMillis
) {
  /** True once the subscription was checked or made in this process. */
  private var isSubscribed = false

  @Synchronized
  fun statusFor(ownerId: String): Map<String, Any?> {
    val running = storage.recordings.running
    val availability = when {
      !counter.isInstalled -> "play-services-unavailable"
      !counter.isAllowed -> "permission-required"
      running == null -> "disabled"
      running.ownerId != ownerId -> "owner-mismatch"
      else -> "available"
    }
    val isCounting = availability == "available" && ensureSubscription()
    return mapOf(
      "availability" to availability,
      "enabled" to (running != null),
      "subscriptionActive" to isCounting,
      "ownerMatches" to (running?.ownerId == ownerId),
      "timeZone" to running?.timeZone,
      "lastSyncAt" to if (isCounting) instant(now()) else null
    )
  }

  @Synchronized
  fun start(ownerId: String, timeZone: String) {
    if (!counter.isInstalled || !counter.isAllowed) return
    followTimeZone(ownerId, timeZone)
    saveCounts()
    // After a mere change of time zone, the subscription is still there.
    val isSubscribedAlready = storage.recordings.running?.ownerId == ownerId && ensureSubscription()
    isSubscribed = isSubscribedAlready || counter.subscribe()
    if (isSubscribed) record(ownerId, timeZone)
  }

  /** Null stops the recording of any owner. */
  @Synchronized
  fun stop(ownerId: String?) {
    val running = storage.recordings.running ?: return
    if (ownerId != null && ownerId != running.ownerId) return
    saveCounts()
    storage.recordings = storage.recordings.stopped(now())
    unsubscribe()
  }

  @Synchronized
  fun forget(ownerId: String) {
    val isRunning = storage.recordings.running?.ownerId == ownerId
    storage.recordings = storage.recordings.without(ownerId)
    storage.forget(before = "", ownerId)
    if (isRunning) unsubscribe()
  }

  /** Each step counts for the day of the time zone in which it was taken. */
  @Synchronized
  fun readDays(ownerId: String, first: String, last: String, timeZone: String): List<Map<String, Any>> {
    followTimeZone(ownerId, timeZone)
    val zone = ZoneId.of(timeZone)
    val oldest = oldestDay(zone)
    storage.forget(before = oldest.toString())
    val read = days(maxOf(LocalDate.parse(first), oldest), LocalDate.parse(last))
      .mapNotNull { readDay(ownerId, it, zone) }
      .toList()
    storage.lastRead = now()
    return read
  }

  /** Null when nothing was recorded for the owner between these instants, or the phone has lost counts. */
  @Synchronized
  fun readWindow(ownerId: String, start: String, end: String): Int? {
    if (storage.recordings.running?.let(::hasLostCounts) == true) return null
    val (from, to) = listOf(start, end).map { Instant.parse(it).toEpochMilli() }
    val parts = storage.recordings.of(ownerId).mapNotNull { it.between(from, to) }
    return if (parts.isEmpty()) null else parts.sumOf { counter.count(it.span) }
  }

  /** The phone may have changed its time zone at any time since the steps were last read. */
  private fun followTimeZone(ownerId: String, timeZone: String) {
    val running = storage.recordings.running ?: return
    if (running.ownerId != ownerId || running.timeZone == timeZone) return
    // An earlier version did not store when it read: its steps stay in their time zone.
    val from = if (storage.lastRead == 0L) now() else maxOf(running.from, storage.lastRead)
    storage.recordings = storage.recordings.startedFor(ownerId, timeZone, from)
  }

  private fun record(ownerId: String, timeZone: String) {
    val now = now()
    storage.recordings = storage.recordings.since(now - RETENTION_MS).startedFor(ownerId, timeZone, now)
  }

  /** May fail without harm: steps outside of a recording are ignored. */
  private fun unsubscribe() {
    isSubscribed = false
    if (counter.isInstalled) counter.unsubscribe()
  }

  /**
   * Keeps the present subscription, since a new one may delete earlier counts. Subscribes again only
   * if it was lost; the phone then starts at zero, and so does a new recording.
   */
  private fun ensureSubscription(): Boolean {
    if (isSubscribed) return true
    val running = storage.recordings.running ?: return false
    val isLost = attempt { hasLostCounts(running) || hasNoRecentSteps(running) } ?: return false
    if (isLost) saveCounts()
    isSubscribed = !isLost || counter.subscribe()
    if (isLost && isSubscribed) record(running.ownerId, running.timeZone)
    return isSubscribed
  }

  private fun hasLostCounts(running: Recording): Boolean {
    val today = dayOf(now(), ZoneId.of(running.timeZone))
    return partsOf(running.ownerId, today).any {
      counter.count(it.span) < storage.largest(today.toString(), it)
    }
  }

  /** May mean a lost subscription, which the phone does not report. A new one loses no steps then. */
  private fun hasNoRecentSteps(running: Recording): Boolean {
    val now = now()
    return running.from < now - DAY_MS && counter.count(now - DAY_MS until now) == 0
  }

  /** Saves the counts of the running recording, before the phone may delete them. */
  private fun saveCounts() {
    val (ownerId, timeZone, from) = storage.recordings.running ?: return
    val zone = ZoneId.of(timeZone)
    attempt {
      days(maxOf(dayOf(from, zone), oldestDay(zone)), dayOf(now(), zone)).forEach { readDay(ownerId, it, zone) }
    }
  }

  /** The first day with complete data: the phone has deleted a part of the one before. */
  private fun oldestDay(zone: ZoneId) = dayOf(now() - RETENTION_MS, zone).plusDays(1)

  private fun partsOf(ownerId: String, day: LocalDate) =
    storage.recordings.of(ownerId).mapNotNull { it.on(day, now()) }

  private fun readDay(ownerId: String, day: LocalDate, zone: ZoneId): Map<String, Any>? {
    val parts = partsOf(ownerId, day)
    if (parts.isEmpty()) return null
    val date = day.toString()
    return mapOf(
      "date" to date,
      "count" to storage.stepsOf(date, parts, counter::count),
      "startAt" to instant(startOf(day, zone)),
      "endAt" to instant(minOf(startOf(day.plusDays(1), zone), now())),
      "observedAt" to instant(now())
    )
  }
}

private fun instant(ms: Long) = Instant.ofEpochMilli(ms).toString()

private fun dayOf(ms: Long, zone: ZoneId) = Instant.ofEpochMilli(ms).atZone(zone).toLocalDate()

private fun days(first: LocalDate, last: LocalDate) =
  generateSequence(first) { it.plusDays(1) }.takeWhile { it <= last }

/** Null if the call fails. */
private fun <Answer> attempt(ask: () -> Answer): Answer? =
  try {
    ask()
  } catch (_: Exception) {
    null
  }
