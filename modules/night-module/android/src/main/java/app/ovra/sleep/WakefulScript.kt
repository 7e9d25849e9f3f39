package app.ovra.sleep

import com.facebook.react.bridge.Arguments
import com.facebook.react.bridge.ReactContext
import com.facebook.react.bridge.UiThreadUtil
import com.facebook.react.jstasks.HeadlessJsTaskConfig
import com.facebook.react.jstasks.HeadlessJsTaskContext

private const val TASK = "ovra-night"

/**
 * The application's timers stand still behind a dark screen, unless a task of this kind runs. A night
 * needs them: they look for a good moment to wake somebody, and make the alarm louder.
 */
internal class WakefulScript {
  private var task: Int? = null

  fun keep(context: ReactContext) = UiThreadUtil.runOnUiThread {
    val tasks = HeadlessJsTaskContext.getInstance(context)
    if (task?.let(tasks::isTaskRunning) != true) {
      task = tasks.startTask(HeadlessJsTaskConfig(TASK, Arguments.createMap(), 0, true))
    }
  }

  fun letRest(context: ReactContext) = UiThreadUtil.runOnUiThread {
    val tasks = HeadlessJsTaskContext.getInstance(context)
    task?.let { if (tasks.isTaskRunning(it)) tasks.finishTask(it) }
    task = null
  }
}
