package android.widget;

import android.content.Context;
import android.view.View;

public class FrameLayout extends View {
    public FrameLayout(Context context) {}

    public void setFitsSystemWindows(boolean isFitting) {}

    public void addView(View view) {}

    public void removeView(View view) {}
}
