package android.content;

public class ComponentName {
    public ComponentName(Context context, Class<?> named) {}

    public String getPackageName() {
        return "com.velunkora.app";
    }
}
