package app.ovra.sleep

import android.app.AlarmManager
import android.app.PendingIntent
import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import android.net.Uri
import android.os.Build
import android.os.PowerManager

private const val RING = "app.ovra.sleep.RING"
private const val SERVICE = "app.ovra.alarms.AlarmNotificationsService"
private const val HANDOVER_MS = 10_000L

/** An alarm passes through several broadcasts, between which the phone could go back to sleep. */
fun keepAwakeUntilSound(context: Context) {
  val power = context.getSystemService(Context.POWER_SERVICE) as PowerManager
  power.newWakeLock(PowerManager.PARTIAL_WAKE_LOCK, "ovra:alarm").acquire(HANDOVER_MS)
}

/**
 * Rings when the application cannot: before the first unlock after a restart, and when its process died
 * while ringing. Runs in a process of its own.
 */
class AlarmReceiver : BroadcastReceiver() {
  override fun onReceive(context: Context, intent: Intent) {
    val alarms = alarmsOf(context)
    val now = System.currentTimeMillis()
    if (intent.action == Intent.ACTION_LOCKED_BOOT_COMPLETED) {
      alarms.planned().filter { it.ringsAt > now - LONGEST_RING_MS }.forEach { set(context, it) }
      return
    }
    val id = intent.data?.schemeSpecificPart ?: return
    // The buttons also work after the alarm was deleted.
    if (intent.action != RING) hideAlarm(context, id)
    val alarm = alarms.find(id) ?: return
    if (intent.action == RING) {
      keepAwakeUntilSound(context)
      if (alarms.rules.letRing(alarm, now)) showAlarm(context, alarm)
      return
    }
    val isSnooze = intent.action == SNOOZE_ACTION
    if (isUnlocked(context)) {
      // This also informs the application, and plans the snooze.
      context.sendBroadcast(Intent(intent.action, intent.data).setClassName(context, SERVICE))
    } else {
      alarms.answer(alarm.ownerId, alarm.alarmId, !isSnooze, now)
      if (isSnooze) {
        val later = alarm.copy(id = snoozeId(alarm.alarmId), ringsAt = now + SNOOZE_MS)
        alarms.plan(later)
        set(context, later)
      }
    }
  }

  companion object {
    internal fun intent(context: Context, action: String, id: String): PendingIntent {
      val intent = Intent(action, Uri.parse("ovra-alarm:$id"), context, AlarmReceiver::class.java)
      return PendingIntent.getBroadcast(context, 0, intent, PendingIntent.FLAG_IMMUTABLE)
    }

    private fun manager(context: Context) =
      context.getSystemService(Context.ALARM_SERVICE) as AlarmManager

    internal fun set(context: Context, alarm: Alarm) {
      val manager = manager(context)
      val ring = intent(context, RING, alarm.id)
      if (Build.VERSION.SDK_INT < Build.VERSION_CODES.S || manager.canScheduleExactAlarms()) {
        manager.setAlarmClock(AlarmManager.AlarmClockInfo(alarm.ringsAt, openApplication(context)), ring)
      } else {
        manager.setAndAllowWhileIdle(AlarmManager.RTC_WAKEUP, alarm.ringsAt, ring)
      }
    }

    /** Cancels the scheduled ring, for example when the notification service has planned it. */
    fun release(context: Context, id: String) = manager(context).cancel(intent(context, RING, id))
  }
}
