package lumora

import android.app.Application
import android.os.Build
import android.webkit.WebView
import androidx.appcompat.app.AppCompatDelegate
import com.facebook.react.modules.i18nmanager.I18nUtil
import com.facebook.react.modules.network.OkHttpClientProvider

/** Replaces what Android and React Native do by default. Must run before React Native loads. */
fun setDefaults(app: Application) {
  // Expo sets it, too, but only after the navigation bar has got its colour: on a phone in light
  // mode, it would stay white below the dark app.
  AppCompatDelegate.setDefaultNightMode(AppCompatDelegate.MODE_NIGHT_YES)
  // The app mirrors its rows by its own language, so the phone's language must not mirror them
  // again.
  I18nUtil.instance.allowRTL(app, false)
  OkHttpClientProvider.setOkHttpClientFactory { createClient() }
  // React Native would ask the phone's browser for cookies, and so load it into the app. Whenever
  // that browser is updated, Android ends all apps that have loaded it, also in mid-game.
  if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) WebView.disableWebView()
}
