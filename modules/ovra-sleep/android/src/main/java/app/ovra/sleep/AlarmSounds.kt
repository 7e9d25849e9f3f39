package app.ovra.sleep

import android.content.Context
import android.media.AudioAttributes
import android.media.AudioManager
import android.media.MediaPlayer
import android.os.PowerManager

/** Repeats a sound at alarm volume, also in silent mode, until it is stopped. */
internal object AlarmSounds {
  private val playing = mutableMapOf<String, MediaPlayer>()

  private val asAlarm = AudioAttributes.Builder()
    .setUsage(AudioAttributes.USAGE_ALARM)
    .setContentType(AudioAttributes.CONTENT_TYPE_SONIFICATION)
    .build()

  @Synchronized
  fun play(context: Context, sound: String, playbackId: String, volume: Float): Boolean {
    stop(playbackId)
    val resource = context.resources.getIdentifier("ovra_alarm_$sound", "raw", context.packageName)
    if (resource == 0) return false
    val audio = context.getSystemService(Context.AUDIO_SERVICE) as AudioManager
    val session = audio.generateAudioSessionId()
    val player = MediaPlayer.create(context, resource, asAlarm, session) ?: return false
    playing[playbackId] = player
    player.isLooping = true
    player.setVolume(volume, volume)
    player.setWakeMode(context, PowerManager.PARTIAL_WAKE_LOCK)
    player.setOnErrorListener { _, _, _ ->
      stop(playbackId)
      true
    }
    player.start()
    return true
  }

  /** False also after a failure of the player. */
  @Synchronized
  fun isPlaying(playbackId: String) = playbackId in playing

  @Synchronized
  fun setVolume(playbackId: String, volume: Float) {
    playing[playbackId]?.setVolume(volume, volume)
  }

  @Synchronized
  fun stop(playbackId: String) {
    playing.remove(playbackId)?.release()
  }
}
