package android.webkit;

public class WebSettings {
    public void setJavaScriptEnabled(boolean isEnabled) {}

    public void setDomStorageEnabled(boolean isEnabled) {}

    public void setAllowFileAccess(boolean isAllowed) {}

    public void setMediaPlaybackRequiresUserGesture(boolean isRequired) {}

    public void setMixedContentMode(int mode) {}

    public void setTextZoom(int percent) {}

    public void setDefaultFontSize(int size) {}
}
