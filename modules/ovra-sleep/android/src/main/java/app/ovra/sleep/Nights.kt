package app.ovra.sleep

import android.content.Context
import java.io.File
import java.io.IOException
import java.net.URLEncoder

/** Identifies a night; `startedAt` is in ms. */
internal data class Night(val ownerId: String, val startedAt: Long)

private const val OWNER = "ownerId"
private const val STARTED_AT = "startedAt"
private const val GENERATION = "generation"

/** Stores the active night and the minutes of all nights, to survive the end of the process. */
internal class Nights(context: Context) {
  private val folder = File(context.filesDir, "ovra-sleep")
  private val kept = context.getSharedPreferences("ovra-sleep", Context.MODE_PRIVATE)

  /** Stays set while the measurement is interrupted. */
  var active: Night?
    get() = kept.getString(OWNER, null)?.let { Night(it, kept.getLong(STARTED_AT, 0)) }
    set(night) {
      val change = kept.edit()
      if (night == null) {
        change.remove(OWNER).remove(STARTED_AT)
      } else {
        change.putString(OWNER, night.ownerId).putLong(STARTED_AT, night.startedAt)
      }
      change.commit()
    }

  var generation: Int
    get() = kept.getInt(GENERATION, 0)
    set(value) {
      kept.edit().putInt(GENERATION, value).commit()
    }

  // Encoded, since the id comes from outside and must not lead to another folder.
  private fun folderOf(ownerId: String) = File(folder, "of-" + URLEncoder.encode(ownerId, "UTF-8"))

  private fun fileOf(night: Night) = File(folderOf(night.ownerId), "${night.startedAt}.txt")

  /** On a full disk the minute is lost: an error would end the process, and silence the night's alarm. */
  fun add(night: Night, minute: MotionMinute) {
    val file = fileOf(night)
    val (t, activity, samples, peakActivity) = minute
    try {
      file.parentFile?.mkdirs()
      // Begins with the line break, since the previous line may have been cut off.
      file.appendText("\n$t $activity $samples $peakActivity")
    } catch (_: IOException) {
    }
  }

  /** Skips a line that was cut off by a full disk or an empty battery. */
  fun read(night: Night): List<MotionMinute> {
    val file = fileOf(night)
    if (!file.exists()) return emptyList()
    val minutes = file.readLines().mapNotNull { line ->
      val parts = line.split(' ')
      val t = parts[0].toLongOrNull() ?: return@mapNotNull null
      val activity = parts.getOrNull(1)?.toDoubleOrNull() ?: return@mapNotNull null
      val samples = parts.getOrNull(2)?.toIntOrNull() ?: return@mapNotNull null
      val peakActivity = parts.getOrNull(3)?.toDoubleOrNull() ?: return@mapNotNull null
      MotionMinute(t, activity, samples, peakActivity)
    }
    // An interrupted minute has a line for each part.
    val whole = minutes.groupBy { it.t }.map { (t, parts) ->
      val activity = parts.sumOf { it.activity }.coerceAtMost(100.0)
      MotionMinute(t, activity, parts.sumOf { it.samples }, parts.maxOf { it.peakActivity })
    }
    return calibrate(whole.sortedBy { it.t })
  }

  fun delete(night: Night) {
    fileOf(night).delete()
  }

  fun deleteOwner(ownerId: String) {
    val files = folderOf(ownerId)
    check(!files.exists() || files.deleteRecursively()) { "The nights could not be deleted" }
  }
}
