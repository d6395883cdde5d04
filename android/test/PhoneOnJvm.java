import android.app.Activity;
import android.app.AlarmManager;
import android.content.Context;
import android.content.Intent;
import android.content.res.AssetManager;
import android.net.Uri;
import android.os.Bundle;
import com.sun.net.httpserver.HttpServer;
import com.velunkora.app.MainActivity;
import java.io.File;
import java.lang.reflect.Method;
import java.net.InetSocketAddress;
import java.util.TimeZone;
import java.util.concurrent.Executors;
import java.util.zip.ZipFile;
import javax.xml.parsers.DocumentBuilderFactory;
import org.json.JSONArray;
import org.json.JSONObject;
import org.w3c.dom.Element;
import org.w3c.dom.NodeList;

/** Runs the application's own classes without a phone; a browser outside is its web view. */
public final class PhoneOnJvm {
    private static MainActivity app;
    private static NodeList receivers;

    /** @param args the application, texts by key that it is opened with, and its manifest */
    public static void main(String[] args) throws Exception {
        FakeKeyStore.install();
        AssetManager.apk = new ZipFile(args[0]);
        Activity.launched = intent(new JSONObject(args[1]));
        receivers = DocumentBuilderFactory.newInstance().newDocumentBuilder()
            .parse(new File(args[2])).getElementsByTagName("receiver");
        open(null);
        HttpServer server = HttpServer.create(new InetSocketAddress("127.0.0.1", 0), 0);
        server.setExecutor(Executors.newCachedThreadPool());
        server.createContext("/web/", exchange -> Answer.send(exchange, WebViewOutside::file));
        server.createContext("/phone/", exchange -> Answer.send(exchange, WebViewOutside::ask));
        server.createContext("/script", exchange -> Answer.send(exchange, WebViewOutside::script));
        server.createContext("/intent", exchange -> Answer.send(exchange, (path, body) -> {
            call("onNewIntent", Intent.class, intent(new JSONObject(body)));
            return new Answer("");
        }));
        server.createContext("/back", exchange -> Answer.send(exchange, (path, body) -> {
            app.onBackPressed();
            return new Answer("");
        }));
        server.createContext("/time/", exchange -> Answer.send(exchange, PhoneOnJvm::changeTime));
        server.createContext("/has", exchange -> Answer.send(exchange, (path, body) -> {
            Context.has.add(new JSONArray(body).getString(0));
            app.onConfigurationChanged(app.getResources().getConfiguration());
            return new Answer("");
        }));
        server.createContext("/lacks", exchange -> Answer.send(exchange, (path, body) -> {
            Context.has.remove(new JSONArray(body).getString(0));
            return new Answer("");
        }));
        server.createContext("/page/", exchange -> Answer.send(exchange, WebViewOutside::hearPage));
        server.createContext("/reopen", exchange -> Answer.send(exchange, PhoneOnJvm::reopen));
        server.createContext("/done", exchange -> Answer.send(exchange, (path, body) ->
            new Answer(new JSONArray(Context.done).toString())));
        server.start();
        System.out.println(server.getAddress().getPort());
    }

    private static Answer changeTime(String path, String body) throws Exception {
        String given = new JSONArray(body).getString(0);
        switch (path) {
            case "/passes":
                PhoneClock.passUntil(Long.parseLong(given));
                break;
            case "/restart":
                AlarmManager.waiting.clear();
                broadcast("android.intent.action.BOOT_COMPLETED");
                break;
            case "/clock":
                PhoneClock.set(Long.parseLong(given));
                broadcast("android.intent.action.TIME_SET");
                PhoneClock.passUntil(Long.parseLong(given));
                break;
            case "/zone":
                TimeZone.setDefault(TimeZone.getTimeZone(given));
                broadcast("android.intent.action.TIMEZONE_CHANGED");
                break;
            default:
                throw new NoSuchMethodException(path);
        }
        return new Answer("");
    }

    /** Only what the manifest asks for reaches an application that is closed. */
    private static void broadcast(String action) throws Exception {
        for (int i = 0; i < receivers.getLength(); i++) {
            Element receiver = (Element) receivers.item(i);
            NodeList actions = receiver.getElementsByTagName("action");
            for (int j = 0; j < actions.getLength(); j++) {
                if (!((Element) actions.item(j)).getAttribute("android:name").equals(action)) continue;
                PhoneClock.wake(Class.forName("com.velunkora.app" + receiver.getAttribute("android:name")));
            }
        }
    }

    /** Android ends the application while nobody looks at it, and opens it again when somebody does. */
    private static Answer reopen(String path, String body) throws Exception {
        Bundle state = new Bundle();
        call("onStop");
        call("onSaveInstanceState", Bundle.class, state);
        open(state);
        return new Answer("");
    }

    private static void open(Bundle state) throws Exception {
        app = new MainActivity();
        call("onCreate", Bundle.class, state);
        call("onStart");
    }

    private static Intent intent(JSONObject texts) throws Exception {
        Intent intent = texts.has("link") ? new Intent("", Uri.parse(texts.getString("link"))) : new Intent("");
        for (java.util.Iterator<?> keys = texts.keys(); keys.hasNext();) {
            String key = (String) keys.next();
            intent.putExtra(key, texts.getString(key));
        }
        return intent;
    }

    private static void call(String name) throws Exception {
        Method method = MainActivity.class.getDeclaredMethod(name);
        method.setAccessible(true);
        method.invoke(app);
    }

    private static void call(String name, Class<?> type, Object given) throws Exception {
        Method method = MainActivity.class.getDeclaredMethod(name, type);
        method.setAccessible(true);
        method.invoke(app, given);
    }
}
