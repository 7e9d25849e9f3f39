package app.ovra.audioclips

import java.nio.ShortBuffer
import kotlin.math.abs
import kotlin.math.log10

private const val READING_MS = 100L
private const val QUIETEST_DB = -90.0
private const val LOUDEST = 32_767.0

/** The loudest sample of each tenth of a second, like the live readings of a recording. */
internal class PeakMeter(fromMs: Long, private val toMs: Long) {
  private val firstMs = (fromMs + READING_MS - 1) / READING_MS * READING_MS
  private val peaks = IntArray(((toMs - firstMs + READING_MS - 1) / READING_MS).toInt().coerceAtLeast(0)) { -1 }

  fun add(samples: ShortBuffer, startUs: Long, sampleRate: Int, channels: Int) {
    val count = samples.remaining()
    for (index in 0 until count) {
      val t = startUs / 1000 + index / channels * 1000L / sampleRate
      if (t < firstMs || t >= toMs) continue
      val reading = ((t - firstMs) / READING_MS).toInt()
      peaks[reading] = maxOf(peaks[reading], abs(samples.get(index).toInt()))
    }
  }

  /** Pairs of time and dB in one flat list. Times without any sample are left out. */
  fun readings(): List<Double> = peaks.flatMapIndexed { index, peak ->
    if (peak < 0) return@flatMapIndexed emptyList()
    val db = if (peak == 0) QUIETEST_DB else 20 * log10(peak / LOUDEST)
    listOf((firstMs + index * READING_MS).toDouble(), db.coerceIn(QUIETEST_DB, 0.0))
  }
}
