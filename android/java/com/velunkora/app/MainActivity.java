package com.velunkora.app;

import android.app.Activity;
import android.content.Intent;
import android.os.Bundle;
import android.webkit.WebView;
import android.widget.FrameLayout;

/** Shows the page, and hands on what Android has to tell it. What follows from that, the page decides. */
public final class MainActivity extends Activity {
    /** Carries what a notification is about. */
    static final String PAYLOAD = "payload";

    private WebView web;
    private Permissions permissions;
    private Files files;
    private Voice voice;

    private final Events events = new Events(new Runnable() {
        @Override public void run() {
            runOnUiThread(new Runnable() {
                @Override public void run() {
                    web.evaluateJavascript("window.hearPhone?.()", null);
                }
            });
        }
    });

    @Override protected void onCreate(Bundle state) {
        super.onCreate(state);
        permissions = new Permissions(this, events);
        files = new Files(this);
        voice = new Voice(this, events);
        web = Page.open(this, permissions);
        web.addJavascriptInterface(new Phone(this, events, permissions, files, voice), "phone");
        FrameLayout frame = new FrameLayout(this);
        frame.setFitsSystemWindows(true); // else the page lies under the bars of the system
        frame.addView(web);
        setContentView(frame);
        if (isNews(state)) hear(getIntent());
        web.loadUrl(Page.ORIGIN + "/");
    }

    /** Android brings the last intent again when it opens the application from the list of recent ones. */
    private boolean isNews(Bundle state) {
        return state == null && (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) == 0;
    }

    @Override protected void onNewIntent(Intent intent) {
        super.onNewIntent(intent);
        hear(intent);
    }

    private void hear(Intent intent) {
        tell("share", intent.getCharSequenceExtra(Intent.EXTRA_TEXT));
        tell("selection", intent.getCharSequenceExtra(Intent.EXTRA_PROCESS_TEXT));
        tell("link", intent.getDataString());
        tell("tapped", intent.getStringExtra(PAYLOAD));
    }

    private void tell(String kind, CharSequence text) {
        if (text != null) events.tell(kind, text.toString());
    }

    @Override public void onBackPressed() {
        if (web.canGoBack()) web.goBack();
        else super.onBackPressed();
    }

    @Override public void onRequestPermissionsResult(int code, String[] names, int[] results) {
        permissions.answered(code);
    }

    @Override protected void onActivityResult(int code, int result, Intent data) {
        files.chosen(data);
    }

    /** The page that opens next needs the database to itself. */
    @Override protected void onDestroy() {
        voice.close();
        web.destroy();
        super.onDestroy();
    }
}
