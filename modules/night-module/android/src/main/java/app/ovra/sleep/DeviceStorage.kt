package app.ovra.sleep

import android.app.Application
import android.content.Context
import android.os.Build
import android.os.UserManager
import java.io.File

private const val RULES = "ovra-alarms"

internal fun isUnlocked(context: Context): Boolean =
  (context.getSystemService(Context.USER_SERVICE) as UserManager).isUserUnlocked

/** Alarms are kept where the phone can read them before somebody unlocks it after a restart. */
fun alarmsOf(context: Context): Alarms {
  val storage = context.createDeviceProtectedStorageContext()
  if (isUnlocked(context)) storage.moveSharedPreferencesFrom(context, RULES)
  // Two processes ask: without this mode, one of them never sees what the other changed.
  @Suppress("DEPRECATION")
  val rules = storage.getSharedPreferences(RULES, Context.MODE_MULTI_PROCESS)
  return Alarms(rules, File(storage.filesDir, RULES))
}

/** There nothing else of the application may start: before the phone is unlocked it would fail. */
fun isAlarmProcess(): Boolean {
  val name = if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) {
    Application.getProcessName()
  } else {
    File("/proc/self/cmdline").readText().trim('\u0000')
  }
  return name.endsWith(":alarm")
}
