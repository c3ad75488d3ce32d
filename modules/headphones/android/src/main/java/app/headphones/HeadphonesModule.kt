package app.headphones

import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import android.content.IntentFilter
import android.media.AudioManager
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Sends an event when headphones are disconnected, so that the app can pause instead of playing on the loudspeaker. */
class HeadphonesModule : Module() {
  private val receiver = object : BroadcastReceiver() {
    override fun onReceive(context: Context, intent: Intent) {
      sendEvent("removed")
    }
  }

  override fun definition() = ModuleDefinition {
    Name("Headphones")

    Events("removed")

    OnCreate {
      appContext.reactContext?.registerReceiver(receiver, IntentFilter(AudioManager.ACTION_AUDIO_BECOMING_NOISY))
    }

    OnDestroy {
      appContext.reactContext?.unregisterReceiver(receiver)
    }
  }
}
