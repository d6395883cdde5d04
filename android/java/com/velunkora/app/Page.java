package com.velunkora.app;

import android.content.res.AssetManager;
import android.content.res.Configuration;
import android.net.Uri;
import android.security.NetworkSecurityPolicy;
import android.webkit.PermissionRequest;
import android.webkit.RenderProcessGoneDetail;
import android.webkit.ServiceWorkerClient;
import android.webkit.ServiceWorkerController;
import android.webkit.WebChromeClient;
import android.webkit.WebResourceRequest;
import android.webkit.WebResourceResponse;
import android.webkit.WebSettings;
import android.webkit.WebView;
import android.webkit.WebViewClient;
import java.io.IOException;
import java.io.InputStream;

/** The web view: its files lie in the application, and every other address opens outside. */
final class Page extends WebViewClient {
    /** What learners keep on the phone belongs to this address: never change it. */
    static final String ORIGIN = "https://localhost";

    private final MainActivity app;
    private final Events events;
    private final Assets assets;

    private Page(MainActivity app, Events events, Assets assets) {
        this.app = app;
        this.events = events;
        this.assets = assets;
    }

    static WebView open(MainActivity app, Events events, final Permissions permissions) {
        Assets assets = packed(app.getAssets());
        answerWorkers(assets);
        WebView web = new WebView(app);
        web.setBackgroundColor(app.getColor(R.color.canvas)); // it is white until the page is there
        WebSettings settings = web.getSettings();
        settings.setJavaScriptEnabled(true);
        settings.setDomStorageEnabled(true);
        settings.setAllowFileAccess(false);
        settings.setMediaPlaybackRequiresUserGesture(false);
        if (NetworkSecurityPolicy.getInstance().isCleartextTrafficPermitted()) {
            settings.setMixedContentMode(WebSettings.MIXED_CONTENT_ALWAYS_ALLOW); // the server of a developer
        }
        setTextSize(web, app.getResources().getConfiguration());
        web.setWebViewClient(new Page(app, events, assets));
        web.setWebChromeClient(new WebChromeClient() {
            @Override public void onPermissionRequest(PermissionRequest request) {
                permissions.askForCamera(request);
            }
        });
        return web;
    }

    /** As large as on the phone. A zoom would enlarge the texts and not the room that the page gives them. */
    static void setTextSize(WebView web, Configuration settings) {
        web.getSettings().setTextZoom(100);
        web.getSettings().setDefaultFontSize(Math.round(16 * settings.fontScale));
    }

    private static Assets packed(final AssetManager files) {
        return new Assets(new Assets.Source() {
            @Override public InputStream open(String path) throws IOException {
                return files.open("web/" + path);
            }
        });
    }

    /** What the page's workers ask for does not pass by the page's own client in every web view. */
    private static void answerWorkers(final Assets assets) {
        ServiceWorkerController.getInstance().setServiceWorkerClient(new ServiceWorkerClient() {
            @Override public WebResourceResponse shouldInterceptRequest(WebResourceRequest request) {
                return answer(assets, request);
            }
        });
    }

    @Override public WebResourceResponse shouldInterceptRequest(WebView web, WebResourceRequest request) {
        return answer(assets, request);
    }

    private static WebResourceResponse answer(Assets assets, WebResourceRequest request) {
        Uri address = request.getUrl();
        if (!isOwn(address.toString())) return null;
        Assets.Answer answer = assets.answer(address.getPath(), request.isForMainFrame());
        return new WebResourceResponse(
            answer.type, answer.charset(), answer.status, answer.reason, answer.headers, answer.body);
    }

    @Override public boolean shouldOverrideUrlLoading(WebView web, String address) {
        if (isOwn(address)) return false;
        if (!Outside.open(app, address)) events.tell("unopened", address);
        return true;
    }

    /** Also after each move within the page. */
    @Override public void doUpdateVisitedHistory(WebView web, String address, boolean isReload) {
        if (isOwn(address)) app.visited(address.substring(ORIGIN.length()));
    }

    /** Since Android 8, and so not known to the classes that this is compiled against. */
    public boolean onRenderProcessGone(WebView web, RenderProcessGoneDetail detail) {
        app.lostPage(detail.didCrash());
        return true; // else the whole application ends too
    }

    private static boolean isOwn(String address) {
        return address.startsWith(ORIGIN + "/");
    }
}
