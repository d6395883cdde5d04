package android.appwidget;

import android.content.ComponentName;
import android.content.Context;
import android.widget.RemoteViews;

/** One widget is placed. */
public class AppWidgetManager {
    public static AppWidgetManager getInstance(Context context) {
        return new AppWidgetManager();
    }

    public int[] getAppWidgetIds(ComponentName provider) {
        return new int[] {1};
    }

    public void updateAppWidget(int[] widgets, RemoteViews view) {
        Context.done.add("widget" + view.texts);
    }

    public void updateAppWidget(ComponentName provider, RemoteViews view) {
        updateAppWidget(new int[0], view);
    }
}
