package android.content.res;

import android.content.Context;

public class Configuration {
    public static final int UI_MODE_NIGHT_MASK = 0x30;
    public static final int UI_MODE_NIGHT_YES = 0x20;

    public float fontScale = 1;
    public int uiMode = Context.has.contains("dark colours") ? UI_MODE_NIGHT_YES : 0;
}
