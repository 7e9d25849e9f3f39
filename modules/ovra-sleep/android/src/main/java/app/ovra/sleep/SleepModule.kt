package app.ovra.sleep

import android.Manifest
import android.app.AlarmManager
import android.content.Context
import android.content.Intent
import android.content.pm.PackageManager
import android.hardware.Sensor
import android.hardware.SensorManager
import android.media.AudioManager
import android.net.Uri
import android.os.Build
import android.os.PowerManager
import android.provider.Settings
import com.facebook.react.bridge.ReactContext
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class SleepModule : Module() {
  private val context: Context
    get() = appContext.reactContext?.applicationContext ?: throw Exceptions.ReactContextLost()
  private val sessions by lazy { MotionSessions(Nights(context), sensor) }
  private val alarms by lazy { alarmsOf(context) }
  private val rings by lazy { WakeAlarms.of(context) }
  private val script = WakefulScript()

  private inline fun <reified Manager> service(name: String) = context.getSystemService(name) as Manager

  override fun definition() = ModuleDefinition {
    Name("OvraSleep")

    Events("onRecordingEnded")

    AsyncFunction("availableAsync") { sensor.isAvailable }

    AsyncFunction("samplingGenerationAsync") { sessions.generation }

    AsyncFunction("startGuardedAsync") { ownerId: String, startedAt: Double, generation: Int ->
      sessions.start(Night(ownerId, startedAt.toLong()), generation)
    }

    AsyncFunction("startAsync") { ownerId: String, startedAt: Double ->
      sessions.start(Night(ownerId, startedAt.toLong()))
    }

    AsyncFunction("resumeAsync") { ownerId: String, startedAt: Double ->
      sessions.resume(Night(ownerId, startedAt.toLong()))
    }

    AsyncFunction("isCollectingAsync") { ownerId: String, startedAt: Double ->
      MotionRecord.isOf(Night(ownerId, startedAt.toLong()))
    }

    AsyncFunction("isSessionActiveAsync") { ownerId: String, startedAt: Double ->
      sessions.isActive(Night(ownerId, startedAt.toLong()))
    }

    AsyncFunction("readAsync") { ownerId: String, startedAt: Double ->
      read(Night(ownerId, startedAt.toLong()))
    }

    AsyncFunction("stopAsync") { ownerId: String, startedAt: Double ->
      val night = Night(ownerId, startedAt.toLong())
      sessions.stop(night)
      read(night)
    }

    AsyncFunction("clearAsync") { ownerId: String, startedAt: Double ->
      sessions.clear(Night(ownerId, startedAt.toLong()))
    }

    AsyncFunction("pauseAsync") { sessions.interrupt() }

    AsyncFunction("keepScriptAwakeFromAsync") { instant: Double? ->
      script.needFrom(instant?.toLong() ?: (System.currentTimeMillis() + LONGEST_NIGHT_MS))
      if (MotionRecord.isRunning || SoundRecorder.isRecording) reactContext?.let(script::keep)
    }

    AsyncFunction("forgetOwnerAsync") { ownerId: String ->
      sessions.forgetOwner(ownerId)
      alarms.forget(ownerId)
    }

    AsyncFunction("startRecordingAsync") { sampleRate: Int, bitRate: Int, maxFileBytes: Double ->
      val format = SoundFormat(sampleRate, bitRate, maxFileBytes.toLong())
      val file = SoundRecorder.start(context, format) { sendEvent("onRecordingEnded") }
      reactContext?.let(script::keep)
      Uri.fromFile(file).toString()
    }

    Function("takeLoudness") { SoundRecorder.takeLoudness() }

    AsyncFunction("stopRecordingAsync") {
      SoundRecorder.stop(context)
      letScriptRest()
    }

    AsyncFunction("getAlarmOwnerAsync") { alarms.rules.ownerId }

    AsyncFunction("setAlarmOwnerAsync") { ownerId: String? ->
      rings.stopAllBut(ownerId)
      alarms.rules.ownerId = ownerId
    }

    AsyncFunction("reconcileWakeAlarmsAsync") { ownerId: String, alarmIds: List<String> ->
      alarms.rules.enable(ownerId, alarmIds)
    }

    AsyncFunction("suppressAlarmOccurrenceAsync") { ownerId: String, alarmId: String, until: Double ->
      rings.silence(ownerId, alarmId, until.toLong())
    }

    AsyncFunction("dismissedAlarmsAsync") { ownerId: String ->
      alarms.dismissalsOf(ownerId).mapValues { it.value.toDouble() }
    }

    AsyncFunction("playWakeAlarmAsync") {
        sound: String,
        playbackId: String,
        volume: Float,
        ownerId: String,
        alarmId: String,
        title: String,
        body: String,
        fadeInSeconds: Double ->
      val now = System.currentTimeMillis()
      val alarm = Alarm(earlyId(alarmId), ownerId, alarmId, sound, channelOf(sound), title, body, now)
      rings.ring(alarm, playbackId, volume, fadeInMs = (fadeInSeconds * 1000).toLong())
    }

    AsyncFunction("stopWakeAlarmAsync") { ownerId: String, alarmId: String ->
      rings.answer(ownerId, alarmId, isDismissed = false)
    }

    AsyncFunction("playAlarmSoundAsync") { sound: String, playbackId: String, volume: Float ->
      AlarmSounds.play(context, sound, playbackId, volume)
    }

    AsyncFunction("setAlarmSoundVolumeAsync") { playbackId: String, volume: Float ->
      AlarmSounds.setVolume(playbackId, volume)
    }

    AsyncFunction("stopAlarmSoundAsync") { playbackId: String ->
      rings.stopPlayback(playbackId)
    }

    AsyncFunction("alarmVolumeAsync") {
      val volume = service<AudioManager>(Context.AUDIO_SERVICE).getStreamVolume(AudioManager.STREAM_ALARM)
      mapOf("volume" to volume)
    }

    AsyncFunction("batteryOptimizationStatusAsync") {
      val power = service<PowerManager>(Context.POWER_SERVICE)
      if (power.isIgnoringBatteryOptimizations(context.packageName)) "granted" else "ask"
    }

    AsyncFunction("openBatteryOptimizationSettingsAsync") {
      open(Intent(Settings.ACTION_IGNORE_BATTERY_OPTIMIZATION_SETTINGS))
    }

    AsyncFunction("exactAlarmStatusAsync") {
      // Before Android 12 every application may set exact alarms.
      val isAllowed = Build.VERSION.SDK_INT < Build.VERSION_CODES.S ||
        service<AlarmManager>(Context.ALARM_SERVICE).canScheduleExactAlarms()
      if (isAllowed) "granted" else "ask"
    }

    AsyncFunction("openExactAlarmSettingsAsync") {
      if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S) {
        val ownPackage = Uri.parse("package:${context.packageName}")
        open(Intent(Settings.ACTION_REQUEST_SCHEDULE_EXACT_ALARM, ownPackage))
      }
    }
  }

  private fun open(intent: Intent) {
    context.startActivity(intent.addFlags(Intent.FLAG_ACTIVITY_NEW_TASK))
  }

  private val reactContext get() = appContext.reactContext as? ReactContext

  private fun letScriptRest() {
    if (!MotionRecord.isRunning && !SoundRecorder.isRecording) reactContext?.let(script::letRest)
  }

  private val sensor = object : MotionSensor {
    private val service get() = Intent(context, MotionService::class.java)

    /** Since Android 10 a motion service needs the permission for physical activity. */
    override val isAvailable: Boolean
      get() {
        val permission = Manifest.permission.ACTIVITY_RECOGNITION
        val isAllowed = Build.VERSION.SDK_INT < Build.VERSION_CODES.Q ||
          context.checkSelfPermission(permission) == PackageManager.PERMISSION_GRANTED
        val sensors = service<SensorManager>(Context.SENSOR_SERVICE)
        return isAllowed && sensors.getDefaultSensor(Sensor.TYPE_ACCELEROMETER) != null
      }

    override fun begin(): Boolean {
      try {
        if (context.startService(service) == null) return false
      } catch (_: IllegalStateException) {
        // Only allowed while the application is in front.
        return false
      }
      reactContext?.let(script::keep)
      return true
    }

    override fun end() {
      context.stopService(service)
      letScriptRest()
    }
  }

  private fun read(night: Night) = sessions.read(night).map {
    mapOf(
      "t" to it.t.toDouble(),
      "activity" to it.activity,
      "samples" to it.samples,
      "peakActivity" to it.peakActivity
    )
  }
}
