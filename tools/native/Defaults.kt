package lumora

import android.app.Application
import androidx.appcompat.app.AppCompatDelegate
import com.facebook.react.modules.i18nmanager.I18nUtil
import com.facebook.react.modules.network.OkHttpClientProvider
import java.io.IOException
import java.net.Inet4Address
import java.net.InetAddress
import java.net.SocketTimeoutException
import java.util.concurrent.TimeUnit
import okhttp3.Call
import okhttp3.Dns
import okhttp3.EventListener
import okhttp3.OkHttpClient

/** Replaces what Android and React Native do by default. Must run before React Native loads. */
fun setDefaults(app: Application) {
  // Expo sets it, too, but only after the navigation bar has got its colour: on a phone in light
  // mode, it would stay white below the dark app.
  AppCompatDelegate.setDefaultNightMode(AppCompatDelegate.MODE_NIGHT_YES)
  // The app mirrors its rows by its own language, so the phone's language must not mirror them
  // again.
  I18nUtil.instance.allowRTL(app, false)
  OkHttpClientProvider.setOkHttpClientFactory { createClient() }
}

/**
 * React Native sets no time limits. The app cancels requests that take too long, but a cancelled
 * request tells OkHttp nothing about its connection: if that is dead, all later requests would be
 * sent over it, too. Only a request that reaches the limit for reading makes OkHttp open a new one,
 * so the limits must be shorter than those in `account/request.ts`. WebSockets have their own.
 */
private fun createClient(): OkHttpClient =
    OkHttpClientProvider.createClientBuilder()
        .connectTimeout(5, TimeUnit.SECONDS)
        .readTimeout(10, TimeUnit.SECONDS)
        .writeTimeout(10, TimeUnit.SECONDS)
        .dns(IPv4First)
        .eventListener(LateTimeouts)
        .build()

/**
 * OkHttp tries the addresses of a service one after another, in this order. In some homes, IPv6
 * leads nowhere.
 */
private object IPv4First : Dns {
  override fun lookup(hostname: String): List<InetAddress> =
      Dns.SYSTEM.lookup(hostname).sortedBy { it !is Inet4Address }
}

/**
 * When no answer comes in time, OkHttp asks the server for a sign of life, and goes on using the
 * connection for another second. The app learns of the timeout only after that second, so that its
 * next try opens a new connection.
 */
private object LateTimeouts : EventListener() {
  override fun responseFailed(call: Call, ioe: IOException) {
    if (ioe is SocketTimeoutException) Thread.sleep(1_100)
  }
}
