package app.ovra.steps

import java.time.Instant
import java.time.LocalDate
import java.time.ZoneId

private const val DAY_MS = 86_400_000L
/** For so long the phone keeps what it counted. */
private const val KEPT_MS = 10 * DAY_MS

/** The phone's own counter, which works with the screen off for as long as it has a subscriber. */
internal interface StepCounter {
  val isInstalled: Boolean
  val isAllowed: Boolean

  /** False when the phone refuses. It may forget what it counted before. */
  fun subscribe(): Boolean
  fun unsubscribe()
  fun count(span: LongRange): Int
}

/** Records the steps of one owner at a time. */
internal class StepRecorder(
  private val kept: KeptSteps,
  private val counter: StepCounter,
  private val now: () -> Long = System::currentTimeMillis
) {
  /** Known since this start of the application. */
  private var isSubscribed = false

  @Synchronized
  fun statusFor(ownerId: String): Map<String, Any?> {
    val running = kept.recordings.running
    val availability = when {
      !counter.isInstalled -> "play-services-unavailable"
      !counter.isAllowed -> "permission-required"
      running == null -> "disabled"
      running.ownerId != ownerId -> "owner-mismatch"
      else -> "available"
    }
    val isCounting = availability == "available" && keepsSubscription()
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
    keepCounts(timeZone)
    // Whoever only comes into another time zone is being counted already.
    val goesOn = kept.recordings.running?.ownerId == ownerId && keepsSubscription()
    isSubscribed = goesOn || counter.subscribe()
    if (isSubscribed) record(ownerId, timeZone)
  }

  /** Null stops whoever's recording runs. */
  @Synchronized
  fun stop(ownerId: String?) {
    val running = kept.recordings.running ?: return
    if (ownerId != null && ownerId != running.ownerId) return
    keepCounts(running.timeZone)
    kept.recordings = kept.recordings.stopped(now())
    unsubscribe()
  }

  @Synchronized
  fun forget(ownerId: String) {
    val isRunning = kept.recordings.running?.ownerId == ownerId
    kept.recordings = kept.recordings.without(ownerId)
    kept.forget(before = "", ownerId)
    if (isRunning) unsubscribe()
  }

  @Synchronized
  fun readDays(ownerId: String, first: String, last: String, timeZone: String): List<Map<String, Any>> {
    val zone = ZoneId.of(timeZone)
    val oldest = oldestDay(zone)
    kept.forget(before = oldest.toString())
    return days(maxOf(LocalDate.parse(first), oldest), LocalDate.parse(last))
      .mapNotNull { readDay(ownerId, it, zone) }
      .toList()
  }

  /** Null when nothing was recorded for the owner between these instants. */
  @Synchronized
  fun readWindow(ownerId: String, start: String, end: String): Int? {
    val (from, to) = listOf(start, end).map { Instant.parse(it).toEpochMilli() }
    val spans = kept.recordings.spansOf(ownerId, from, to)
    return if (spans.isEmpty()) null else spans.sumOf(counter::count)
  }

  private fun record(ownerId: String, timeZone: String) {
    val now = now()
    kept.recordings = kept.recordings.since(now - KEPT_MS).startedFor(ownerId, timeZone, now)
  }

  /** What it still counts belongs to nobody, so that nothing depends on this. */
  private fun unsubscribe() {
    isSubscribed = false
    if (counter.isInstalled) counter.unsubscribe()
  }

  /**
   * A new subscription may forget what was counted until then, so the one that there is stays. Only
   * when it was lost, another begins: the phone starts at nought again, and so does a new recording.
   */
  private fun keepsSubscription(): Boolean {
    if (isSubscribed) return true
    val running = kept.recordings.running ?: return false
    val isLost = attempt { hasForgotten(running) || hasStoodStill(running) } ?: return false
    isSubscribed = !isLost || counter.subscribe()
    if (isLost && isSubscribed) record(running.ownerId, running.timeZone)
    return isSubscribed
  }

  private fun hasForgotten(running: Recording): Boolean {
    val (ownerId, timeZone) = running
    val today = dayOf(now(), ZoneId.of(timeZone))
    return spansOf(ownerId, today, ZoneId.of(timeZone)).any {
      counter.count(it) < kept.largest(ownerId, timeZone, today.toString(), it)
    }
  }

  /** Nobody is told when the phone ends a subscription. After a day without a step it has nothing to forget. */
  private fun hasStoodStill(running: Recording): Boolean {
    val now = now()
    return running.from < now - DAY_MS && counter.count(now - DAY_MS until now) == 0
  }

  /** Of the running recording, in the zone in which its days will be read, before the phone forgets. */
  private fun keepCounts(timeZone: String) {
    val (ownerId, _, from) = kept.recordings.running ?: return
    val zone = ZoneId.of(timeZone)
    attempt {
      days(maxOf(dayOf(from, zone), oldestDay(zone)), dayOf(now(), zone)).forEach { readDay(ownerId, it, zone) }
    }
  }

  /** Of the day on which its memory begins, the phone knows only a part. */
  private fun oldestDay(zone: ZoneId) = dayOf(now() - KEPT_MS, zone).plusDays(1)

  private fun spansOf(ownerId: String, day: LocalDate, zone: ZoneId) =
    kept.recordings.spansOf(ownerId, startOf(day, zone), minOf(startOf(day.plusDays(1), zone), now()))

  private fun readDay(ownerId: String, day: LocalDate, zone: ZoneId): Map<String, Any>? {
    val spans = spansOf(ownerId, day, zone)
    if (spans.isEmpty()) return null
    val date = day.toString()
    return mapOf(
      "date" to date,
      "count" to kept.stepsOf(ownerId, zone.id, date, spans, counter::count),
      "startAt" to instant(spans.first().first),
      "endAt" to instant(minOf(startOf(day.plusDays(1), zone), now())),
      "observedAt" to instant(now())
    )
  }
}

private fun instant(ms: Long) = Instant.ofEpochMilli(ms).toString()

private fun startOf(day: LocalDate, zone: ZoneId) = day.atStartOfDay(zone).toInstant().toEpochMilli()

private fun dayOf(ms: Long, zone: ZoneId) = Instant.ofEpochMilli(ms).atZone(zone).toLocalDate()

private fun days(first: LocalDate, last: LocalDate) =
  generateSequence(first) { it.plusDays(1) }.takeWhile { it <= last }

/** Null when the phone does not answer. */
private fun <Answer> attempt(ask: () -> Answer): Answer? =
  try {
    ask()
  } catch (_: Exception) {
    null
  }
