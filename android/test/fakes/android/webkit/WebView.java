package android.webkit;

import android.content.Context;
import android.view.View;
import java.util.concurrent.BlockingQueue;
import java.util.concurrent.LinkedBlockingQueue;

/** A browser outside plays its part. */
public class WebView extends View {
    public static WebView last;
    /** What that browser is to run next. */
    public static final BlockingQueue<String> scripts = new LinkedBlockingQueue<>();

    public WebViewClient client;
    public WebChromeClient chrome;
    public Object phone;

    public WebView(Context context) {
        last = this;
    }

    /** Android tells a page only whether its window is seen. */
    public static void setShown(boolean isShown) {
        scripts.add("globalThis.showPage?.(" + isShown + ")");
    }

    public WebSettings getSettings() {
        return new WebSettings();
    }

    public void setWebViewClient(WebViewClient client) {
        this.client = client;
    }

    public void setWebChromeClient(WebChromeClient client) {
        chrome = client;
    }

    public void addJavascriptInterface(Object object, String name) {
        phone = object;
    }

    public void evaluateJavascript(String script, ValueCallback<String> result) {
        scripts.add(script);
    }

    public void loadUrl(String address) {
        scripts.add("location.assign('" + address + "')");
    }

    public boolean canGoBack() {
        return false;
    }

    public void goBack() {}

    public void destroy() {}
}
