import android.app.AlarmManager;
import android.content.BroadcastReceiver;
import android.content.Context;
import android.content.Intent;
import java.util.Map;

/** The phone's time, which a test sets. The application asks it where it would ask `System`. */
public final class PhoneClock {
    private static long ahead;

    public static long currentTimeMillis() {
        return System.currentTimeMillis() + ahead;
    }

    static void set(long time) {
        ahead = time - System.currentTimeMillis();
    }

    /** Time passes, and each alarm comes on its way. */
    static void passUntil(long end) throws Exception {
        while (true) {
            Map.Entry<Class<?>, Long> next = AlarmManager.waiting.entrySet().stream()
                .min(Map.Entry.comparingByValue()).orElse(null);
            if (next == null || next.getValue() > end) break;
            set(Math.max(next.getValue(), currentTimeMillis()));
            AlarmManager.waiting.remove(next.getKey());
            wake(next.getKey());
        }
        set(end);
    }

    /** Android may have to start the application for it. */
    static void wake(Class<?> receiver) throws Exception {
        ((BroadcastReceiver) receiver.getDeclaredConstructor().newInstance()).onReceive(new Context(), new Intent(""));
    }
}
