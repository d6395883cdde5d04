package com.velunkora.app;

import android.content.ActivityNotFoundException;
import android.content.Intent;
import android.widget.Toast;
import java.io.File;
import java.io.FileInputStream;
import java.io.FileOutputStream;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;

/** Writes a file to where the learner wants it. */
final class Files {
    private static final int SAVE = 1;

    private final MainActivity app;
    /** Android may end the application while the learner is choosing. */
    private final File kept;

    Files(MainActivity app) {
        this.app = app;
        kept = new File(app.getCacheDir(), "to-save");
    }

    void save(String name, String type, String content) throws IOException {
        OutputStream out = new FileOutputStream(kept);
        try {
            out.write(content.getBytes("UTF-8"));
        } finally {
            out.close();
        }
        final Intent question = new Intent(Intent.ACTION_CREATE_DOCUMENT)
            .addCategory(Intent.CATEGORY_OPENABLE)
            .setType(type)
            .putExtra(Intent.EXTRA_TITLE, name);
        app.runOnUiThread(new Runnable() {
            @Override public void run() {
                askForPlace(question);
            }
        });
    }

    private void askForPlace(Intent question) {
        try {
            app.startActivityForResult(question, SAVE);
        } catch (ActivityNotFoundException e) {
            tellFailure();
        }
    }

    /** Without a place the learner has changed their mind. */
    void chosen(Intent place) {
        try {
            // "t": what was there before may be longer.
            if (place != null) copy(app.getContentResolver().openOutputStream(place.getData(), "wt"));
        } catch (IOException e) {
            tellFailure();
        } finally {
            kept.delete();
        }
    }

    private void tellFailure() {
        Toast.makeText(app, R.string.not_saved, Toast.LENGTH_LONG).show();
    }

    private void copy(OutputStream out) throws IOException {
        InputStream in = new FileInputStream(kept);
        try {
            byte[] part = new byte[65536];
            for (int length = in.read(part); length >= 0; length = in.read(part)) out.write(part, 0, length);
        } finally {
            in.close();
            out.close();
        }
    }
}
