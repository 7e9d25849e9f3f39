package app.ovra.audioclips

import android.media.MediaExtractor
import android.media.MediaFormat

internal class SoundTrack(val reader: MediaExtractor, val format: MediaFormat) {
  fun seekTo(ms: Long) = reader.seekTo(ms * 1000, MediaExtractor.SEEK_TO_PREVIOUS_SYNC)
}

/**
 * Opens the audio track of a recording, and closes it after `use`. For a whole night this may take
 * seconds: the phone reads through the file to find its frames.
 */
internal fun <Result> withSoundOf(recording: String, use: (SoundTrack) -> Result): Result {
  val reader = MediaExtractor()
  try {
    reader.setDataSource(recording)
    val track = (0 until reader.trackCount).firstOrNull {
      reader.getTrackFormat(it).getString(MediaFormat.KEY_MIME)?.startsWith("audio/") == true
    }
    requireNotNull(track) { "The recording has no sound" }
    reader.selectTrack(track)
    return use(SoundTrack(reader, reader.getTrackFormat(track)))
  } finally {
    reader.release()
  }
}
