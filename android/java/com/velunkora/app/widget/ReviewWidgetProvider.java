package com.velunkora.app.widget;

import android.app.AlarmManager;
import android.app.PendingIntent;
import android.appwidget.AppWidgetManager;
import android.content.BroadcastReceiver;
import android.content.ComponentName;
import android.content.Context;
import android.content.Intent;
import android.content.SharedPreferences;
import android.view.View;
import android.widget.RemoteViews;
import com.velunkora.app.MainActivity;
import com.velunkora.app.R;
import java.text.ParsePosition;
import java.text.SimpleDateFormat;
import java.util.Date;
import java.util.Locale;
import java.util.TimeZone;

/** Shows on the home screen what the page has last written down: the cards that wait, and one of them. */
public final class ReviewWidgetProvider extends BroadcastReceiver {
    /** The least that Android takes. Without any it may be hours. */
    private static final long TOLERANCE = 600_000;

    /** For a new widget, when the phone has started, and when the figures have grown old. */
    @Override public void onReceive(Context context, Intent intent) {
        draw(context);
    }

    public static boolean isPlaced(Context context) {
        return AppWidgetManager.getInstance(context).getAppWidgetIds(self(context)).length > 0;
    }

    public static void save(Context context, String key, String text) {
        SharedPreferences.Editor editor = texts(context).edit();
        if (text.isEmpty()) editor.remove(key).apply();
        else editor.putString(key, text).apply();
    }

    /** Later on other cards are due: figures that are no longer true give way to none. */
    public static void draw(Context context) {
        long end = validUntil(texts(context));
        boolean isValid = System.currentTimeMillis() < end;
        AppWidgetManager.getInstance(context).updateAppWidget(self(context), view(context, isValid));
        if (isValid) drawAgain(context, end);
    }

    private static void drawAgain(Context context, long at) {
        AlarmManager alarms = (AlarmManager) context.getSystemService(Context.ALARM_SERVICE);
        Intent drawing = new Intent(context, ReviewWidgetProvider.class);
        PendingIntent alarm = PendingIntent.getBroadcast(context, 0, drawing, PendingIntent.FLAG_IMMUTABLE);
        alarms.setWindow(AlarmManager.RTC, at, TOLERANCE, alarm);
    }

    private static long validUntil(SharedPreferences texts) {
        SimpleDateFormat form = new SimpleDateFormat("yyyy-MM-dd'T'HH:mm:ss", Locale.ROOT);
        form.setTimeZone(TimeZone.getTimeZone("UTC"));
        Date end = form.parse(texts.getString("valid_until", ""), new ParsePosition(0));
        return end == null ? 0 : end.getTime();
    }

    private static RemoteViews view(Context context, boolean isValid) {
        SharedPreferences texts = texts(context);
        String due = isValid ? texts.getString("due_count", null) : null;
        String word = isValid ? texts.getString("next_word", "") : "";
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
