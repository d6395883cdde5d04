package android.os;

import java.util.HashMap;
import java.util.Map;

public class Bundle {
    private final Map<String, String> texts = new HashMap<>();

    public String getString(String key, String other) {
        return texts.getOrDefault(key, other);
    }

    public void putString(String key, String text) {
        texts.put(key, text);
    }
}
