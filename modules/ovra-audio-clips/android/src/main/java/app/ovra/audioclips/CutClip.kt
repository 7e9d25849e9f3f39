package app.ovra.audioclips

import android.media.MediaCodec
import android.media.MediaFormat
import android.media.MediaMuxer
import java.nio.ByteBuffer

private const val LARGEST_PIECE = 65_536

/** Copies the encoded audio without decoding it, which is fast and lossless. */
internal fun cutClip(sound: SoundTrack, clip: String, startMs: Long, endMs: Long) {
  sound.seekTo(startMs)
  val writer = MediaMuxer(clip, MediaMuxer.OutputFormat.MUXER_OUTPUT_MPEG_4)
  try {
    val track = writer.addTrack(sound.format)
    writer.start()
    copy(sound, endMs * 1000) { piece, info -> writer.writeSampleData(track, piece, info) }
    writer.stop()
  } finally {
    writer.release()
  }
}

private fun copy(sound: SoundTrack, endUs: Long, write: (ByteBuffer, MediaCodec.BufferInfo) -> Unit) {
  val largest = MediaFormat.KEY_MAX_INPUT_SIZE
  val room = if (sound.format.containsKey(largest)) sound.format.getInteger(largest) else 0
  val piece = ByteBuffer.allocateDirect(maxOf(room, LARGEST_PIECE))
  val info = MediaCodec.BufferInfo()
  val firstUs = sound.reader.sampleTime
  while (true) {
    val timeUs = sound.reader.sampleTime
    // `timeUs` is -1 after the end of the recording.
    val size = if (timeUs in 0 until endUs) sound.reader.readSampleData(piece, 0) else -1
    if (size < 0) return
    info.set(0, size, timeUs - firstUs, MediaCodec.BUFFER_FLAG_KEY_FRAME)
    write(piece, info)
    sound.reader.advance()
  }
}
