package app.ovra.speech

import android.speech.tts.TextToSpeech
import android.speech.tts.UtteranceProgressListener
import android.speech.tts.Voice
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.functions.Coroutine
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import kotlinx.coroutines.CompletableDeferred

/**
 * Connects to the phone's speech service whenever voices are read without a connection: it ends with the
 * screen, but the process may live on, as in a measured night.
 */
class SpeechModule : Module() {
  private var speaker: TextToSpeech? = null
  private var connection = CompletableDeferred<Int>()

  override fun definition() = ModuleDefinition {
    Name("OvraSpeech")

    Events("onSpeech")

    AsyncFunction("voicesAsync") Coroutine { ->
      // The first attempt finds out that the service has died, and the second connects again.
      checkNotNull(readVoices() ?: readVoices()) { "speech-unavailable" }.map(::describe)
    }

    AsyncFunction("speakAsync") { textId: String, text: String, voiceId: String, rate: Float, pitch: Float ->
      val connected = checkNotNull(speaker) { "speech-unavailable" }
      val chosen = connected.setVoice(connected.voices.first { it.name == voiceId })
      check(chosen == TextToSpeech.SUCCESS) { "The speech service refused the voice" }
      connected.setSpeechRate(rate)
      connected.setPitch(pitch)
      val answer = connected.speak(text, TextToSpeech.QUEUE_FLUSH, null, textId)
      check(answer == TextToSpeech.SUCCESS) { "The speech service refused the text" }
    }

    AsyncFunction("stopAsync") {
      speaker?.stop()
      Unit
    }

    OnActivityDestroys { disconnect() }
  }

  private suspend fun readVoices(): Set<Voice>? {
    val connected = speaker ?: connect()
    val isReady = connection.await() == TextToSpeech.SUCCESS
    val voices: Set<Voice>? = if (isReady) connected.voices else null
    if (voices == null) disconnect()
    return voices
  }

  private fun connect(): TextToSpeech {
    val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
    val status = CompletableDeferred<Int>()
    connection = status
    return TextToSpeech(context) { status.complete(it) }.also {
      it.setOnUtteranceProgressListener(progress)
      speaker = it
    }
  }

  private fun disconnect() {
    speaker?.shutdown()
    speaker = null
  }

  private fun describe(voice: Voice) = mapOf(
    "id" to voice.name,
    // Some services name a language by three letters.
    "language" to voice.locale.toLanguageTag().replace(Regex("^heb\\b"), "he"),
    "isLocal" to
      !(voice.isNetworkConnectionRequired || TextToSpeech.Engine.KEY_FEATURE_NOT_INSTALLED in voice.features),
    "isEnhanced" to (voice.quality > Voice.QUALITY_NORMAL)
  )

  private val progress = object : UtteranceProgressListener() {
    override fun onStart(textId: String) = tell(textId, "started")

    override fun onDone(textId: String) = tell(textId, "done")

    @Deprecated("Still called by Android")
    override fun onError(textId: String) = tell(textId, "failed")
  }

  private fun tell(textId: String, state: String) =
    sendEvent("onSpeech", mapOf("textId" to textId, "state" to state))
}
