package android.content;

import android.app.AlarmManager;
import android.app.NotificationManager;
import android.content.pm.PackageManager;
import android.content.res.AssetManager;
import android.content.res.Resources;
import java.io.File;
import java.util.List;
import java.util.Map;
import java.util.Set;
import java.util.concurrent.ConcurrentHashMap;
import java.util.concurrent.CopyOnWriteArrayList;

public class Context {
    /** What the phone was made to do. */
    public static final List<String> done = new CopyOnWriteArrayList<>();

    /** Of what a phone may have or lack: a test gives and takes. */
    public static final Set<String> has = ConcurrentHashMap.newKeySet();

    static {
        has.add("browser");
        has.add("voice");
    }

    private static final Map<String, SharedPreferences> stores = new ConcurrentHashMap<>();

    public String getPackageName() {
        return "com.velunkora.app";
    }

    public String getString(int id) {
        return "text " + id;
    }

    public int getColor(int id) {
        return 0;
    }

    public Resources getResources() {
        return new Resources();
    }

    public AssetManager getAssets() {
        return new AssetManager();
    }

    public File getCacheDir() {
        return new File(System.getProperty("java.io.tmpdir"));
    }

    public ContentResolver getContentResolver() {
        return new ContentResolver();
    }

    public Object getSystemService(String name) {
        if (name.equals(CLIPBOARD_SERVICE)) return new ClipboardManager();
        return name.equals(ALARM_SERVICE) ? new AlarmManager() : new NotificationManager();
    }

    public SharedPreferences getSharedPreferences(String name, int mode) {
        return stores.computeIfAbsent(name, key -> FakePreferences.open());
    }

    public PackageManager getPackageManager() {
        return null;
    }

    public void startActivity(Intent intent) {
        if (!has.contains("browser")) throw new ActivityNotFoundException();
        done.add("open " + intent.getDataString() + (intent.isForBrowser ? " in the browser" : ""));
    }

    public static final String ALARM_SERVICE = "alarm";
    public static final String CLIPBOARD_SERVICE = "clipboard";
}
