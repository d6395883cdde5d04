package android.app;

import android.content.Context;
import android.content.Intent;
import android.content.res.Configuration;
import android.os.Bundle;
import android.view.View;
import android.view.Window;
import android.webkit.WebView;
import java.util.List;
import java.util.concurrent.CopyOnWriteArrayList;

public class Activity extends Context {
    public static Intent launched;

    private static final List<String> refused = new CopyOnWriteArrayList<>();
    private final Window window = new Window();

    protected void onCreate(Bundle state) {}

    protected void onStart() {
        WebView.setShown(true);
    }

    protected void onStop() {
        WebView.setShown(false);
    }

    public void onConfigurationChanged(Configuration configuration) {}

    protected void onSaveInstanceState(Bundle state) {}

    protected void onNewIntent(Intent intent) {}

    protected void onActivityResult(int code, int result, Intent data) {}

    protected void onDestroy() {}

    /** Before Android 12 it ends at once, and its page with it. */
    public void onBackPressed() {
        onStop();
        onDestroy();
        WebView.scripts.add("location.assign('about:blank')");
    }

    public boolean moveTaskToBack(boolean isAlways) {
        onStop();
        return true;
    }

    public void onRequestPermissionsResult(int code, String[] names, int[] results) {}

    public Intent getIntent() {
        return launched;
    }

    public void setContentView(View view) {}

    public void runOnUiThread(Runnable run) {
        run.run();
    }

    public Window getWindow() {
        return window;
    }

    public int checkSelfPermission(String name) {
        return has.contains(name) ? 0 : -1;
    }

    /** After the first refusal and until the second. */
    public boolean shouldShowRequestPermissionRationale(String name) {
        return refused.stream().filter(name::equals).count() == 1;
    }

    /** Who has refused twice is not asked again. */
    public void requestPermissions(String[] names, int code) {
        (has.contains("consent") ? has : refused).add(names[0]);
        onRequestPermissionsResult(code, names, new int[] {checkSelfPermission(names[0])});
    }

    /** The learner picks a place at once. */
    public void startActivityForResult(Intent intent, int code) {
        onActivityResult(code, -1, new Intent("", android.net.Uri.parse("content://place")));
    }
}
