import android.app.Activity;
import android.content.Context;
import android.content.Intent;
import android.content.res.AssetManager;
import android.net.Uri;
import android.webkit.JavascriptInterface;
import android.webkit.WebResourceRequest;
import android.webkit.WebResourceResponse;
import android.webkit.WebView;
import com.sun.net.httpserver.HttpExchange;
import com.sun.net.httpserver.HttpServer;
import com.velunkora.app.MainActivity;
import com.velunkora.app.Reminder;
import java.io.IOException;
import java.lang.reflect.Method;
import java.lang.reflect.Proxy;
import java.net.InetSocketAddress;
import java.util.concurrent.Executors;
import java.util.concurrent.TimeUnit;
import java.util.zip.ZipFile;
import org.json.JSONArray;
import org.json.JSONObject;

/** Runs the application's own classes without a phone; a browser outside is its web view. */
public final class PhoneOnJvm {
    private static MainActivity app;

    /** @param args the application, and texts by key that it is opened with */
    public static void main(String[] args) throws Exception {
        FakeKeyStore.install();
        AssetManager.apk = new ZipFile(args[0]);
        Activity.launched = intent(new JSONObject(args[1]));
        app = new MainActivity();
        call("onCreate", android.os.Bundle.class, null);
        HttpServer server = HttpServer.create(new InetSocketAddress("127.0.0.1", 0), 0);
        server.setExecutor(Executors.newCachedThreadPool());
        server.createContext("/web/", exchange -> answer(exchange, PhoneOnJvm::file));
        server.createContext("/phone/", exchange -> answer(exchange, PhoneOnJvm::ask));
        server.createContext("/script", exchange -> answer(exchange, PhoneOnJvm::script));
        server.createContext("/intent", exchange -> answer(exchange, (path, body) -> {
            call("onNewIntent", Intent.class, intent(new JSONObject(body)));
            return new Answer("");
        }));
        server.createContext("/alarm", exchange -> answer(exchange, (path, body) -> {
            new Reminder().onReceive(app, null);
            return new Answer("");
        }));
        server.createContext("/done", exchange -> answer(exchange, (path, body) ->
            new Answer(new JSONArray(Context.done).toString())));
        server.start();
        System.out.println(server.getAddress().getPort());
    }

    private interface Handler {
        Answer answer(String path, String body) throws Exception;
    }

    private static final class Answer {
        final int status;
        final String type;
        final byte[] body;

        Answer(String text) throws IOException {
            this(200, "application/json", text.getBytes("UTF-8"));
        }

        Answer(int status, String type, byte[] body) {
            this.status = status;
            this.type = type;
            this.body = body;
        }
    }

    private static void answer(HttpExchange exchange, Handler handler) throws IOException {
        String path = exchange.getRequestURI().toString().replaceFirst("^/\\w+", "");
        Answer answer;
        try {
            answer = handler.answer(path, new String(exchange.getRequestBody().readAllBytes(), "UTF-8"));
        } catch (Throwable error) {
            error.printStackTrace();
            answer = new Answer(500, "text/plain", new byte[0]);
        }
        exchange.getResponseHeaders().set("Content-Type", answer.type);
        exchange.sendResponseHeaders(answer.status, answer.body.length == 0 ? -1 : answer.body.length);
        exchange.getResponseBody().write(answer.body);
        exchange.close();
    }

    private static Answer file(String path, String body) throws IOException {
        WebResourceRequest request = (WebResourceRequest) Proxy.newProxyInstance(
            PhoneOnJvm.class.getClassLoader(),
            new Class<?>[] {WebResourceRequest.class},
            (self, method, args) -> Uri.parse("https://localhost" + path));
        WebResourceResponse response = WebView.last.client.shouldInterceptRequest(WebView.last, request);
        return new Answer(response.status, response.type, response.body.readAllBytes());
    }

    /** As a web view does: only what is marked, with text, numbers and truth values. */
    private static Answer ask(String path, String body) throws Exception {
        JSONArray given = new JSONArray(body);
        for (Method method : WebView.last.phone.getClass().getMethods()) {
            boolean isMeant = method.getName().equals(path.substring(1)) && method.getParameterCount() == given.length();
            if (!isMeant || method.getAnnotation(JavascriptInterface.class) == null) continue;
            Object[] args = new Object[given.length()];
            for (int i = 0; i < args.length; i++) {
                boolean isNumber = method.getParameterTypes()[i] == float.class;
                args[i] = isNumber ? (Object) (float) given.getDouble(i) : given.getString(i);
            }
            Object result = method.invoke(WebView.last.phone, args);
            return new Answer(new JSONArray().put(result).toString());
        }
        throw new NoSuchMethodException(path);
    }

    /** Waits a while for the next script that the page is to run. */
    private static Answer script(String path, String body) throws Exception {
        String script = WebView.last.scripts.poll(10, TimeUnit.SECONDS);
        return new Answer(script == null ? "" : script);
    }

    private static Intent intent(JSONObject texts) throws Exception {
        Intent intent = texts.has("link") ? new Intent("", Uri.parse(texts.getString("link"))) : new Intent("");
        for (java.util.Iterator<?> keys = texts.keys(); keys.hasNext();) {
            String key = (String) keys.next();
            intent.putExtra(key, texts.getString(key));
        }
        return intent;
    }

    private static void call(String name, Class<?> type, Object given) throws Exception {
        Method method = MainActivity.class.getDeclaredMethod(name, type);
        method.setAccessible(true);
        method.invoke(app, given);
    }
}
