package app.ovra.sleep

import android.content.Context
import java.io.File
import kotlin.test.assertEquals

private const val MINUTE = 60_000L
private const val BEDTIME = 600 * MINUTE
private val night = Night("dana", BEDTIME)

/** A sensor that detects a movement in each minute. */
private class Phone : MotionSensor {
  private val context = Context()
  private val nights = Nights(context)
  val sessions = MotionSessions(nights, this)
  private var now = BEDTIME
  private var isRunning = false

  override var isAvailable = true

  override fun begin(): Boolean {
    nights.active?.let { MotionRecord.begin(nights, it) }
    isRunning = true
    return true
  }

  override fun end() {
    isRunning = false
  }

  /** Delivers twenty readings a second, though four were requested. */
  fun sleepUntil(minute: Int) {
    while (now < BEDTIME + minute * MINUTE) {
      val shake = if (now % MINUTE < 5000) 0.1 * (now / 250 % 2) else 0.0
      if (isRunning && !MotionRecord.add(nights, Reading(now, 0.0, 0.0, 1 + shake))) isRunning = false
      now += 50
    }
  }

  /** The last write is cut off, and all others fail until `work` ends. */
  fun fillDisk(work: () -> Unit) {
    val folder = File(context.filesDir, "ovra-sleep")
    val full = File(context.filesDir, "full")
    folder.walk().filter { it.isFile }.forEach { it.writeText(it.readText().trimEnd().dropLast(25)) }
    folder.renameTo(full)
    folder.writeText("")
    work()
    folder.delete()
    full.renameTo(folder)
  }

  fun minutes(of: Night = night) = sessions.read(of).map { ((it.t - BEDTIME) / MINUTE).toInt() }
}

fun main() {
  val phone = Phone()
  val sessions = phone.sessions
  val generation = sessions.generation
  assertEquals(true, sessions.start(night, generation))
  phone.sleepUntil(60)
  sessions.interrupt()
  phone.sleepUntil(90)
  assertEquals(false, sessions.start(Night("omer", BEDTIME), generation), "overtaken")
  assertEquals(false, sessions.resume(Night("omer", BEDTIME)))
  assertEquals(true, sessions.resume(night))
  phone.sleepUntil(120)
  sessions.stop(night)
  assertEquals((0..59) + (90..119), phone.minutes())
  assertEquals(setOf(300), sessions.read(night).map { it.samples }.toSet())
  assertEquals(false, sessions.resume(night), "ended")

  val forgotten = Night("dana", BEDTIME + 120 * MINUTE)
  sessions.start(forgotten)
  phone.sleepUntil(24 * 60)
  assertEquals(119 + 16 * 60, phone.minutes(forgotten).last(), "never ended")

  val crowded = Night("dana", BEDTIME + 24 * 60 * MINUTE)
  sessions.start(crowded)
  phone.sleepUntil(25 * 60)
  phone.fillDisk { phone.sleepUntil(26 * 60) }
  phone.sleepUntil(27 * 60)
  sessions.stop(crowded)
  assertEquals((24 * 60..25 * 60 - 3) + (26 * 60 - 1..27 * 60 - 1), phone.minutes(crowded), "full disk")

  sessions.start(forgotten)
  sessions.forgetOwner("dana")
  assertEquals(emptyList(), phone.minutes())
  assertEquals(false, sessions.resume(forgotten))
}
