package android.content;

public class ComponentName {
    public ComponentName(Context context, Class<?> named) {}
}
