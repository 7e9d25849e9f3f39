package app.ovra.audioclips

import java.nio.ShortBuffer
import kotlin.math.roundToInt
import kotlin.test.assertEquals

private const val RATE = 44_100
private const val PIECE = 1_024

/** One second of the second channel, by tenths. The first channel is silent. */
private val second = listOf(0, 32_767, 16_384, 0, 0, 3_277, 0, 0, 0, 328)

/** Adds a second of sound in pieces, as a decoder delivers them, starting at 5,000 ms. */
private fun loudness(fromMs: Long, toMs: Long): Map<Int, Int> {
  val meter = PeakMeter(fromMs, toMs)
  for (first in 0 until RATE step PIECE) {
    val samples = (first until minOf(first + PIECE, RATE)).flatMap {
      listOf(0, if (it % 4_410 in 1_000..3_000) -second[it * 10 / RATE] else 0)
    }
    val piece = ShortBuffer.wrap(samples.map(Int::toShort).toShortArray())
    meter.add(piece, 5_000_000 + first * 1_000_000L / RATE, RATE, channels = 2)
  }
  return meter.readings().chunked(2).associate { (t, db) -> t.toInt() to db.roundToInt() }
}

fun main() {
  val all = listOf(-90, 0, -6, -90, -90, -20, -90, -90, -90, -40)
  assertEquals(all.withIndex().associate { (tenth, db) -> 5000 + tenth * 100 to db }, loudness(4000, 9000))
  assertEquals(mapOf(5200 to -6, 5300 to -90), loudness(5110, 5400))
}
