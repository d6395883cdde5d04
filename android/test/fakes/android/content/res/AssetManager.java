package android.content.res;

import java.io.FileNotFoundException;
import java.io.IOException;
import java.io.InputStream;
import java.util.zip.ZipEntry;
import java.util.zip.ZipFile;

/** Reads the application that was built. */
public class AssetManager {
    public static ZipFile apk;

    public InputStream open(String path) throws IOException {
        ZipEntry entry = apk.getEntry("assets/" + path);
        if (entry == null) throw new FileNotFoundException(path);
        return apk.getInputStream(entry);
    }
}
