package app.ovra.screentime

import android.app.usage.UsageEvents.Event

internal enum class Happening { SHOWN, GONE, LIT, DARK, UNLOCKED, LOCKED }

/**
 * A screen also stops, after it was paused: so late that the next one of the same class is already
 * shown, which nothing here could tell from the one that went.
 */
internal fun happeningOf(eventType: Int): Happening? = when (eventType) {
  Event.ACTIVITY_RESUMED -> Happening.SHOWN
  Event.ACTIVITY_PAUSED -> Happening.GONE
  Event.SCREEN_INTERACTIVE, Event.DEVICE_STARTUP -> Happening.LIT
  Event.SCREEN_NON_INTERACTIVE, Event.DEVICE_SHUTDOWN -> Happening.DARK
  Event.KEYGUARD_SHOWN -> Happening.LOCKED
  Event.KEYGUARD_HIDDEN -> Happening.UNLOCKED
  else -> null
}

/** `screen` is the application's screen that was shown or went; the phone's own events have none. */
internal data class PhoneEvent(
  val what: Happening,
  val at: Long,
  val packageName: String = "",
  val screen: String = ""
)

/** One application in front of somebody, without a break. */
internal data class Use(val packageName: String, val from: Long, val to: Long)

/** Events come in the order in which they happened. What still goes on ends at `until`. */
internal fun usesOf(events: Iterable<PhoneEvent>, until: Long): List<Use> {
  val uses = mutableListOf<Use>()
  var front: PhoneEvent? = null
  var isLit = true
  var isLocked = false
  var since = 0L

  fun countTo(at: Long) {
    val shown = front
    if (shown != null && isLit && !isLocked && at > since) {
      uses += Use(shown.packageName, since, at)
    }
    since = at
  }

  for (event in events) {
    countTo(minOf(event.at, until))
    when (event.what) {
      Happening.SHOWN -> front = event
      // An application tells late that its screen went, when the next one is already there.
      Happening.GONE -> front = front?.takeUnless {
        it.packageName == event.packageName && it.screen == event.screen
      }
      Happening.LIT -> isLit = true
      Happening.DARK -> isLit = false
      Happening.UNLOCKED -> isLocked = false
      Happening.LOCKED -> isLocked = true
    }
  }
  countTo(until)
  return uses
}

internal const val HOUR_MS = 3_600_000L

/** Minutes for each application and hour, the hours counted from `start`. */
internal fun minutesByHour(uses: List<Use>, start: Long, end: Long): Map<Pair<Long, String>, Double> {
  val minutes = sortedMapOf<Pair<Long, String>, Double>(compareBy({ it.first }, { it.second }))
  for ((packageName, from, to) in uses) {
    var at = maxOf(from, start)
    while (at < minOf(to, end)) {
      val hour = start + (at - start) / HOUR_MS * HOUR_MS
      val next = minOf(hour + HOUR_MS, to, end)
      minutes.merge(hour to packageName, (next - at) / 60_000.0, Double::plus)
      at = next
    }
  }
  return minutes
}
