package android.app;

import android.content.Context;

public class AlarmManager {
    public void set(int type, long at, PendingIntent alarm) {
        Context.done.add("alarm at " + at);
    }

    public void setAndAllowWhileIdle(int type, long at, PendingIntent alarm) {
        Context.done.add("alarm at " + at);
    }

    public void cancel(PendingIntent alarm) {
        Context.done.add("no alarm");
    }
}
