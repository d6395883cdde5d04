package android.net;

import java.net.URI;

public class Uri {
    private final String address;

    private Uri(String address) {
        this.address = address;
    }

    public static Uri parse(String address) {
        return new Uri(address);
    }

    public String getPath() {
        return URI.create(address).getPath();
    }

    @Override public String toString() {
        return address;
    }
}
