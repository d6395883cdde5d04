package com.velunkora.app;

import android.content.ClipData;
import android.content.ClipboardManager;
import android.content.Context;
import android.content.res.Configuration;
import android.graphics.Color;
import android.webkit.JavascriptInterface;
import com.velunkora.app.widget.ReviewWidgetProvider;

/** What the page can ask of the phone, as src/core/platform/phone/phone.ts declares it. */
public final class Phone {
    private final MainActivity app;
    private final Events events;
    private final Permissions permissions;
    private final Files files;
    private final Voice voice;
    private final Secrets secrets;

    Phone(MainActivity app, Events events, Permissions permissions, Files files, Voice voice) {
        this.app = app;
        this.events = events;
        this.permissions = permissions;
        this.files = files;
        this.voice = voice;
        secrets = new Secrets(app);
    }

    @JavascriptInterface public String takeEvents() {
        return events.take();
    }

    @JavascriptInterface public String readSecret(String key) throws Exception {
        return secrets.read(key);
    }

    @JavascriptInterface public void writeSecret(String key, String text) throws Exception {
        secrets.write(key, text);
    }

    @JavascriptInterface public void deleteSecret(String key) {
        secrets.delete(key);
    }

    @JavascriptInterface public void saveFile(String name, String type, String content) throws Exception {
        files.save(name, type, content);
    }

    @JavascriptInterface public void copyText(String text) {
        ClipboardManager clipboard = (ClipboardManager) app.getSystemService(Context.CLIPBOARD_SERVICE);
        clipboard.setPrimaryClip(ClipData.newPlainText("", text));
    }

    @JavascriptInterface public boolean openLink(String address) {
        return Outside.open(app, address);
    }

    @JavascriptInterface public boolean isDark() {
        int mode = app.getResources().getConfiguration().uiMode & Configuration.UI_MODE_NIGHT_MASK;
        return mode == Configuration.UI_MODE_NIGHT_YES;
    }

    /** `color` has the form #rrggbb. */
    @JavascriptInterface public void colorBars(String color, boolean isDark) {
        app.colorBars(Color.parseColor(color), isDark);
    }

    @JavascriptInterface public void speak(String id, String text, float rate) {
        voice.speak(id, text, rate);
    }

    @JavascriptInterface public void stopSpeaking() {
        voice.stop();
    }

    @JavascriptInterface public String cameraPermission() {
        return permissions.forCamera();
    }

    @JavascriptInterface public boolean openSettings() {
        return Outside.openSettings(app);
    }

    @JavascriptInterface public String permissionToNotify() {
        return permissions.toNotify();
    }

    @JavascriptInterface public void askToNotify() {
        permissions.askToNotify();
    }

    /** An empty text takes back what was planned. */
    @JavascriptInterface public void planReminders(String plan) throws Exception {
        Reminder.plan(app, plan);
    }

    @JavascriptInterface public boolean hasReviewWidget() {
        return ReviewWidgetProvider.isPlaced(app);
    }

    /** An empty text removes the key. */
    @JavascriptInterface public void saveWidgetText(String key, String text) {
        ReviewWidgetProvider.save(app, key, text);
    }

    @JavascriptInterface public void drawReviewWidget() {
        ReviewWidgetProvider.draw(app);
    }
}
