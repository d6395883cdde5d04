import android.net.Uri;
import android.webkit.JavascriptInterface;
import android.webkit.PermissionRequest;
import android.webkit.RenderProcessGoneDetail;
import android.webkit.ServiceWorkerController;
import android.webkit.WebResourceRequest;
import android.webkit.WebResourceResponse;
import android.webkit.WebView;
import java.io.IOException;
import java.lang.reflect.Method;
import java.lang.reflect.Proxy;
import java.util.concurrent.TimeUnit;
import org.json.JSONArray;

/** What passes between the application and its page, which a browser outside shows. */
final class WebViewOutside {
    static Answer file(String path, String body) throws IOException {
        WebResourceRequest request = (WebResourceRequest) Proxy.newProxyInstance(
            WebViewOutside.class.getClassLoader(),
            new Class<?>[] {WebResourceRequest.class},
            (self, method, args) ->
                method.getName().equals("isForMainFrame") ? body.equals("page") : Uri.parse("https://localhost" + path));
        WebResourceResponse response = body.equals("worker")
            ? ServiceWorkerController.getInstance().client.shouldInterceptRequest(request)
            : WebView.last.client.shouldInterceptRequest(WebView.last, request);
        return new Answer(response.status, response.type, response.body.readAllBytes());
    }

    /** As a web view does: only what is marked, with text, numbers and truth values. */
    static Answer ask(String path, String body) throws Exception {
        JSONArray given = new JSONArray(body);
        for (Method method : WebView.last.phone.getClass().getMethods()) {
            Class<?>[] types = method.getParameterTypes();
            boolean isMeant = method.getName().equals(path.substring(1)) && method.getParameterCount() == given.length();
            if (!isMeant || method.getAnnotation(JavascriptInterface.class) == null) continue;
            Object[] args = new Object[given.length()];
            for (int i = 0; i < args.length; i++) {
                if (types[i] == float.class) args[i] = (float) given.getDouble(i);
                else args[i] = types[i] == boolean.class ? given.getBoolean(i) : (Object) given.getString(i);
            }
            Object result = method.invoke(WebView.last.phone, args);
            return new Answer(new JSONArray().put(result).toString());
        }
        throw new NoSuchMethodException(path);
    }

    /** What a web view tells of its page. Answers whether the application has taken care of it. */
    static Answer hearPage(String path, String body) throws Exception {
        WebView web = WebView.last;
        String about = new JSONArray(body).getString(0);
        switch (path) {
            case "/moved":
                web.client.doUpdateVisitedHistory(web, about, false);
                return new Answer("");
            case "/link":
                return new Answer("[" + web.client.shouldOverrideUrlLoading(web, about) + "]");
            case "/ended":
                RenderProcessGoneDetail detail = new RenderProcessGoneDetail(about.equals("crash"));
                if (web.client.onRenderProcessGone(web, detail)) return new Answer("");
                throw new IllegalStateException("Android ends the application too.");
            case "/camera":
                PermissionRequest request = new PermissionRequest();
                web.chrome.onPermissionRequest(request);
                return new Answer("[" + request.isGranted + "]");
            default:
                throw new NoSuchMethodException(path);
        }
    }

    /** Waits a while for the next script that the page is to run. */
    static Answer script(String path, String body) throws Exception {
        String script = WebView.scripts.poll(10, TimeUnit.SECONDS);
        return new Answer(script == null ? "" : script);
    }
}
