package app.ovra.sleep

import android.app.Notification
import android.app.NotificationChannel
import android.app.NotificationManager
import android.app.Service
import android.content.Context

/** Starts a foreground service with its notification. False if Android refuses it at this moment. */
internal fun Service.runInForeground(
  id: Int,
  channelId: String,
  title: Int,
  body: Int,
  vararg buttons: Notification.Action
): Boolean =
  try {
    val manager = getSystemService(Context.NOTIFICATION_SERVICE) as NotificationManager
    val channel = NotificationChannel(channelId, getString(title), NotificationManager.IMPORTANCE_LOW)
    channel.setShowBadge(false)
    manager.createNotificationChannel(channel)

    val notification = Notification.Builder(this, channelId)
      .setContentTitle(getString(title))
      .setContentText(getString(body))
      .setSmallIcon(notificationIcon(this))
      .setContentIntent(openApplication(this))
      .setActions(*buttons)
      .setOngoing(true)
      .build()
    startForeground(id, notification)
    true
  } catch (_: RuntimeException) {
    false
  }
