package android.app;

import android.content.Context;

public class NotificationManager {
    public void createNotificationChannel(NotificationChannel channel) {
        Context.done.add("channel " + channel.about);
    }

    public boolean areNotificationsEnabled() {
        return Context.has.contains("android.permission.POST_NOTIFICATIONS");
    }

    public void cancelAll() {}

    public void notify(int id, Notification notification) {
        Context.done.add("notification " + id + " " + notification.text);
    }
}
