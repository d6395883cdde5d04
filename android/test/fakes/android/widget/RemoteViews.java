package android.widget;

import android.app.PendingIntent;

public class RemoteViews {
    public String texts = "";

    public RemoteViews(String application, int layout) {}

    public void setTextViewText(int view, CharSequence text) {
        texts += " [" + text + "]";
    }

    public void setViewVisibility(int view, int visibility) {}

    public void setOnClickPendingIntent(int view, PendingIntent intent) {}
}
