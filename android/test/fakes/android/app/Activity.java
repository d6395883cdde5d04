package android.app;

import android.content.Context;
import android.content.Intent;
import android.os.Bundle;
import android.view.View;
import android.view.Window;
import java.util.List;
import java.util.concurrent.CopyOnWriteArrayList;

public class Activity extends Context {
    public static Intent launched;

    private static final List<String> refused = new CopyOnWriteArrayList<>();

    protected void onCreate(Bundle state) {}

    protected void onStart() {}

    protected void onStop() {}

    protected void onSaveInstanceState(Bundle state) {}

    protected void onNewIntent(Intent intent) {}

    protected void onActivityResult(int code, int result, Intent data) {}

    protected void onDestroy() {}

    public void onBackPressed() {
        done.add("closed");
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
        return new Window();
    }

    public int checkSelfPermission(String name) {
        return has.contains(name) ? 0 : -1;
    }

    /** After the first refusal and until the second. */
    public boolean shouldShowRequestPermissionRationale(String name) {
        return refused.stream().filter(name::equals).count() == 1;
    }

    /** The learner says no. Who has done so twice is not asked again. */
    public void requestPermissions(String[] names, int code) {
        refused.add(names[0]);
        onRequestPermissionsResult(code, names, new int[] {-1});
    }

    /** The learner picks a place at once. */
    public void startActivityForResult(Intent intent, int code) {
        onActivityResult(code, -1, new Intent("", android.net.Uri.parse("content://place")));
    }
}
