package app.ovra.sleep

import android.os.Handler
import android.os.Looper
import com.facebook.react.bridge.Arguments
import com.facebook.react.bridge.ReactContext
import com.facebook.react.bridge.UiThreadUtil
import com.facebook.react.jstasks.HeadlessJsTaskConfig
import com.facebook.react.jstasks.HeadlessJsTaskContext

private const val TASK = "ovra-night"

/**
 * React Native stops timers when the screen is off, unless a headless task is running. The smart alarm
 * needs them to check for a good moment and to fade in. Since they cost battery, the task starts only
 * at the beginning of the alarm's window.
 */
internal class WakefulScript {
  private val handler = Handler(Looper.getMainLooper())
  private var task: Int? = null
  @Volatile private var neededFrom = 0L

  /** Starts the task, now or at the instant given to `needFrom`. */
  fun keep(context: ReactContext) {
    UiThreadUtil.runOnUiThread {
      handler.removeCallbacksAndMessages(null)
      val rest = neededFrom - System.currentTimeMillis()
      if (rest > 0) {
        end(context)
        // On time, since the motion service holds a wake lock.
        handler.postDelayed({ keep(context) }, rest)
      } else {
        begin(context)
      }
    }
  }

  /** In ms. */
  fun needFrom(instant: Long) {
    neededFrom = instant
  }

  fun letRest(context: ReactContext) {
    UiThreadUtil.runOnUiThread {
      handler.removeCallbacksAndMessages(null)
      neededFrom = 0
      end(context)
    }
  }

  private fun begin(context: ReactContext) {
    val tasks = HeadlessJsTaskContext.getInstance(context)
    if (task?.let(tasks::isTaskRunning) != true) {
      task = tasks.startTask(HeadlessJsTaskConfig(TASK, Arguments.createMap(), 0, true))
    }
  }

  private fun end(context: ReactContext) {
    val tasks = HeadlessJsTaskContext.getInstance(context)
    task?.let { if (tasks.isTaskRunning(it)) tasks.finishTask(it) }
    task = null
  }
}
