package android.net;

import java.net.URI;

public class Uri {
    private final URI address;

    private Uri(URI address) {
        this.address = address;
    }

    public static Uri parse(String text) {
        return new Uri(URI.create(text));
    }

    public String getPath() {
        return address.getPath();
    }

    @Override public String toString() {
        return address.toString();
    }
}
