package android.webkit;

public class RenderProcessGoneDetail {
    private final boolean isCrash;

    public RenderProcessGoneDetail(boolean isCrash) {
        this.isCrash = isCrash;
    }

    public boolean didCrash() {
        return isCrash;
    }
}
