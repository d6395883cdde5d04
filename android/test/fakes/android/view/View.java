package android.view;

import android.content.Context;
import java.util.Map;
import java.util.concurrent.ConcurrentHashMap;

public class View {
    public static final int SYSTEM_UI_FLAG_LIGHT_STATUS_BAR = 0x2000;

    /** What each view asks of the system's bars: they follow all of them together. */
    private static final Map<View, Integer> wishes = new ConcurrentHashMap<>();

    public void setBackgroundColor(int color) {}

    public void setSystemUiVisibility(int flags) {
        wishes.put(this, flags);
        boolean areDark = wishes.values().stream().anyMatch(wish -> wish != 0);
        Context.done.add(areDark ? "dark buttons" : "light buttons");
    }
}
