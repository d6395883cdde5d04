package com.velunkora.app;

import android.content.ActivityNotFoundException;
import android.content.Intent;
import android.content.res.AssetManager;
import android.net.Uri;
import android.security.NetworkSecurityPolicy;
import android.webkit.PermissionRequest;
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

    private final Assets assets;

    private Page(final AssetManager files) {
        assets = new Assets(new Assets.Source() {
            @Override public InputStream open(String path) throws IOException {
                return files.open("web/" + path);
            }
        });
    }

    static WebView open(MainActivity app, final Permissions permissions) {
        WebView web = new WebView(app);
        WebSettings settings = web.getSettings();
        settings.setJavaScriptEnabled(true);
        settings.setDomStorageEnabled(true);
        settings.setAllowFileAccess(false);
        settings.setMediaPlaybackRequiresUserGesture(false);
        if (NetworkSecurityPolicy.getInstance().isCleartextTrafficPermitted()) {
            settings.setMixedContentMode(WebSettings.MIXED_CONTENT_ALWAYS_ALLOW); // the server of a developer
        }
        web.setWebViewClient(new Page(app.getAssets()));
        web.setWebChromeClient(new WebChromeClient() {
            @Override public void onPermissionRequest(PermissionRequest request) {
                permissions.askForCamera(request);
            }
        });
        return web;
    }

    @Override public WebResourceResponse shouldInterceptRequest(WebView web, WebResourceRequest request) {
        Uri address = request.getUrl();
        if (!isOwn(address.toString())) return null;
        Assets.Answer answer = assets.answer(address.getPath());
        return new WebResourceResponse(
            answer.type, answer.charset(), answer.status, answer.reason, answer.headers, answer.body);
    }

    @Override public boolean shouldOverrideUrlLoading(WebView web, String address) {
        if (isOwn(address)) return false;
        try {
            web.getContext().startActivity(new Intent(Intent.ACTION_VIEW, Uri.parse(address)));
        } catch (ActivityNotFoundException e) {
            // No application opens it: the learner stays where they are.
        }
        return true;
    }

    private static boolean isOwn(String address) {
        return address.startsWith(ORIGIN + "/");
    }
}
