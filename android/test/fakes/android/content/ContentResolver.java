package android.content;

import android.net.Uri;
import java.io.ByteArrayOutputStream;
import java.io.OutputStream;

public class ContentResolver {
    public OutputStream openOutputStream(Uri place) {
        return new ByteArrayOutputStream() {
            @Override public void close() {
                Context.done.add("saved " + size() + " bytes");
            }
        };
    }
}
