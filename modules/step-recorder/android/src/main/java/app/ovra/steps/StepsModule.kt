package app.ovra.steps

import android.Manifest
import android.content.Context
import android.content.pm.PackageManager
import android.os.Build
import com.google.android.gms.common.ConnectionResult
import com.google.android.gms.common.GoogleApiAvailability
import com.google.android.gms.fitness.FitnessLocal
import com.google.android.gms.fitness.LocalRecordingClient
import com.google.android.gms.fitness.data.LocalDataType
import com.google.android.gms.fitness.request.LocalDataReadRequest
import com.google.android.gms.tasks.Tasks
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.time.Instant
import java.time.LocalDate
import java.time.ZoneId
import java.util.concurrent.TimeUnit

private const val DAY_MS = 86_400_000L
/** For so long the phone keeps what it counted. */
private const val KEPT_MS = 10 * DAY_MS
private const val PATIENCE_SECONDS = 10L

/** Counts with the phone's own recorder, which needs no account and works with the screen off. */
class StepsModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()
  private val kept by lazy { KeptSteps(context) }
  private val recorder by lazy { FitnessLocal.getLocalRecordingClient(context) }

  // The recorder is another process, for which other modules should not wait.
  override fun definition() = ModuleDefinition {
    Name("OvraSteps")

    AsyncFunction("getStatusAsync") { ownerId: String ->
      statusFor(ownerId)
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("startAsync") { ownerId: String, timeZone: String ->
      start(ownerId, timeZone)
      statusFor(ownerId)
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("stopAsync") { ownerId: String? ->
      stop(ownerId)
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("forgetOwnerAsync") { ownerId: String ->
      forget(ownerId)
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("readDaysAsync") { ownerId: String, first: String, last: String, timeZone: String ->
      readDays(ownerId, LocalDate.parse(first), LocalDate.parse(last), ZoneId.of(timeZone))
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("readStepsWindowAsync") { ownerId: String, start: String, end: String, _: String ->
      countSteps(ownerId, Instant.parse(start).toEpochMilli(), Instant.parse(end).toEpochMilli())
    }.runOnQueue(appContext.backgroundCoroutineScope)
  }

  private fun hasRecorder(): Boolean {
    val oldest = LocalRecordingClient.LOCAL_RECORDING_CLIENT_MIN_VERSION_CODE
    val answer = GoogleApiAvailability.getInstance().isGooglePlayServicesAvailable(context, oldest)
    return answer == ConnectionResult.SUCCESS
  }

  private fun isAllowed() = Build.VERSION.SDK_INT < Build.VERSION_CODES.Q ||
    context.checkSelfPermission(Manifest.permission.ACTIVITY_RECOGNITION) ==
    PackageManager.PERMISSION_GRANTED

  /** From now on: what was counted before may be forgotten. */
  private fun subscribe(): Boolean =
    try {
      val subscribing = recorder.subscribe(LocalDataType.TYPE_STEP_COUNT_DELTA)
      Tasks.await(subscribing, PATIENCE_SECONDS, TimeUnit.SECONDS)
      true
    } catch (_: Exception) {
      false
    }

  private fun statusFor(ownerId: String): Map<String, Any?> {
    val running = kept.recordings.running
    val availability = when {
      !hasRecorder() -> "play-services-unavailable"
      !isAllowed() -> "permission-required"
      running == null -> "disabled"
      running.ownerId != ownerId -> "owner-mismatch"
      else -> "available"
    }
    return mapOf(
      "availability" to availability,
      "enabled" to (running != null),
      "subscriptionActive" to (availability == "available"),
      "ownerMatches" to (running?.ownerId == ownerId),
      "timeZone" to running?.timeZone,
      "lastSyncAt" to if (availability == "available") Instant.now().toString() else null
    )
  }

  @Synchronized
  private fun start(ownerId: String, timeZone: String) {
    if (!hasRecorder() || !isAllowed() || !subscribe()) return
    val now = System.currentTimeMillis()
    kept.recordings = kept.recordings.since(now - KEPT_MS).startedFor(ownerId, timeZone, now)
  }

  @Synchronized
  private fun stop(ownerId: String?) {
    val recordings = kept.recordings
    val running = recordings.running ?: return
    if (ownerId != null && ownerId != running.ownerId) return
    kept.recordings = recordings.stopped(System.currentTimeMillis())
    endSubscription()
  }

  @Synchronized
  private fun forget(ownerId: String) {
    val isRunning = kept.recordings.running?.ownerId == ownerId
    kept.recordings = kept.recordings.without(ownerId)
    kept.forget(before = "", ownerId)
    if (isRunning) endSubscription()
  }

  /** What it still counts belongs to nobody, so that nothing depends on this. */
  private fun endSubscription() {
    if (hasRecorder()) recorder.unsubscribe(LocalDataType.TYPE_STEP_COUNT_DELTA)
  }

  private fun readDays(
    ownerId: String,
    first: LocalDate,
    last: LocalDate,
    zone: ZoneId
  ): List<Map<String, Any>> {
    val now = System.currentTimeMillis()
    // Of the day on which its memory begins, the phone knows only a part.
    val oldest = Instant.ofEpochMilli(now - KEPT_MS).atZone(zone).toLocalDate().plusDays(1)
    kept.forget(before = oldest.toString())
    return generateSequence(maxOf(first, oldest)) { it.plusDays(1) }
      .takeWhile { it <= last }
      .mapNotNull { readDay(ownerId, it, zone, now) }
      .toList()
  }

  private fun readDay(ownerId: String, day: LocalDate, zone: ZoneId, now: Long): Map<String, Any>? {
    val start = day.atStartOfDay(zone).toInstant().toEpochMilli()
    val end = minOf(day.plusDays(1).atStartOfDay(zone).toInstant().toEpochMilli(), now)
    val spans = kept.recordings.spansOf(ownerId, start, end)
    if (spans.isEmpty()) return null
    val date = day.toString()
    return mapOf(
      "date" to date,
      "count" to kept.stepsOf(ownerId, zone.id, date, spans, ::countSteps),
      "startAt" to Instant.ofEpochMilli(start).toString(),
      "endAt" to Instant.ofEpochMilli(end).toString(),
      "observedAt" to Instant.ofEpochMilli(now).toString()
    )
  }

  /** Null when nothing was recorded for the owner at that time. */
  private fun countSteps(ownerId: String, start: Long, end: Long): Int? {
    val spans = kept.recordings.spansOf(ownerId, start, end)
    return if (spans.isEmpty()) null else spans.sumOf { countSteps(it) }
  }

  private fun countSteps(span: LongRange): Int {
    val seconds = ((span.last - span.first) / 1000 + 1).toInt()
    val request = LocalDataReadRequest.Builder()
      .aggregate(LocalDataType.TYPE_STEP_COUNT_DELTA)
      .bucketByTime(seconds, TimeUnit.SECONDS)
      .setTimeRange(span.first, span.last + 1, TimeUnit.MILLISECONDS)
      .build()
    val read = Tasks.await(recorder.readData(request), PATIENCE_SECONDS, TimeUnit.SECONDS)
    return read.buckets.flatMap { it.dataSets }.flatMap { it.dataPoints }.sumOf { point ->
      point.dataType.fields.sumOf { point.getValue(it).asInt() }
    }
  }
}
