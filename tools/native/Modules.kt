package lumora

import com.facebook.react.ReactPackage
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.uimanager.ViewManager

/** What the app's script can ask of the phone beyond the installed libraries. */
class Modules : ReactPackage {
  override fun createNativeModules(reactContext: ReactApplicationContext) =
      listOf(PasswordManager(reactContext), SoundEffects(reactContext))

  override fun createViewManagers(reactContext: ReactApplicationContext) =
      emptyList<ViewManager<*, *>>()
}
