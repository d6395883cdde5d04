package android.app;

import android.content.Context;

public class Notification {
    String text;

    public abstract static class Style {}

    public static class BigTextStyle extends Style {
        public BigTextStyle bigText(CharSequence text) {
            return this;
        }
    }

    public static class Builder {
        private final Notification made = new Notification();

        public Builder(Context context, String channel) {
            made.text = channel;
        }

        public Builder setContentTitle(CharSequence title) {
            made.text += ": " + title;
            return this;
        }

        public Builder setContentText(CharSequence text) {
            made.text += " | " + text;
            return this;
        }

        public Builder setSmallIcon(int icon) {
            return this;
        }

        public Builder setStyle(Style style) {
            return this;
        }

        public Builder setContentIntent(PendingIntent intent) {
            return this;
        }

        public Builder setAutoCancel(boolean isCancelled) {
            return this;
        }

        public Builder setShowWhen(boolean isShown) {
            return this;
        }

        public Notification build() {
            return made;
        }
    }
}
