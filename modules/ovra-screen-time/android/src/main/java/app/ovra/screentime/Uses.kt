package app.ovra.screentime

import android.app.usage.UsageEvents.Event

internal enum class UsageEventType { SHOWN, HIDDEN, SCREEN_ON, SCREEN_OFF, UNLOCKED, LOCKED }

/**
 * Ignores ACTIVITY_STOPPED. It comes so late that the next activity of the same class may be open,
 * and the two cannot be told apart.
 */
internal fun usageEventTypeOf(eventType: Int): UsageEventType? = when (eventType) {
  Event.ACTIVITY_RESUMED -> UsageEventType.SHOWN
  Event.ACTIVITY_PAUSED -> UsageEventType.HIDDEN
  Event.SCREEN_INTERACTIVE, Event.DEVICE_STARTUP -> UsageEventType.SCREEN_ON
  Event.SCREEN_NON_INTERACTIVE, Event.DEVICE_SHUTDOWN -> UsageEventType.SCREEN_OFF
  Event.KEYGUARD_SHOWN -> UsageEventType.LOCKED
  Event.KEYGUARD_HIDDEN -> UsageEventType.UNLOCKED
  else -> null
}

/** `screen` is the class of the activity; it is empty for events of the phone itself. */
internal data class PhoneEvent(
  val type: UsageEventType,
  val at: Long,
  val packageName: String = "",
  val screen: String = ""
)

/** An uninterrupted use of one application. */
internal data class Use(val packageName: String, val from: Long, val to: Long)

/** Expects the events in order of time. The last use ends at `until`. */
internal fun usesOf(events: Iterable<PhoneEvent>, until: Long): List<Use> {
  val uses = mutableListOf<Use>()
  var front: PhoneEvent? = null
  var isScreenOn = true
  var isLocked = false
  var since = 0L

  fun countTo(at: Long) {
    val shown = front
    if (shown != null && isScreenOn && !isLocked && at > since) {
      uses += Use(shown.packageName, since, at)
    }
    since = at
  }

  for (event in events) {
    countTo(minOf(event.at, until))
    when (event.type) {
      UsageEventType.SHOWN -> front = event
      // May come after the next activity was shown, which then stays in front.
      UsageEventType.HIDDEN -> front = front?.takeUnless {
        it.packageName == event.packageName && it.screen == event.screen
      }
      UsageEventType.SCREEN_ON -> isScreenOn = true
      UsageEventType.SCREEN_OFF -> isScreenOn = false
      UsageEventType.UNLOCKED -> isLocked = false
      UsageEventType.LOCKED -> isLocked = true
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
