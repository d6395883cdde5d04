package android.webkit;

import android.content.Context;
import android.view.View;
import java.util.concurrent.BlockingQueue;
import java.util.concurrent.LinkedBlockingQueue;

/** A browser outside plays its part. */
public class WebView extends View {
    public static WebView last;

    public final BlockingQueue<String> scripts = new LinkedBlockingQueue<>();
    public WebViewClient client;
    public Object phone;

    private final Context context;

    public WebView(Context context) {
        this.context = context;
        last = this;
    }

    public Context getContext() {
        return context;
    }

    public WebSettings getSettings() {
        return new WebSettings();
    }

    public void setWebViewClient(WebViewClient client) {
        this.client = client;
    }

    public void setWebChromeClient(WebChromeClient client) {}

    public void addJavascriptInterface(Object object, String name) {
        phone = object;
    }

    public void evaluateJavascript(String script, ValueCallback<String> result) {
        scripts.add(script);
    }

    public void loadUrl(String address) {}

    public boolean canGoBack() {
        return false;
    }

    public void goBack() {}

    public void destroy() {}
}
