package android.webkit;

import java.io.InputStream;
import java.util.Map;

public class WebResourceResponse {
    public final String type;
    public final int status;
    public final InputStream body;

    public WebResourceResponse(
        String type, String charset, int status, String reason, Map<String, String> headers, InputStream body) {
        this.type = charset == null ? type : type + "; charset=" + charset;
        this.status = status;
        this.body = body;
    }
}
