package android.appwidget;

import android.content.BroadcastReceiver;
import android.content.Context;
import android.content.Intent;

public class AppWidgetProvider extends BroadcastReceiver {
    public void onUpdate(Context context, AppWidgetManager manager, int[] widgets) {}

    @Override public void onReceive(Context context, Intent intent) {}
}
