package app.ovra.audioclips

import android.content.Context
import android.media.MediaMetadataRetriever
import android.net.Uri
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.File
import java.util.UUID

private const val LONGEST_STRETCH_MS = 1_800_000.0

class AudioClipsModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  // On its own queue: these calls would block the other modules for too long.
  override fun definition() = ModuleDefinition {
    Name("OvraAudioClips")

    AsyncFunction("extractAsync") { address: String, startsMs: List<Double>, endsMs: List<Double> ->
      extract(pathOf(address), startsMs.zip(endsMs))
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("meterAsync") { address: String, fromMs: Double, toMs: Double ->
      require(toMs - fromMs <= LONGEST_STRETCH_MS) { "This stretch is too long" }
      loudness(pathOf(address), fromMs.toLong(), toMs.toLong())
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("durationAsync") { address: String ->
      durationMs(pathOf(address))
    }.runOnQueue(appContext.backgroundCoroutineScope)
  }

  private fun pathOf(address: String): String =
    requireNotNull(Uri.parse(address).path) { "This is no file" }

  private fun extract(recording: String, windows: List<Pair<Double, Double>>): List<String> {
    val folder = File(context.filesDir, "ovra-night-clips")
    check(folder.isDirectory || folder.mkdirs()) { "There is no room for clips" }
    val clips = mutableListOf<File>()
    try {
      withSoundOf(recording) { sound ->
        for ((startMs, endMs) in windows) {
          val clip = File(folder, "${UUID.randomUUID()}.m4a")
          clips += clip
          cutClip(sound, clip.path, startMs.toLong(), endMs.toLong())
        }
      }
    } catch (error: Exception) {
      clips.forEach { it.delete() }
      throw error
    }
    return clips.map { Uri.fromFile(it).toString() }
  }

  private fun durationMs(recording: String): Double {
    val reader = MediaMetadataRetriever()
    try {
      reader.setDataSource(recording)
      val text = reader.extractMetadata(MediaMetadataRetriever.METADATA_KEY_DURATION)
      return requireNotNull(text) { "The recording does not tell how long it is" }.toDouble()
    } finally {
      reader.release()
    }
  }
}
