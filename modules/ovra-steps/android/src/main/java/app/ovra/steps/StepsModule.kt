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
import java.util.concurrent.TimeUnit

private const val TIMEOUT_SECONDS = 10L

class StepsModule : Module() {
  private val recorder by lazy {
    val context = appContext.reactContext?.applicationContext ?: throw Exceptions.ReactContextLost()
    StepRecorder(StepStorage(context), PlayServicesCounter(context))
  }

  // Calls to Play Services may block, so they run on a queue of their own.
  override fun definition() = ModuleDefinition {
    Name("OvraSteps")

    AsyncFunction("getStatusAsync") { ownerId: String ->
      recorder.statusFor(ownerId)
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("startAsync") { ownerId: String, timeZone: String ->
      recorder.start(ownerId, timeZone)
      recorder.statusFor(ownerId)
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("stopAsync") { ownerId: String? ->
      recorder.stop(ownerId)
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("forgetOwnerAsync") { ownerId: String ->
      recorder.forget(ownerId)
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("readDaysAsync") { ownerId: String, first: String, last: String, timeZone: String ->
      recorder.readDays(ownerId, first, last, timeZone)
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("readStepsWindowAsync") { ownerId: String, start: String, end: String, _: String ->
      recorder.readWindow(ownerId, start, end)
    }.runOnQueue(appContext.backgroundCoroutineScope)
  }
}

/** Reads the step counter of Google Play Services, which needs no Google account. */
private class PlayServicesCounter(private val context: Context) : StepCounter {
  private val client by lazy { FitnessLocal.getLocalRecordingClient(context) }

  override val isInstalled: Boolean
    get() {
      val oldest = LocalRecordingClient.LOCAL_RECORDING_CLIENT_MIN_VERSION_CODE
      val answer = GoogleApiAvailability.getInstance().isGooglePlayServicesAvailable(context, oldest)
      return answer == ConnectionResult.SUCCESS
    }

  override val isAllowed: Boolean
    get() = Build.VERSION.SDK_INT < Build.VERSION_CODES.Q ||
      context.checkSelfPermission(Manifest.permission.ACTIVITY_RECOGNITION) ==
      PackageManager.PERMISSION_GRANTED

  override fun subscribe(): Boolean =
    try {
      val subscribing = client.subscribe(LocalDataType.TYPE_STEP_COUNT_DELTA)
      Tasks.await(subscribing, TIMEOUT_SECONDS, TimeUnit.SECONDS)
      true
    } catch (_: Exception) {
      false
    }

  override fun unsubscribe() {
    client.unsubscribe(LocalDataType.TYPE_STEP_COUNT_DELTA)
  }

  override fun count(span: LongRange): Int {
    val seconds = ((span.last - span.first) / 1000 + 1).toInt()
    val request = LocalDataReadRequest.Builder()
      .aggregate(LocalDataType.TYPE_STEP_COUNT_DELTA)
      .bucketByTime(seconds, TimeUnit.SECONDS)
      .setTimeRange(span.first, span.last + 1, TimeUnit.MILLISECONDS)
      .build()
    val read = Tasks.await(client.readData(request), TIMEOUT_SECONDS, TimeUnit.SECONDS)
    return read.buckets.flatMap { it.dataSets }.flatMap { it.dataPoints }.sumOf { point ->
      point.dataType.fields.sumOf { point.getValue(it).asInt() }
    }
  }
}
