package app.ovra.sleep

// The same as in src/platform/night-module/alarm-ids.ts.
private const val PREFIX = "ovra-sleep-alarm-"
private const val SNOOZE_PREFIX = "${PREFIX}snooze-"
private const val TEST_PREFIX = "${PREFIX}test-"
const val SNOOZE_ACTION = "ovra-sleep-snooze"
const val DISMISS_ACTION = "ovra-sleep-dismiss"

const val SNOOZE_MS = 600_000L
/** An unanswered alarm stops after this. */
const val LONGEST_RING_MS = 600_000L

fun isAlarm(id: String) = id.startsWith(PREFIX)

/** Not a snooze, a test or an early ring. */
fun isWeekly(id: String) =
  isAlarm(id) && !id.startsWith(SNOOZE_PREFIX) && !id.startsWith(TEST_PREFIX) && !id.startsWith(EARLY_PREFIX)

fun snoozeId(alarmId: String) = SNOOZE_PREFIX + alarmId

/** For rings that the application starts before the alarm is due. */
private const val EARLY_PREFIX = "${PREFIX}early-"
internal fun earlyId(alarmId: String) = EARLY_PREFIX + alarmId

/** Each sound has its own channel. */
internal fun channelOf(sound: String) = "${PREFIX}v3-$sound"
