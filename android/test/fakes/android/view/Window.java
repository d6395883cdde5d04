package android.view;

import android.content.Context;

public class Window {
    public void setStatusBarColor(int color) {
        Context.done.add(String.format("status bar #%06x", color));
    }

    public void setNavigationBarColor(int color) {}
}
