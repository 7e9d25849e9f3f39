package app.ovra.steps

import android.content.Context
import java.time.Instant
import kotlin.test.assertEquals

private const val ZONE = "Asia/Jerusalem"

/** A phone whose clock advances with each walk, from midnight on 10 March. */
private class Phone(private val forgetsWhenAsked: Boolean = false) : StepCounter {
  private val context = Context()
  private var hour = 0
  private var isCounting = false
  private val walks = mutableListOf<Pair<Long, Int>>()

  override var isInstalled = true
  override var isAllowed = true
  var isBusy = false
  var subscriptions = 0
    private set

  override fun subscribe(): Boolean {
    if (isBusy) return false
    if (forgetsWhenAsked || !isCounting) walks.clear()
    isCounting = true
    subscriptions += 1
    return true
  }

  override fun unsubscribe() {
    isCounting = false
    walks.clear()
  }

  fun stopCounting() {
    isCounting = false
  }

  override fun count(span: LongRange): Int {
    check(!isBusy) { "The phone does not answer" }
    return walks.filter { it.first in span }.sumOf { it.second }
  }

  private fun now() = Instant.parse("2026-03-10T00:00:00Z").toEpochMilli() + hour * 3_600_000L

  var recorder = StepRecorder(StepStorage(context), this, ::now)
    private set

  fun startApplication() {
    recorder = StepRecorder(StepStorage(context), this, ::now)
  }

  /** Walks an hour from now, and lets another hour pass. */
  fun walk(steps: Int) {
    hour += 1
    if (isCounting) walks += now() to steps
    hour += 1
  }

  fun stepsOf(ownerId: String): Int? =
    recorder.readDays(ownerId, "2026-03-01", "2026-03-10", ZONE).singleOrNull()?.get("count") as Int?

  fun isCountingFor(ownerId: String) = recorder.statusFor(ownerId)["subscriptionActive"]
}

private fun `each owner has the steps of their own recordings`(phone: Phone) {
  phone.recorder.start("dana", ZONE)
  phone.walk(3000)
  phone.recorder.stop("omer")
  phone.recorder.stop("dana")
  phone.walk(70)
  phone.recorder.start("dana", ZONE)
  phone.walk(500)
  phone.recorder.start("omer", ZONE)
  phone.walk(20)
  assertEquals(3500, phone.stepsOf("dana"))
  assertEquals(20, phone.stepsOf("omer"))
  assertEquals("owner-mismatch", phone.recorder.statusFor("dana")["availability"])

  phone.recorder.forget("dana")
  assertEquals(null, phone.stepsOf("dana"))
  assertEquals(true, phone.isCountingFor("omer"))
}

private fun `a restart of the application loses no steps`(phone: Phone) {
  phone.recorder.start("dana", ZONE)
  repeat(3) {
    phone.walk(1000)
    phone.startApplication()
    assertEquals(true, phone.isCountingFor("dana"))
  }
  phone.walk(10)
  assertEquals(3010, phone.stepsOf("dana"))
  assertEquals(1, phone.subscriptions)
}

private fun `a lost subscription is renewed`() {
  val phone = Phone()
  phone.recorder.start("dana", ZONE)
  phone.walk(3000)
  assertEquals(3000, phone.stepsOf("dana"))
  phone.unsubscribe()
  phone.walk(70)

  phone.startApplication()
  phone.isBusy = true
  assertEquals(false, phone.isCountingFor("dana"))
  phone.isBusy = false
  assertEquals(true, phone.isCountingFor("dana"))
  phone.walk(400)
  assertEquals(3400, phone.stepsOf("dana"))
  assertEquals(null, phone.recorder.readWindow("dana", "2026-03-10T01:00:00Z", "2026-03-10T12:00:00Z"))
}

private fun `steps before a day of rest are kept`() {
  val phone = Phone(forgetsWhenAsked = true)
  phone.recorder.start("dana", ZONE)
  phone.walk(5000)
  repeat(13) { phone.walk(0) }
  phone.startApplication()
  assertEquals(true, phone.isCountingFor("dana"))
  assertEquals(5000, phone.stepsOf("dana"))
}

private fun `subscribes again after a day without steps`() {
  val phone = Phone()
  phone.recorder.start("dana", ZONE)
  phone.stopCounting()
  repeat(6) { phone.walk(1000) }
  phone.startApplication()
  phone.isCountingFor("dana")
  assertEquals(1, phone.subscriptions)

  repeat(7) { phone.walk(1000) }
  phone.startApplication()
  assertEquals(true, phone.isCountingFor("dana"))
  phone.walk(300)
  assertEquals(300, phone.recorder.readDays("dana", "2026-03-11", "2026-03-11", ZONE).single()["count"])
}

private fun `a change of time zone keeps the steps of the day`() {
  val phone = Phone(forgetsWhenAsked = true)
  phone.recorder.start("dana", "Asia/Dubai")
  phone.walk(3000)
  phone.recorder.start("dana", ZONE)
  phone.walk(400)
  assertEquals(3400, phone.stepsOf("dana"))
}

private fun `an evening before a flight counts for its own day alone`() {
  val phone = Phone()
  phone.recorder.start("dana", ZONE)
  repeat(10) { phone.walk(0) }
  phone.walk(5000)
  assertEquals(5000, phone.stepsOf("dana"))
  // In Tokyo it was already the next morning.
  phone.walk(300)
  val days = phone.recorder.readDays("dana", "2026-03-10", "2026-03-11", "Asia/Tokyo")
  assertEquals(listOf(5000, 300), days.map { it["count"] })
}

private fun `steps before an update that is first opened abroad keep their day`() {
  val phone = Phone()
  phone.recorder.start("dana", ZONE)
  repeat(10) { phone.walk(0) }
  phone.walk(5000)
  val days = phone.recorder.readDays("dana", "2026-03-10", "2026-03-11", "Asia/Tokyo")
  assertEquals(5000, days.first()["count"])
}

fun main() {
  for (forgetsWhenAsked in listOf(true, false)) {
    `each owner has the steps of their own recordings`(Phone(forgetsWhenAsked))
    `a restart of the application loses no steps`(Phone(forgetsWhenAsked))
  }
  `a lost subscription is renewed`()
  `steps before a day of rest are kept`()
  `subscribes again after a day without steps`()
  `a change of time zone keeps the steps of the day`()
  `an evening before a flight counts for its own day alone`()
  `steps before an update that is first opened abroad keep their day`()
}
