package app.ovra.sleep

// The application names its notifications and their buttons so too.
private const val PREFIX = "ovra-sleep-alarm-"
private const val SNOOZE_PREFIX = "${PREFIX}snooze-"
private const val TEST_PREFIX = "${PREFIX}test-"
const val SNOOZE_ACTION = "ovra-sleep-snooze"
const val DISMISS_ACTION = "ovra-sleep-dismiss"

const val SNOOZE_MS = 600_000L
/** Nobody was there to hear it. */
const val LONGEST_RING_MS = 600_000L

fun isAlarm(id: String) = id.startsWith(PREFIX)

/** Neither put off nor tried out. */
fun isWeekly(id: String) =
  isAlarm(id) && !id.startsWith(SNOOZE_PREFIX) && !id.startsWith(TEST_PREFIX) && !id.startsWith(EARLY_PREFIX)

fun snoozeId(alarmId: String) = SNOOZE_PREFIX + alarmId

/** Of what the application rings with by itself. */
private const val EARLY_PREFIX = "${PREFIX}early-"
internal fun earlyId(alarmId: String) = EARLY_PREFIX + alarmId

/** Each sound has a channel of its own. */
internal fun channelOf(sound: String) = "${PREFIX}v3-$sound"
