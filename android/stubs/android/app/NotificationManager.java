package android.app;

public class NotificationManager {
    public static final int IMPORTANCE_DEFAULT = 3;
    public static final int IMPORTANCE_HIGH = 4;

    public native void createNotificationChannel(NotificationChannel channel);

    public native boolean areNotificationsEnabled();

    public native void cancelAll();

    public native void notify(int id, Notification notification);
}
