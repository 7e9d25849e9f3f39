package app.ovra.sleep

import android.app.Activity
import android.app.Notification
import android.app.NotificationManager
import android.app.PendingIntent
import android.content.Context
import android.graphics.Typeface
import android.graphics.drawable.GradientDrawable
import android.os.Build
import android.os.Bundle
import android.os.Handler
import android.os.Looper
import android.service.notification.StatusBarNotification
import android.util.TypedValue
import android.view.Gravity
import android.view.View
import android.view.ViewGroup.LayoutParams.MATCH_PARENT
import android.view.ViewGroup.LayoutParams.WRAP_CONTENT
import android.view.WindowManager
import android.widget.Button
import android.widget.LinearLayout
import android.widget.TextClock
import android.widget.TextView

private const val CHECK_MS = 500L

// The colors of the application's dark theme.
private const val BACKGROUND = 0xFF121925.toInt()
private const val TEXT = 0xFFEFF3FA.toInt()
private const val MUTED_TEXT = 0xFFB1BED2.toInt()
private const val ACTION = 0xFFA8C5FF.toInt()
private const val ON_ACTION = 0xFF142646.toInt()
private const val OTHER_ACTION = 0xFF293C60.toInt()
private const val ON_OTHER_ACTION = 0xFFDCE8FF.toInt()

/** Shows the ringing alarm and its buttons over the lock screen, until the notification is gone. */
class AlarmActivity : Activity() {
  private val handler = Handler(Looper.getMainLooper())
  private var shown: String? = null

  override fun onCreate(state: Bundle?) {
    super.onCreate(state)
    window.addFlags(WindowManager.LayoutParams.FLAG_KEEP_SCREEN_ON)
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.O_MR1) {
      setShowWhenLocked(true)
      setTurnScreenOn(true)
    } else {
      @Suppress("DEPRECATION")
      window.addFlags(
        WindowManager.LayoutParams.FLAG_SHOW_WHEN_LOCKED or WindowManager.LayoutParams.FLAG_TURN_SCREEN_ON
      )
    }
  }

  override fun onResume() {
    super.onResume()
    update()
  }

  override fun onPause() {
    handler.removeCallbacksAndMessages(null)
    super.onPause()
  }

  private val notifications
    get() = getSystemService(Context.NOTIFICATION_SERVICE) as NotificationManager

  private fun update() {
    handler.removeCallbacksAndMessages(null)
    val ringing = notifications.activeNotifications.lastOrNull {
      it.notification.category == Notification.CATEGORY_ALARM && it.notification.actions != null
    }
    if (ringing == null) return finish()
    if (ringing.tag != shown) setContentView(screenOf(ringing))
    shown = ringing.tag
    handler.postDelayed(::update, CHECK_MS)
  }

  private fun answer(ringing: StatusBarNotification, press: PendingIntent) {
    try {
      press.send()
    } catch (_: PendingIntent.CanceledException) {
      // The alarm was already answered.
    }
    // Stops the sound at once: the application may take seconds to start and handle the press.
    notifications.cancel(ringing.tag, ringing.id)
    update()
  }

  private fun screenOf(ringing: StatusBarNotification): View {
    val alarm = ringing.notification
    val screen = LinearLayout(this)
    screen.orientation = LinearLayout.VERTICAL
    screen.gravity = Gravity.CENTER
    screen.layoutDirection = View.LAYOUT_DIRECTION_RTL
    screen.fitsSystemWindows = true
    screen.setBackgroundColor(BACKGROUND)

    val clock = TextClock(this)
    clock.format12Hour = "HH:mm"
    clock.format24Hour = "HH:mm"
    // Does not scale with the text size, since it already fills the width.
    clock.setTextSize(TypedValue.COMPLEX_UNIT_DIP, 104f)
    clock.setTextColor(TEXT)
    screen.addView(clock, placed(WRAP_CONTENT, 0))
    screen.addView(line(alarm, Notification.EXTRA_TITLE, 28f, TEXT), placed(WRAP_CONTENT, 8))
    screen.addView(line(alarm, Notification.EXTRA_TEXT, 18f, MUTED_TEXT), placed(WRAP_CONTENT, 8))

    alarm.actions.forEachIndexed { index, action ->
      val isMain = index == alarm.actions.lastIndex
      val button = Button(this)
      button.text = action.title
      button.isAllCaps = false
      button.textSize = 22f
      button.typeface = Typeface.DEFAULT_BOLD
      button.setTextColor(if (isMain) ON_ACTION else ON_OTHER_ACTION)
      button.background = GradientDrawable().apply {
        setColor(if (isMain) ACTION else OTHER_ACTION)
        cornerRadius = pixels(24).toFloat()
      }
      button.minimumHeight = pixels(96)
      button.setOnClickListener { answer(ringing, action.actionIntent) }
      screen.addView(button, placed(MATCH_PARENT, if (index == 0) 56 else 16))
    }
    return screen
  }

  private fun line(alarm: Notification, text: String, size: Float, color: Int): View {
    val line = TextView(this)
    line.text = alarm.extras.getCharSequence(text)
    line.textSize = size
    line.setTextColor(color)
    line.gravity = Gravity.CENTER
    return line
  }

  private fun placed(width: Int, above: Int): LinearLayout.LayoutParams {
    val place = LinearLayout.LayoutParams(width, WRAP_CONTENT)
    place.setMargins(pixels(24), pixels(above), pixels(24), 0)
    return place
  }

  private fun pixels(size: Int) = (size * resources.displayMetrics.density).toInt()
}
