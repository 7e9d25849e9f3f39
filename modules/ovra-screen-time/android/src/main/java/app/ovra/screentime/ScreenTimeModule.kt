package app.ovra.screentime

import android.app.AppOpsManager
import android.app.usage.UsageEvents
import android.app.usage.UsageStatsManager
import android.content.ActivityNotFoundException
import android.content.Context
import android.content.Intent
import android.content.pm.PackageManager
import android.net.Uri
import android.os.Process
import android.provider.Settings
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Reads earlier events as well, to know which application was open at the start of the window. */
private const val LEAD_MS = 6 * HOUR_MS

class ScreenTimeModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  override fun definition() = ModuleDefinition {
    Name("OvraScreenTime")

    AsyncFunction("getStatusAsync") {
      if (isAllowed()) "granted" else "ask"
    }

    AsyncFunction("openUsageAccessSettingsAsync") {
      openUsageAccess()
    }

    AsyncFunction("openAppDetailsAsync") {
      openAppDetails()
    }

    // Reading a month takes long, so it runs on a queue of its own.
    AsyncFunction("readDayAsync") { startMs: Double, endMs: Double ->
      readDay(startMs.toLong(), endMs.toLong())
    }.runOnQueue(appContext.backgroundCoroutineScope)
  }

  private fun isAllowed(): Boolean {
    val operations = context.getSystemService(Context.APP_OPS_SERVICE) as AppOpsManager
    @Suppress("DEPRECATION")
    val mode = operations.checkOpNoThrow(
      AppOpsManager.OPSTR_GET_USAGE_STATS,
      Process.myUid(),
      context.packageName
    )
    if (mode != AppOpsManager.MODE_DEFAULT) return mode == AppOpsManager.MODE_ALLOWED
    val permission = android.Manifest.permission.PACKAGE_USAGE_STATS
    return context.checkCallingOrSelfPermission(permission) == PackageManager.PERMISSION_GRANTED
  }

  private val ownPackage get() = Uri.parse("package:${context.packageName}")

  private fun open(intent: Intent): Boolean =
    try {
      context.startActivity(intent.addFlags(Intent.FLAG_ACTIVITY_NEW_TASK))
      true
    } catch (_: ActivityNotFoundException) {
      false
    }

  private fun openUsageAccess(): String {
    // Some phones open the page of this application, others only the list of all applications.
    val opened = open(Intent(Settings.ACTION_USAGE_ACCESS_SETTINGS, ownPackage)) ||
      open(Intent(Settings.ACTION_USAGE_ACCESS_SETTINGS))
    if (opened) return "usage-access"
    openAppDetails()
    return "app-details"
  }

  private fun openAppDetails() {
    val isOpen = open(Intent(Settings.ACTION_APPLICATION_DETAILS_SETTINGS, ownPackage))
    check(isOpen) { "This phone has no such page" }
  }

  private fun readDay(start: Long, end: Long): Map<String, Any> {
    check(isAllowed()) { "The usage of the phone may not be read" }
    val until = minOf(end, System.currentTimeMillis())
    val minutes = minutesByHour(usesOf(readEvents(start - LEAD_MS, until), until), start, until)
    // Android deletes events after some days. A past day without any event is unknown, not unused.
    val isKnown = minutes.isNotEmpty() || until < end || hasEvents(start, end)
    return mapOf(
      "totalMinutes" to minutes.values.sum(),
      "source" to if (isKnown) "events" else "none",
      "apps" to minutes.keys.map { it.second }.distinct().map {
        mapOf("packageName" to it, "appName" to nameOf(it))
      },
      "rows" to minutes.map { (place, amount) ->
        mapOf(
          "hourStartMs" to place.first.toDouble(),
          "packageName" to place.second,
          "minutes" to amount
        )
      }
    )
  }

  /** Null until the phone is unlocked for the first time after a restart. */
  private fun queryEvents(start: Long, end: Long): UsageEvents? {
    val manager = context.getSystemService(Context.USAGE_STATS_SERVICE) as UsageStatsManager
    return manager.queryEvents(start, end)
  }

  private fun hasEvents(start: Long, end: Long) = queryEvents(start, end)?.hasNextEvent() == true

  private fun readEvents(start: Long, end: Long): List<PhoneEvent> {
    val found = queryEvents(start, end) ?: return emptyList()
    val events = mutableListOf<PhoneEvent>()
    val event = UsageEvents.Event()
    while (found.getNextEvent(event)) {
      val type = usageEventTypeOf(event.eventType) ?: continue
      events += PhoneEvent(type, event.timeStamp, event.packageName.orEmpty(), event.className.orEmpty())
    }
    return events
  }

  private fun nameOf(packageName: String): String =
    try {
      val packages = context.packageManager
      packages.getApplicationLabel(packages.getApplicationInfo(packageName, 0)).toString()
    } catch (_: PackageManager.NameNotFoundException) {
      packageName
    }
}
