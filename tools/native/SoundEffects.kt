package lumora

import android.media.AudioManager
import android.media.SoundPool
import android.net.Uri
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.bridge.ReactContextBaseJavaModule
import com.facebook.react.bridge.ReactMethod

/**
 * Plays short sounds at once, and beside the music of other apps. A media player would lower that
 * music, and take the buttons of headphones and speakers from it.
 */
class SoundEffects(context: ReactApplicationContext) : ReactContextBaseJavaModule(context) {
  private val phone = context.getSystemService(AudioManager::class.java)
  /** As many sounds at once as `audio/playback.ts` plays. */
  private val pool by lazy { SoundPool.Builder().setMaxStreams(4).build() }
  /** The pool's number for each file. */
  private val sounds = mutableMapOf<String, Int>()
  /** The pool's number for each voice that has played. */
  private val streams = mutableMapOf<Int, Int>()

  override fun getName() = "SoundEffects"

  @ReactMethod
  fun load(file: String) {
    sounds[file] = pool.load(Uri.parse(file).path, 1)
  }

  /** Plays nothing if the phone is silent or the file is still loading. */
  @ReactMethod
  fun play(voice: Int, file: String, volume: Float) {
    val sound = sounds[file] ?: return
    if (phone?.ringerMode != AudioManager.RINGER_MODE_NORMAL) return
    streams[voice] = pool.play(sound, volume, volume, 1, 0, 1f)
  }

  @ReactMethod
  fun stop(voice: Int) {
    streams.remove(voice)?.let(pool::stop)
  }

  /** Whether the phone rings or is used for a call, also in a chat app. */
  @ReactMethod(isBlockingSynchronousMethod = true)
  fun isCalling() = phone != null && phone.mode != AudioManager.MODE_NORMAL

  override fun invalidate() = pool.release()
}
