package android.content;

import android.content.pm.PackageManager;
import android.net.Uri;
import java.util.HashMap;
import java.util.Map;

public class Intent {
    private final Map<String, CharSequence> extras = new HashMap<>();
    private Uri data;
    public Class<?> opened;
    boolean isForBrowser;

    public Intent(String action) {}

    public Intent(String action, Uri data) {
        this.data = data;
    }

    public Intent(Context context, Class<?> opened) {
        this.opened = opened;
    }

    public Intent putExtra(String key, String text) {
        extras.put(key, text);
        return this;
    }

    public Intent addCategory(String category) {
        return this;
    }

    /** The application itself opens the links of the tests' server. */
    public ComponentName resolveActivity(PackageManager manager) {
        return getDataString().startsWith("http://localhost") ? new ComponentName(null, null) : null;
    }

    public void setSelector(Intent selector) {
        isForBrowser = true;
    }

    public Intent setType(String type) {
        return this;
    }

    public int getFlags() {
        return 0;
    }

    public Uri getData() {
        return data;
    }

    public String getDataString() {
        return data == null ? null : data.toString();
    }

    public CharSequence getCharSequenceExtra(String key) {
        return extras.get(key);
    }

    public String getStringExtra(String key) {
        return (String) extras.get(key);
    }
}
