package com.velunkora.app;

import java.util.Arrays;
import org.json.JSONArray;

/** What the page has yet to hear. It fetches them once it is ready, so that none comes too early. */
final class Events {
    private final Runnable arrived;
    private JSONArray waiting = new JSONArray();

    Events(Runnable arrived) {
        this.arrived = arrived;
    }

    void tell(String kind, String text) {
        synchronized (this) {
            waiting.put(new JSONArray(Arrays.asList(kind, text)));
        }
        arrived.run();
    }

    synchronized String take() {
        String taken = waiting.toString();
        waiting = new JSONArray();
        return taken;
    }
}
