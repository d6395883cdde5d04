package com.velunkora.app;

import android.view.View;
import android.view.Window;

/** The system's bars, in the colour of the page between them. */
final class Bars {
    /** `View.SYSTEM_UI_FLAG_LIGHT_NAVIGATION_BAR`, since Android 8. */
    private static final int DARK_BUTTONS = 0x10;

    /**
     * Since Android 15 the bars have no colour of their own: `frame` lies under them. Their signs are dark
     * as soon as any view asks for it, and for the theme the window's own has done so.
     */
    static void color(Window window, View frame, int color, boolean isDark) {
        window.setStatusBarColor(color);
        window.setNavigationBarColor(color);
        frame.setBackgroundColor(color);
        window.getDecorView().setSystemUiVisibility(isDark ? 0 : View.SYSTEM_UI_FLAG_LIGHT_STATUS_BAR | DARK_BUTTONS);
    }
}
