package android.app;

import android.content.Context;
import android.content.Intent;
import android.os.Bundle;
import android.view.View;

public class Activity extends Context {
    public static Intent launched;

    protected void onCreate(Bundle state) {}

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

    public int checkSelfPermission(String name) {
        return -1;
    }

    /** The learner says no. */
    public void requestPermissions(String[] names, int code) {
        done.add("asked for " + names[0]);
        onRequestPermissionsResult(code, names, new int[] {-1});
    }

    /** The learner picks a place at once. */
    public void startActivityForResult(Intent intent, int code) {
        onActivityResult(code, -1, new Intent("", android.net.Uri.parse("content://place")));
    }
}
