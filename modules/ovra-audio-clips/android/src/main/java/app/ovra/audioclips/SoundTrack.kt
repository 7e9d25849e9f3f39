package app.ovra.audioclips

import android.media.MediaExtractor
import android.media.MediaFormat

internal class SoundTrack(val reader: MediaExtractor, val format: MediaFormat)

/** Opens the audio track of a recording at `fromMs`, and closes it after `use`. */
internal fun <Result> withSoundOf(
  recording: String,
  fromMs: Long,
  use: (SoundTrack) -> Result
): Result {
  val reader = MediaExtractor()
  try {
    reader.setDataSource(recording)
    val track = (0 until reader.trackCount).firstOrNull {
      reader.getTrackFormat(it).getString(MediaFormat.KEY_MIME)?.startsWith("audio/") == true
    }
    requireNotNull(track) { "The recording has no sound" }
    reader.selectTrack(track)
    reader.seekTo(fromMs * 1000, MediaExtractor.SEEK_TO_PREVIOUS_SYNC)
    return use(SoundTrack(reader, reader.getTrackFormat(track)))
  } finally {
    reader.release()
  }
}
