import com.facebook.react.modules.network.OkHttpClientProvider;
import java.io.IOException;
import java.net.ProtocolException;
import java.net.Socket;
import java.net.SocketTimeoutException;
import java.util.Collections;
import java.util.Set;
import java.util.WeakHashMap;
import java.util.concurrent.TimeUnit;
import okhttp3.Call;
import okhttp3.Connection;
import okhttp3.Interceptor;
import okhttp3.MediaType;
import okhttp3.OkHttpClient;
import okhttp3.Protocol;
import okhttp3.Response;
import okhttp3.ResponseBody;
import okhttp3.internal.http2.ConnectionShutdownException;
import okhttp3.internal.http2.ErrorCode;
import okhttp3.internal.http2.StreamResetException;

/** What the app asks of Android's HTTP client beyond its own habits. */
final class HttpRules {
  private final Set<Call> unanswered = Collections.synchronizedSet(Collections.newSetFromMap(new WeakHashMap<>()));

  static void install() {
    OkHttpClientProvider.setOkHttpClientFactory(() -> new HttpRules().createClient());
  }

  /** Without a cache: it would keep records beyond the logout, and could take an earlier answer for the latest one. */
  private OkHttpClient createClient() {
    return OkHttpClientProvider.createClientBuilder()
        // Many networks drop an idle line without a word. With HTTP/2 all requests would go on waiting on the dead one, for a
        // quarter of an hour. This keeps it in use, and notices its end before the app gives up on an answer.
        .pingInterval(80, TimeUnit.SECONDS)
        .addInterceptor(HttpRules::readWhole)
        .addNetworkInterceptor(this::sendOnce)
        .build();
  }

  /**
   * Where a connection breaks before the answer, the client sends the request again without a word. The server may have
   * taken the first one, and would then keep a record twice. Only a read may be repeated.
   */
  private Response sendOnce(Interceptor.Chain chain) throws IOException {
    boolean isRead = chain.request().method().equals("GET");
    // What fails on a connection that had ended before reaches nobody, and goes out again on a new one.
    if (isRead || hasEnded(chain.connection())) return chain.proceed(chain.request());
    // Only this kind of failure ends the call for certain. Others may have the client try again without an end.
    if (!unanswered.add(chain.call())) throw new ProtocolException("The connection broke before the answer");
    try {
      Response response = chain.proceed(chain.request());
      // A redirection is an answer, too, and leads to another request.
      unanswered.remove(chain.call());
      return response;
    } catch (IOException failure) {
      if (wasNotTaken(failure)) unanswered.remove(chain.call());
      throw failure;
    }
  }

  /** With HTTP/2, a server that restarts or has too much to do says which requests it has not looked at. */
  private static boolean wasNotTaken(IOException failure) {
    if (failure instanceof ConnectionShutdownException) return true;
    return failure instanceof StreamResetException
        && ((StreamResetException) failure).errorCode == ErrorCode.REFUSED_STREAM;
  }

  /** The client itself looks only after ten idle seconds. Many servers hang up after five. */
  private static boolean hasEnded(Connection connection) throws IOException {
    if (connection.protocol() == Protocol.HTTP_2) return false;
    Socket socket = connection.socket();
    int timeout = socket.getSoTimeout();
    try {
      socket.setSoTimeout(1);
      socket.getInputStream().read();
    } catch (SocketTimeoutException stillOpen) {
      socket.setSoTimeout(timeout);
      return false;
    } catch (IOException broken) {
      // It has ended as well.
    }
    socket.close();
    return true;
  }

  /** `fetch` takes what has come of an answer that breaks off for the whole: of a list, perhaps, nothing. */
  private static Response readWhole(Interceptor.Chain chain) throws IOException {
    Response response = chain.proceed(chain.request());
    ResponseBody body = response.body();
    MediaType type = body == null ? null : body.contentType();
    if (type == null || !type.subtype().contains("json")) return response;
    return response.newBuilder().body(ResponseBody.create(body.bytes(), type)).build();
  }
}
