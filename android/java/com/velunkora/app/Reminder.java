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
import org.json.JSONArray;
import org.json.JSONException;
import org.json.JSONObject;

/** Shows the notification that the page has planned, at its time and without a connection. */
public final class Reminder extends BroadcastReceiver {
    private static final String PLANNED = "planned";

    /** An empty text takes back what was planned. */
    static void plan(Context context, String reminder) throws JSONException {
        settings(context).edit().putString(PLANNED, reminder).commit();
        AlarmManager alarms = (AlarmManager) context.getSystemService(Context.ALARM_SERVICE);
        PendingIntent alarm = PendingIntent.getBroadcast(
            context, 0, new Intent(context, Reminder.class), PendingIntent.FLAG_IMMUTABLE);
        if (reminder.isEmpty()) alarms.cancel(alarm);
        else alarms.setAndAllowWhileIdle(AlarmManager.RTC_WAKEUP, new JSONObject(reminder).getLong("at"), alarm);
    }

    /** A phone forgets its alarms when it is switched off: then this is called when it has started. */
    @Override public void onReceive(Context context, Intent intent) {
        String reminder = settings(context).getString(PLANNED, "");
        if (reminder.isEmpty()) return;
        try {
            JSONObject planned = new JSONObject(reminder);
            long now = System.currentTimeMillis();
            if (now < planned.getLong("at")) {
                plan(context, reminder);
                return;
            }
            plan(context, "");
            if (now <= planned.getLong("until")) show(context, planned);
        } catch (JSONException e) {
            throw new IllegalStateException(e);
        }
    }

    private static void show(Context context, JSONObject planned) throws JSONException {
        NotificationManager manager = (NotificationManager) context.getSystemService(Context.NOTIFICATION_SERVICE);
        makeChannels(manager, planned.getJSONArray("channels"));
        String text = planned.getString("text");
        manager.notify(planned.getInt("id"), new Notification.Builder(context, planned.getString("channel"))
            .setSmallIcon(R.drawable.ic_notification)
            .setContentTitle(planned.getString("title"))
            .setContentText(text)
            .setStyle(new Notification.BigTextStyle().bigText(text))
            .setContentIntent(opening(context, planned.getString("payload")))
            .setAutoCancel(true)
            .setShowWhen(true)
            .build());
    }

    /** Android keeps those that are there, with what the learner has chosen for them. */
    private static void makeChannels(NotificationManager manager, JSONArray channels) throws JSONException {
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
            manager.createNotificationChannel(made);
        }
    }

    private static PendingIntent opening(Context context, String payload) {
        Intent intent = new Intent(context, MainActivity.class).putExtra(MainActivity.PAYLOAD, payload);
        return PendingIntent.getActivity(
            context, 1, intent, PendingIntent.FLAG_IMMUTABLE | PendingIntent.FLAG_UPDATE_CURRENT);
    }

    private static SharedPreferences settings(Context context) {
        return context.getSharedPreferences("reminder", Context.MODE_PRIVATE);
    }
}
