package com.velunkora.app.widget;

import android.app.PendingIntent;
import android.appwidget.AppWidgetManager;
import android.appwidget.AppWidgetProvider;
import android.content.ComponentName;
import android.content.Context;
import android.content.Intent;
import android.content.SharedPreferences;
import android.view.View;
import android.widget.RemoteViews;
import com.velunkora.app.MainActivity;
import com.velunkora.app.R;

/** Shows on the home screen what the page has last written down: the cards that wait, and one of them. */
public final class ReviewWidgetProvider extends AppWidgetProvider {
    @Override public void onUpdate(Context context, AppWidgetManager manager, int[] widgets) {
        manager.updateAppWidget(widgets, view(context));
    }

    public static boolean isPlaced(Context context) {
        return AppWidgetManager.getInstance(context).getAppWidgetIds(self(context)).length > 0;
    }

    public static void save(Context context, String key, String text) {
        SharedPreferences.Editor editor = texts(context).edit();
        if (text.isEmpty()) editor.remove(key).apply();
        else editor.putString(key, text).apply();
    }

    public static void draw(Context context) {
        AppWidgetManager.getInstance(context).updateAppWidget(self(context), view(context));
    }

    private static RemoteViews view(Context context) {
        SharedPreferences texts = texts(context);
        String due = texts.getString("due_count", null);
        String word = texts.getString("next_word", "");
        RemoteViews view = new RemoteViews(context.getPackageName(), R.layout.review_widget);
        view.setTextViewText(R.id.count, due == null ? "" : due);
        view.setViewVisibility(R.id.count, due == null ? View.GONE : View.VISIBLE);
        view.setTextViewText(R.id.label, context.getString(due == null ? R.string.no_figures : R.string.waiting));
        view.setTextViewText(R.id.word, word);
        view.setViewVisibility(R.id.word, word.isEmpty() ? View.GONE : View.VISIBLE);
        Intent opening = new Intent(context, MainActivity.class);
        view.setOnClickPendingIntent(
            R.id.widget, PendingIntent.getActivity(context, 0, opening, PendingIntent.FLAG_IMMUTABLE));
        return view;
    }

    private static ComponentName self(Context context) {
        return new ComponentName(context, ReviewWidgetProvider.class);
    }

    private static SharedPreferences texts(Context context) {
        return context.getSharedPreferences("widget", Context.MODE_PRIVATE);
    }
}
