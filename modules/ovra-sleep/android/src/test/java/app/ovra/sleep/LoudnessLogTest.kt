package app.ovra.sleep

import kotlin.math.roundToInt
import kotlin.test.assertEquals

fun main() {
  val log = LoudnessLog()
  val peaks = listOf(0, 328, 32_767)
  for (reading in 1..4000) log.add(reading * 100L, peaks[reading % 3])
  val taken = generateSequence { log.take().takeIf { it.isNotEmpty() } }.toList()
  assertEquals(listOf(3000, 1000), taken.map { it.size / 2 }, "a long time is returned in parts")
  val readings = taken.flatten().chunked(2) { (t, db) -> t.toLong() to db.roundToInt() }
  assertEquals((1..4000).map { it * 100L }, readings.map { it.first })
  assertEquals(listOf(-40, 0, -90), readings.take(3).map { it.second })
}
