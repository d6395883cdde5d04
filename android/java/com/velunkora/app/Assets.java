package com.velunkora.app;

import java.io.ByteArrayInputStream;
import java.io.IOException;
import java.io.InputStream;
import java.util.Collections;
import java.util.HashMap;
import java.util.Locale;
import java.util.Map;

/** Answers the page's requests with the files that lie in the application. */
final class Assets {
    interface Source {
        InputStream open(String path) throws IOException;
    }

    static final class Answer {
        final int status;
        final String reason;
        final String type;
        final InputStream body;
        final Map<String, String> headers = Collections.singletonMap("X-Content-Type-Options", "nosniff");

        Answer(int status, String reason, String type, InputStream body) {
            this.status = status;
            this.reason = reason;
            this.type = type;
            this.body = body;
        }

        String charset() {
            return type.startsWith("text/") || type.endsWith("json") ? "utf-8" : null;
        }
    }

    private static final String PAGE = "/index.html";
    private static final Map<String, String> TYPES = new HashMap<String, String>();

    static {
        TYPES.put("css", "text/css");
        TYPES.put("html", "text/html");
        TYPES.put("js", "text/javascript");
        TYPES.put("json", "application/json");
        TYPES.put("png", "image/png");
        TYPES.put("svg", "image/svg+xml");
        TYPES.put("txt", "text/plain");
        TYPES.put("wasm", "application/wasm");
        TYPES.put("webmanifest", "application/manifest+json");
        TYPES.put("woff2", "font/woff2");
    }

    private final Source source;

    Assets(Source source) {
        this.source = source;
    }

    /** A page that is no file is a place of the application, which finds it by itself. */
    Answer answer(String path, boolean isPage) {
        try {
            return read(path.substring(1));
        } catch (IOException e) {
            if (isPage && !path.equals(PAGE)) return answer(PAGE, true);
            return new Answer(404, "Not Found", "text/plain", new ByteArrayInputStream(new byte[0]));
        }
    }

    private Answer read(String file) throws IOException {
        String ending = file.substring(file.lastIndexOf('.') + 1).toLowerCase(Locale.ROOT);
        String type = TYPES.containsKey(ending) ? TYPES.get(ending) : "application/octet-stream";
        return new Answer(200, "OK", type, source.open(file));
    }
}
