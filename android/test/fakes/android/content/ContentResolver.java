package android.content;

import android.net.Uri;
import java.io.ByteArrayOutputStream;
import java.io.OutputStream;

/** At the place that the learner picks lies an older file of a million bytes. */
public class ContentResolver {
    public OutputStream openOutputStream(Uri place, String mode) {
        return new ByteArrayOutputStream() {
            @Override public void close() {
                int size = mode.contains("t") ? size() : Math.max(size(), 1_000_000);
                Context.done.add("saved " + size + " bytes");
            }
        };
    }
}
