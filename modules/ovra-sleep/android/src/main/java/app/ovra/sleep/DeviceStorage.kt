package app.ovra.sleep

import android.app.Application
import android.content.Context
import android.os.Build
import android.os.UserManager
import java.io.File

private const val RULES = "ovra-alarms"

internal fun isUnlocked(context: Context): Boolean =
  (context.getSystemService(Context.USER_SERVICE) as UserManager).isUserUnlocked

/** Alarms are kept in device-protected storage, which is readable before the first unlock. */
fun alarmsOf(context: Context): Alarms {
  val storage = context.createDeviceProtectedStorageContext()
  if (isUnlocked(context)) storage.moveSharedPreferencesFrom(context, RULES)
  // Used by two processes: without this mode, one never sees the changes of the other.
  @Suppress("DEPRECATION")
  val rules = storage.getSharedPreferences(RULES, Context.MODE_MULTI_PROCESS)
  return Alarms(rules, File(storage.filesDir, RULES))
}

/** In the alarm process the application itself must not start: it would fail before the first unlock. */
fun isAlarmProcess(): Boolean {
  val name = if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) {
    Application.getProcessName()
  } else {
    File("/proc/self/cmdline").readText().trim('\u0000')
  }
  return name.endsWith(":alarm")
}
