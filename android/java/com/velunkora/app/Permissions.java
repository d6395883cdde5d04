package com.velunkora.app;

import android.Manifest;
import android.app.NotificationManager;
import android.content.Context;
import android.content.SharedPreferences;
import android.content.pm.PackageManager;
import android.os.Build;
import android.webkit.PermissionRequest;

/** Asks the learner on behalf of the page. */
final class Permissions {
    private static final int CAMERA = 1;
    private static final int NOTIFICATIONS = 2;
    private static final String ASKED_TO_NOTIFY = "asked-to-notify";
    private static final String ASKED_FOR_CAMERA = "asked-for-camera";

    private final MainActivity app;
    private final Events events;
    private PermissionRequest camera;
    /** Android has refused without asking the learner. */
    private volatile boolean isCameraBlocked;

    Permissions(MainActivity app, Events events) {
        this.app = app;
        this.events = events;
    }

    void askForCamera(PermissionRequest request) {
        camera = request;
        if (mayUseCamera()) answered(CAMERA);
        else app.requestPermissions(new String[] {Manifest.permission.CAMERA}, CAMERA);
    }

    /** In the words of the page's `CameraPermission`. */
    String forCamera() {
        if (mayUseCamera()) return "granted";
        if (mayAskAgainForCamera()) return "denied";
        return isCameraBlocked ? "permanentlyDenied" : "notAsked";
    }

    /** In the words of the web. */
    String toNotify() {
        NotificationManager manager = (NotificationManager) app.getSystemService(Context.NOTIFICATION_SERVICE);
        if (manager.areNotificationsEnabled()) return "granted";
        // Before Android 13 nobody was asked: they have been switched off.
        boolean isAnswered = Build.VERSION.SDK_INT < 33 || settings().getBoolean(ASKED_TO_NOTIFY, false);
        return isAnswered ? "denied" : "default";
    }

    void askToNotify() {
        settings().edit().putBoolean(ASKED_TO_NOTIFY, true).apply();
        app.runOnUiThread(new Runnable() {
            @Override public void run() {
                app.requestPermissions(new String[] {"android.permission.POST_NOTIFICATIONS"}, NOTIFICATIONS);
            }
        });
    }

    void answered(int code) {
        if (code == NOTIFICATIONS) events.tell("permission", toNotify());
        if (code != CAMERA || camera == null) return;
        // Who closes the first question without an answer is asked again.
        isCameraBlocked = settings().getBoolean(ASKED_FOR_CAMERA, false) && !mayAskAgainForCamera();
        settings().edit().putBoolean(ASKED_FOR_CAMERA, true).apply();
        if (mayUseCamera()) camera.grant(camera.getResources());
        else camera.deny();
        camera = null;
    }

    /** Only after a first refusal, until there is a second one. */
    private boolean mayAskAgainForCamera() {
        return app.shouldShowRequestPermissionRationale(Manifest.permission.CAMERA);
    }

    private boolean mayUseCamera() {
        return app.checkSelfPermission(Manifest.permission.CAMERA) == PackageManager.PERMISSION_GRANTED;
    }

    private SharedPreferences settings() {
        return app.getSharedPreferences("permissions", Context.MODE_PRIVATE);
    }
}
