package android.app;

import android.content.Context;
import java.util.Map;
import java.util.concurrent.ConcurrentHashMap;

/** As since Android 12: none comes at the minute, but for those of clocks and calendars. */
public class AlarmManager {
    /** When they come at last, by the receivers that they wake. */
    public static final Map<Class<?>, Long> waiting = new ConcurrentHashMap<>();

    public void setWindow(int type, long at, long length, PendingIntent alarm) {
        Context.done.add(alarm.intent.opened.getSimpleName() + " at " + at);
        waiting.put(alarm.intent.opened, at + length);
    }

    public void setAndAllowWhileIdle(int type, long at, PendingIntent alarm) {
        setWindow(type, at, 3_600_000, alarm);
    }

    public void setExactAndAllowWhileIdle(int type, long at, PendingIntent alarm) {
        throw new SecurityException("android.permission.SCHEDULE_EXACT_ALARM");
    }

    public void cancel(PendingIntent alarm) {
        waiting.remove(alarm.intent.opened);
    }
}
