package app.ovra.steps

import android.content.Context
import kotlin.test.assertEquals

private const val ZONE = "Asia/Jerusalem"
private const val HOUR = 3_600_000L

/** Counts for whoever carries the phone, and forgets everything when a recording begins. */
private class Carried {
  private val context = Context()
  private val walks = mutableListOf<Pair<Long, Int>>()
  /** Another one after each start of the application. */
  private val kept get() = KeptSteps(context)

  fun start(ownerId: String, hour: Int) {
    walks.clear()
    kept.recordings = kept.recordings.startedFor(ownerId, ZONE, hour * HOUR)
  }

  fun stop(hour: Int) {
    walks.clear()
    kept.recordings = kept.recordings.stopped(hour * HOUR)
  }

  fun walk(steps: Int, hour: Int) {
    walks += hour * HOUR to steps
  }

  fun stepsOf(ownerId: String, until: Int): Int {
    val spans = kept.recordings.spansOf(ownerId, 0, until * HOUR)
    return kept.stepsOf(ownerId, ZONE, "1970-01-01", spans) { span ->
      walks.filter { it.first in span }.sumOf { it.second }
    }
  }
}

fun main() {
  val phone = Carried()
  phone.start("dana", hour = 6)
  phone.walk(3000, hour = 7)
  assertEquals(3000, phone.stepsOf("dana", until = 8))
  phone.walk(400, hour = 9)
  assertEquals(3400, phone.stepsOf("dana", until = 10), "looked at twice")

  phone.stop(hour = 10)
  phone.walk(70, hour = 11)
  phone.start("dana", hour = 12)
  phone.walk(500, hour = 13)
  assertEquals(3900, phone.stepsOf("dana", until = 14), "recorded again")

  phone.start("omer", hour = 14)
  phone.walk(20, hour = 15)
  assertEquals(3900, phone.stepsOf("dana", until = 16), "the phone given away")
  assertEquals(20, phone.stepsOf("omer", until = 16))
}
