package com.velunkora.app;

import android.app.Activity;
import android.content.Intent;
import android.content.res.Configuration;
import android.os.Bundle;
import android.webkit.WebView;
import android.widget.FrameLayout;

/** Shows the page, and hands on what Android has to tell it. What follows from that, the page decides. */
public final class MainActivity extends Activity {
    /** Carries what a notification is about. */
    static final String PAYLOAD = "payload";
    private static final String PLACE = "place";

    /** Whether the learner sees it now. */
    static boolean isShown;

    private Permissions permissions;
    private Files files;
    private Voice voice;
    private Phone phone;
    private FrameLayout frame;
    /** Null after Android has ended the page's process, until somebody looks at the application again. */
    private WebView web;
    /** Where the learner is. */
    private String place = "/";

    private final Events events = new Events(new Runnable() {
        @Override public void run() {
            runOnUiThread(new Runnable() {
                @Override public void run() {
                    if (web != null) web.evaluateJavascript("window.hearPhone?.()", null);
                }
            });
        }
    });

    @Override protected void onCreate(Bundle state) {
        super.onCreate(state);
        permissions = new Permissions(this, events);
        files = new Files(this);
        voice = new Voice(this, events);
        phone = new Phone(this, events, permissions, files, voice);
        frame = new FrameLayout(this);
        frame.setFitsSystemWindows(true); // else the page lies under the bars of the system
        setContentView(frame);
        if (state != null) place = state.getString(PLACE, place);
        if (isNews(state)) hear(getIntent());
    }

    /** Android brings the last intent again when it opens the application from the list of recent ones. */
    private boolean isNews(Bundle state) {
        return state == null && (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) == 0;
    }

    @Override protected void onStart() {
        super.onStart();
        isShown = true;
        Reminder.takeAway(this);
        if (web == null) openPage();
    }

    @Override protected void onStop() {
        isShown = false;
        super.onStop();
    }

    /** The page stays as it is: the learner may be in the middle of something. */
    @Override public void onConfigurationChanged(Configuration settings) {
        super.onConfigurationChanged(settings);
        if (web != null) Page.setTextSize(web, settings);
        events.tell("settings", "");
    }

    /** Android may end the whole application while nobody looks at it. */
    @Override protected void onSaveInstanceState(Bundle state) {
        super.onSaveInstanceState(state);
        state.putString(PLACE, place);
    }

    private void openPage() {
        web = Page.open(this, events, permissions);
        web.addJavascriptInterface(phone, "phone");
        frame.addView(web);
        web.loadUrl(Page.ORIGIN + place);
    }

    void colorBars(final int color, final boolean isDark) {
        runOnUiThread(new Runnable() {
            @Override public void run() {
                Bars.color(getWindow(), frame, color, isDark);
            }
        });
    }

    void visited(String place) {
        this.place = place;
    }

    /** Its process has ended. What was crashed by a place must not be crashed by it again and again. */
    void lostPage(boolean hasCrashed) {
        if (hasCrashed) place = "/";
        frame.removeView(web);
        web.destroy();
        web = null;
        if (isShown) openPage();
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

    /** Before Android 12 it would end at once, and the page could not plan what to remind of. */
    @Override public void onBackPressed() {
        if (web.canGoBack()) web.goBack();
        else moveTaskToBack(true);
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
        if (web != null) web.destroy();
        super.onDestroy();
    }
}
