package app.ovra.audioclips

import android.media.MediaCodec
import android.media.MediaFormat
import java.nio.ByteOrder

private const val PATIENCE_US = 10_000L
private const val LONGEST_SILENCE = 500

internal fun loudness(recording: String, fromMs: Long, toMs: Long): List<Double> =
  withSoundOf(recording) { sound ->
    sound.seekTo(fromMs)
    val meter = PeakMeter(fromMs, toMs)
    val decoder = MediaCodec.createDecoderByType(sound.format.getString(MediaFormat.KEY_MIME)!!)
    try {
      decoder.configure(sound.format, null, null, 0)
      decoder.start()
      decode(sound, decoder, toMs * 1000, meter)
      decoder.stop()
    } finally {
      decoder.release()
    }
    meter.readings()
  }

private fun decode(sound: SoundTrack, decoder: MediaCodec, endUs: Long, meter: PeakMeter) {
  val info = MediaCodec.BufferInfo()
  var isGiven = false
  var silence = 0
  while (true) {
    if (!isGiven) isGiven = give(sound, decoder, endUs)
    val output = decoder.dequeueOutputBuffer(info, PATIENCE_US)
    if (output < 0) {
      silence += 1
      check(silence < LONGEST_SILENCE) { "The phone does not decode this recording" }
      continue
    }
    silence = 0
    val heard = decoder.getOutputBuffer(output)
    if (heard != null && info.size > 0) {
      val samples = heard.order(ByteOrder.nativeOrder()).asShortBuffer()
      val format = decoder.outputFormat
      meter.add(
        samples,
        info.presentationTimeUs,
        format.getInteger(MediaFormat.KEY_SAMPLE_RATE),
        format.getInteger(MediaFormat.KEY_CHANNEL_COUNT)
      )
    }
    decoder.releaseOutputBuffer(output, false)
    if (info.flags and MediaCodec.BUFFER_FLAG_END_OF_STREAM != 0) return
  }
}

/** Passes the next sample to the decoder, if it accepts one. True after the last one. */
private fun give(sound: SoundTrack, decoder: MediaCodec, endUs: Long): Boolean {
  val input = decoder.dequeueInputBuffer(PATIENCE_US)
  if (input < 0) return false
  val room = decoder.getInputBuffer(input) ?: return false
  val timeUs = sound.reader.sampleTime
  val size = if (timeUs in 0 until endUs) sound.reader.readSampleData(room, 0) else -1
  if (size < 0) {
    decoder.queueInputBuffer(input, 0, 0, 0, MediaCodec.BUFFER_FLAG_END_OF_STREAM)
    return true
  }
  decoder.queueInputBuffer(input, 0, size, timeUs, 0)
  sound.reader.advance()
  return false
}
