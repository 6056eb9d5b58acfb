package lumora

import com.facebook.react.modules.network.OkHttpClientProvider
import java.io.IOException
import java.net.Inet4Address
import java.net.InetAddress
import java.net.SocketTimeoutException
import java.util.concurrent.TimeUnit
import okhttp3.Call
import okhttp3.Connection
import okhttp3.ConnectionPool
import okhttp3.Dns
import okhttp3.EventListener
import okhttp3.OkHttpClient
import okhttp3.Protocol
import okhttp3.RequestBody
import okio.BufferedSink

/**
 * React Native sets no time limits. The app cancels requests that take too long, but a cancelled
 * request tells OkHttp nothing about its connection: if that is dead, all later requests would be
 * sent over it, too. Only a request that reaches the limit for reading makes OkHttp open a new one,
 * so the limits must be shorter than those in `account/request.ts`. WebSockets have their own.
 */
fun createClient(): OkHttpClient =
    OkHttpClientProvider.createClientBuilder()
        .connectTimeout(5, TimeUnit.SECONDS)
        .readTimeout(10, TimeUnit.SECONDS)
        .writeTimeout(10, TimeUnit.SECONDS)
        .dns(IPv4First)
        .connectionPool(connections)
        .addInterceptor { chain ->
          val request = chain.request()
          val body = request.body?.let(::SentOnce)
          chain.proceed(request.newBuilder().method(request.method, body).build())
        }
        .addNetworkInterceptor { chain ->
          (chain.request().body as? SentOnce)?.mayArrive = chain.connection()!!.isOpen()
          chain.proceed(chain.request())
        }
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

private val connections = ConnectionPool()

/**
 * When no answer comes in time, all connections have probably died. OkHttp would try the idle ones
 * one after another, so they are closed.
 *
 * With HTTP/2, OkHttp asks the server for a sign of life, and goes on using the connection for
 * another second. The app learns of the timeout only after that second, so that its next try opens
 * a new connection.
 */
private object LateTimeouts : EventListener() {
  override fun responseFailed(call: Call, ioe: IOException) {
    if (ioe !is SocketTimeoutException) return
    connections.evictAll()
    Thread.sleep(1_100)
  }
}

/**
 * The body of a request that OkHttp must not send again when the connection breaks before the
 * answer: the service may have carried it out, and only the app knows which requests may be
 * repeated (`account/request.ts`).
 */
private class SentOnce(private val body: RequestBody) : RequestBody() {
  /** False if the server had already closed the connection: then, OkHttp may use another one. */
  var mayArrive = false

  override fun isOneShot() = mayArrive

  override fun contentType() = body.contentType()

  override fun contentLength() = body.contentLength()

  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)
}

/**
 * Whether the server has kept the connection open since the last request. OkHttp looks only after
 * ten idle seconds, but some servers close it after five. With HTTP/2, OkHttp always knows.
 */
private fun Connection.isOpen(): Boolean {
  if (protocol() == Protocol.HTTP_2) return true
  val socket = socket()
  return try {
    val limit = socket.soTimeout
    socket.soTimeout = 1
    try {
      // Nothing comes before the request is sent, unless the connection is at its end.
      socket.getInputStream().read()
      // The server might still carry out a request that reaches it now, or have said goodbye with
      // an error, which OkHttp would take for the answer.
      socket.close()
      false
    } finally {
      if (!socket.isClosed) socket.soTimeout = limit
    }
  } catch (_: SocketTimeoutException) {
    true
  } catch (_: IOException) {
    false
  }
}
