package android.view;

import android.content.Context;

public class View {
    public void setBackgroundColor(int color) {}

    public void setSystemUiVisibility(int flags) {
        Context.done.add(flags == 0 ? "light buttons" : "dark buttons");
    }
}
