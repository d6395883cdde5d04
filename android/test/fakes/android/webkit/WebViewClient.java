package android.webkit;

public class WebViewClient {
    public WebResourceResponse shouldInterceptRequest(WebView web, WebResourceRequest request) {
        return null;
    }

    public boolean shouldOverrideUrlLoading(WebView web, String address) {
        return false;
    }

    public void doUpdateVisitedHistory(WebView web, String address, boolean isReload) {}

    public boolean onRenderProcessGone(WebView web, RenderProcessGoneDetail detail) {
        return false;
    }
}
