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
 * The application's timers stand still behind a dark screen, unless a task of this kind runs. A night
 * needs them: they look for a good moment to wake somebody, and make the alarm louder. They run with
 * every picture of the screen, though, so that they are to rest until then.
 */
internal class WakefulScript {
  private val handler = Handler(Looper.getMainLooper())
  private var task: Int? = null
  @Volatile private var neededFrom = 0L

  /** Now, or from the instant on that was told. */
  fun keep(context: ReactContext) {
    UiThreadUtil.runOnUiThread {
      handler.removeCallbacksAndMessages(null)
      val rest = neededFrom - System.currentTimeMillis()
      if (rest > 0) {
        end(context)
        // The phone stays awake to feel the night, so that this comes in time.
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
