package app.ovra.sleep

import android.app.Service
import android.content.Context
import android.content.Intent
import android.hardware.Sensor
import android.hardware.SensorEvent
import android.hardware.SensorEventListener
import android.hardware.SensorManager
import android.os.Handler
import android.os.HandlerThread
import android.os.IBinder
import android.os.PowerManager
import android.os.SystemClock

private const val CHANNEL_ID = "ovra-sleep-motion"
private const val NOTIFICATION_ID = 7108
private const val READING_US = 250_000

/** Reads the accelerometer with the screen off and the application closed. */
class MotionService : Service(), SensorEventListener {
  private val thread = HandlerThread("ovra-sleep-motion")
  private lateinit var nights: Nights
  private lateinit var awake: PowerManager.WakeLock

  override fun onBind(intent: Intent?): IBinder? = null

  override fun onCreate() {
    super.onCreate()
    nights = Nights(this)
    thread.start()
    val power = getSystemService(Context.POWER_SERVICE) as PowerManager
    awake = power.newWakeLock(PowerManager.PARTIAL_WAKE_LOCK, "ovra:sleep-motion")
    awake.setReferenceCounted(false)
  }

  /** `intent` is null when Android restarts the service after a shortage of memory. */
  override fun onStartCommand(intent: Intent?, flags: Int, startId: Int): Int {
    val night = nights.active
    if (night == null || !startInForeground() || !listen()) {
      stopSelf()
      return START_NOT_STICKY
    }
    MotionRecord.begin(nights, night)
    return START_STICKY
  }

  /** If refused, the night is interrupted until the application is opened again. */
  private fun startInForeground(): Boolean = runInForeground(
    NOTIFICATION_ID,
    CHANNEL_ID,
    R.string.ovra_sleep_measuring,
    R.string.ovra_sleep_measuring_body
  )

  private fun listen(): Boolean {
    val sensors = getSystemService(Context.SENSOR_SERVICE) as SensorManager
    val accelerometer = sensors.getDefaultSensor(Sensor.TYPE_ACCELEROMETER) ?: return false
    sensors.unregisterListener(this)
    awake.acquire(LONGEST_NIGHT_MS)
    return sensors.registerListener(this, accelerometer, READING_US, Handler(thread.looper))
  }

  override fun onSensorChanged(event: SensorEvent) {
    val age = (SystemClock.elapsedRealtimeNanos() - event.timestamp) / 1_000_000
    val t = System.currentTimeMillis() - age
    val (x, y, z) = event.values.map { it.toDouble() / SensorManager.GRAVITY_EARTH }
    if (!MotionRecord.add(nights, Reading(t, x, y, z))) stopSelf()
  }

  override fun onAccuracyChanged(sensor: Sensor?, accuracy: Int) = Unit

  override fun onDestroy() {
    (getSystemService(Context.SENSOR_SERVICE) as SensorManager).unregisterListener(this)
    MotionRecord.end(nights)
    thread.quitSafely()
    if (awake.isHeld) awake.release()
    super.onDestroy()
  }
}
