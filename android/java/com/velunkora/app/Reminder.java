package com.velunkora.app;

import android.app.AlarmManager;
import android.app.Notification;
import android.app.NotificationChannel;
import android.app.NotificationManager;
import android.app.PendingIntent;
import android.content.BroadcastReceiver;
import android.content.Context;
import android.content.Intent;
import android.content.SharedPreferences;
import android.os.Build;
import java.util.Calendar;
import java.util.GregorianCalendar;
import org.json.JSONArray;
import org.json.JSONException;
import org.json.JSONObject;

/** Reminds each evening, without the page and without a connection. The page has planned what to say from when on. */
public final class Reminder extends BroadcastReceiver {
    private static final String PLAN = "plan";
    /** The last evening that has come. West of there it comes once more, and counts as the same. */
    private static final String LAST = "last";
    /** Alarms may be an hour late. A phone that was off in the evening must not remind at night. */
    private static final long PATIENCE = 3 * AlarmManager.INTERVAL_HOUR;

    /** An empty text takes back what was planned. */
    static void plan(Context context, String plan) throws JSONException {
        settings(context).edit().putString(PLAN, plan).commit();
        if (plan.isEmpty()) alarms(context).cancel(alarm(context));
        else follow(context, new JSONObject(plan), false);
    }

    /** Who is here needs no reminder any more. */
    static void takeAway(Context context) {
        notifications(context).cancelAll();
    }

    /** Called by the alarm, after a restart, which has ended it, and when the clock or the time zone has changed. */
    @Override public void onReceive(Context context, Intent intent) {
        String plan = settings(context).getString(PLAN, "");
        try {
            if (!plan.isEmpty()) follow(context, new JSONObject(plan), !MainActivity.isShown);
        } catch (JSONException e) {
            throw new IllegalStateException(e);
        }
    }

    /** Reminds if this evening has come, and waits for the next one. */
    private static void follow(Context context, JSONObject plan, boolean isAway) throws JSONException {
        long now = System.currentTimeMillis();
        long end = plan.getLong("until");
        long evening = eveningOf(plan, now, 0);
        long last = settings(context).getLong(LAST, 0);
        boolean isOver = last <= now && evening - last < AlarmManager.INTERVAL_HALF_DAY;
        if (evening <= now) {
            settings(context).edit().putLong(LAST, evening).commit();
            if (isAway && !isOver && now < Math.min(evening + PATIENCE, end)) remind(context, plan, now);
        }
        long next = evening <= now || isOver ? eveningOf(plan, now, 1) : evening;
        if (next < end) wakeAt(context, next);
    }

    private static long eveningOf(JSONObject plan, long now, int daysAhead) throws JSONException {
        Calendar day = new GregorianCalendar();
        day.setTimeInMillis(now);
        int date = day.get(Calendar.DATE) + daysAhead;
        return new GregorianCalendar(day.get(Calendar.YEAR), day.get(Calendar.MONTH), date, plan.getInt("hour"), 0)
            .getTimeInMillis();
    }

    /** Before Android 12 only exact alarms are punctual; since then they are for clocks and calendars. */
    private static void wakeAt(Context context, long time) {
        AlarmManager alarms = alarms(context);
        if (Build.VERSION.SDK_INT < 31) {
            alarms.setExactAndAllowWhileIdle(AlarmManager.RTC_WAKEUP, time, alarm(context));
        } else {
            alarms.setAndAllowWhileIdle(AlarmManager.RTC_WAKEUP, time, alarm(context));
        }
    }

    /** Says what holds now: the last that has begun. One without a title says nothing. */
    private static void remind(Context context, JSONObject plan, long now) throws JSONException {
        JSONArray reminders = plan.getJSONArray("reminders");
        for (int i = reminders.length() - 1; i >= 0; i--) {
            JSONObject reminder = reminders.getJSONObject(i);
            if (reminder.getLong("from") > now) continue;
            if (!reminder.has("title")) return;
            makeChannels(context, plan.getJSONArray("channels"));
            notifications(context).notify(plan.getInt("id"), notification(context, reminder));
            return;
        }
    }

    private static Notification notification(Context context, JSONObject reminder) throws JSONException {
        String text = reminder.getString("text");
        return new Notification.Builder(context, reminder.getString("channel"))
            .setSmallIcon(R.drawable.ic_notification)
            .setContentTitle(reminder.getString("title"))
            .setContentText(text)
            .setStyle(new Notification.BigTextStyle().bigText(text))
            .setContentIntent(opening(context, reminder.getString("payload")))
            .setAutoCancel(true)
            .setShowWhen(true)
            .build();
    }

    /** Android keeps those that are there, with what the learner has chosen for them. */
    private static void makeChannels(Context context, JSONArray channels) throws JSONException {
        for (int i = 0; i < channels.length(); i++) {
            JSONObject channel = channels.getJSONObject(i);
            NotificationChannel made = new NotificationChannel(
                channel.getString("id"),
                channel.getString("name"),
                channel.getBoolean("isUrgent")
                    ? NotificationManager.IMPORTANCE_HIGH
                    : NotificationManager.IMPORTANCE_DEFAULT);
            made.setDescription(channel.getString("description"));
            made.enableVibration(true);
            notifications(context).createNotificationChannel(made);
        }
    }

    private static PendingIntent opening(Context context, String payload) {
        Intent intent = new Intent(context, MainActivity.class).putExtra(MainActivity.PAYLOAD, payload);
        return PendingIntent.getActivity(
            context, 1, intent, PendingIntent.FLAG_IMMUTABLE | PendingIntent.FLAG_UPDATE_CURRENT);
    }

    private static PendingIntent alarm(Context context) {
        Intent waking = new Intent(context, Reminder.class);
        return PendingIntent.getBroadcast(context, 0, waking, PendingIntent.FLAG_IMMUTABLE);
    }

    private static AlarmManager alarms(Context context) {
        return (AlarmManager) context.getSystemService(Context.ALARM_SERVICE);
    }

    private static NotificationManager notifications(Context context) {
        return (NotificationManager) context.getSystemService(Context.NOTIFICATION_SERVICE);
    }

    private static SharedPreferences settings(Context context) {
        return context.getSharedPreferences("reminder", Context.MODE_PRIVATE);
    }
}
