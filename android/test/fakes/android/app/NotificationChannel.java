package android.app;

public final class NotificationChannel {
    final String about;

    public NotificationChannel(String id, CharSequence name, int importance) {
        about = id + ": " + name + ", " + importance;
    }

    public void setDescription(String description) {}

    public void enableVibration(boolean isOn) {}
}
