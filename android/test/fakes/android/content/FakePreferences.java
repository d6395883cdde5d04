package android.content;

import java.lang.reflect.Proxy;
import java.util.Map;
import java.util.concurrent.ConcurrentHashMap;

final class FakePreferences {
    static SharedPreferences open() {
        Map<Object, Object> texts = new ConcurrentHashMap<>();
        Class<?>[] both = {SharedPreferences.class, SharedPreferences.Editor.class};
        ClassLoader loader = FakePreferences.class.getClassLoader();
        return (SharedPreferences) Proxy.newProxyInstance(loader, both, (self, method, args) -> {
            switch (method.getName()) {
                case "getString":
                case "getBoolean":
                case "getLong":
                    return texts.containsKey(args[0]) ? texts.get(args[0]) : args[1];
                case "putString":
                case "putBoolean":
                case "putLong":
                    texts.put(args[0], args[1]);
                    return self;
                case "remove":
                    texts.remove(args[0]);
                    return self;
                case "commit":
                    return true;
                case "apply":
                    return null;
                default:
                    return self;
            }
        });
    }
}
