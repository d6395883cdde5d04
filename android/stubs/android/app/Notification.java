package android.app;

import android.content.Context;

public class Notification {
    public abstract static class Style {}

    public static class BigTextStyle extends Style {
        public native BigTextStyle bigText(CharSequence text);
    }

    public static class Builder {
        public Builder(Context context, String channel) {}

        public native Builder setSmallIcon(int icon);

        public native Builder setContentTitle(CharSequence title);

        public native Builder setContentText(CharSequence text);

        public native Builder setStyle(Style style);

        public native Builder setContentIntent(PendingIntent intent);

        public native Builder setAutoCancel(boolean isCancelled);

        public native Builder setShowWhen(boolean isShown);

        public native Notification build();
    }
}
