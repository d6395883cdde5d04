package android.view;

import android.content.Context;

public class Window {
    private final View decor = new View();

    /** On a light phone the theme asks for dark signs. */
    public Window() {
        decor.setSystemUiVisibility(View.SYSTEM_UI_FLAG_LIGHT_STATUS_BAR);
    }

    public View getDecorView() {
        return decor;
    }

    public void setStatusBarColor(int color) {
        Context.done.add(String.format("status bar #%06x", color));
    }

    public void setNavigationBarColor(int color) {}
}
