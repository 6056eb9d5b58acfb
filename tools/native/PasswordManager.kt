package lumora

import android.os.Build
import android.view.autofill.AutofillManager
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.bridge.ReactContextBaseJavaModule
import com.facebook.react.bridge.ReactMethod
import com.facebook.react.bridge.UiThreadUtil

class PasswordManager(private val context: ReactApplicationContext) :
    ReactContextBaseJavaModule(context) {
  override fun getName() = "PasswordManager"

  /** Android knows password managers since version 8, and a phone may have none. */
  @ReactMethod
  fun offerToSave() {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.O) return
    UiThreadUtil.runOnUiThread {
      context.currentActivity?.getSystemService(AutofillManager::class.java)?.commit()
    }
  }
}
