package app.ovra.sleep

import android.content.Context

/**
 * Reads accelerometer readings from standard input, one a line, and prints the measured minutes. An
 * empty line is an interruption.
 */
fun main() {
  val nights = Nights(Context())
  val lines = generateSequence(::readLine).toList()
  val night = Night("dana", startedAt = lines.first().substringBefore(' ').toLong())
  for (line in lines) {
    if (line.isEmpty()) {
      MotionRecord.end(nights)
    } else {
      val (t, x, y, z) = line.split(' ')
      MotionRecord.begin(nights, night)
      MotionRecord.add(nights, Reading(t.toLong(), x.toDouble(), y.toDouble(), z.toDouble()))
    }
  }
  MotionRecord.end(nights)
  for ((t, activity, samples, peakActivity) in nights.read(night)) {
    println("$t $activity $samples $peakActivity")
  }
}
