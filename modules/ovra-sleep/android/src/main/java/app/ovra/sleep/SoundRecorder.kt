package app.ovra.sleep

import android.content.Context
import android.content.Intent
import android.media.MediaRecorder
import android.os.Build
import android.os.Handler
import android.os.HandlerThread
import android.os.SystemClock
import java.io.File
import java.util.UUID

private const val READING_MS = 100L

internal data class SoundFormat(val sampleRate: Int, val bitRate: Int, val maxFileBytes: Long)

/** Records a night to an AAC stream, which stays playable if the recording is interrupted. */
internal object SoundRecorder {
  private var recorder: MediaRecorder? = null
  private var listening: HandlerThread? = null
  private var onEnd: () -> Unit = {}
  private var startedAt = 0L
  private var loudness = LoudnessLog()

  val isRecording @Synchronized get() = recorder != null

  /** `onEnd` is called when the recording ends by itself. */
  @Synchronized
  fun start(context: Context, format: SoundFormat, onEnd: () -> Unit): File {
    stop(context)
    val folder = File(context.cacheDir, "Audio")
    check(folder.isDirectory || folder.mkdirs()) { "There is no room for a recording" }
    val file = File(folder, "recording-${UUID.randomUUID()}.aac")
    val microphone = microphone(context)
    try {
      microphone.setAudioSource(MediaRecorder.AudioSource.MIC)
      microphone.setOutputFormat(MediaRecorder.OutputFormat.AAC_ADTS)
      microphone.setAudioEncoder(MediaRecorder.AudioEncoder.AAC)
      microphone.setAudioChannels(1)
      microphone.setAudioSamplingRate(format.sampleRate)
      microphone.setAudioEncodingBitRate(format.bitRate)
      microphone.setMaxFileSize(format.maxFileBytes)
      microphone.setOutputFile(file.path)
      microphone.setOnErrorListener { _, _, _ -> end(context) }
      microphone.setOnInfoListener { _, what, _ ->
        if (what == MediaRecorder.MEDIA_RECORDER_INFO_MAX_FILESIZE_REACHED) end(context)
      }
      // Only allowed while the application is in front.
      context.startService(Intent(context, SoundService::class.java))
      microphone.prepare()
      microphone.start()
    } catch (error: Exception) {
      microphone.release()
      context.stopService(Intent(context, SoundService::class.java))
      file.delete()
      throw error
    }
    recorder = microphone
    this.onEnd = onEnd
    startedAt = SystemClock.elapsedRealtime()
    loudness = LoudnessLog()
    listening = HandlerThread("ovra-sleep-sound").also {
      it.start()
      listen(Handler(it.looper), microphone)
    }
    return file
  }

  private fun microphone(context: Context) =
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S) {
      MediaRecorder(context)
    } else {
      @Suppress("DEPRECATION")
      MediaRecorder()
    }

  private fun listen(handler: Handler, microphone: MediaRecorder) {
    handler.postDelayed({ if (readLoudness(microphone)) listen(handler, microphone) }, READING_MS)
  }

  @Synchronized
  private fun readLoudness(microphone: MediaRecorder): Boolean {
    if (recorder != microphone) return false
    try {
      loudness.add(SystemClock.elapsedRealtime() - startedAt, microphone.maxAmplitude)
    } catch (_: RuntimeException) {
      // The recorder has failed, and its listener calls `end`. Uncaught, this would kill the process.
      return false
    }
    return true
  }

  /** Works after the end of the recording too, until the next one starts. */
  @Synchronized
  fun takeLoudness() = loudness.take()

  /** For an end that the application did not ask for. */
  @Synchronized
  fun end(context: Context) {
    if (!isRecording) return
    stop(context)
    onEnd()
  }

  @Synchronized
  fun stop(context: Context) {
    val microphone = recorder ?: return
    recorder = null
    listening?.quitSafely()
    try {
      microphone.stop()
    } catch (_: RuntimeException) {
      // Thrown when nothing was recorded yet, or the recorder has already stopped.
    }
    microphone.release()
    context.stopService(Intent(context, SoundService::class.java))
  }
}
