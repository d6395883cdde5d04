package android.webkit;

public class PermissionRequest {
    public boolean isGranted;

    public String[] getResources() {
        return new String[0];
    }

    public void grant(String[] resources) {
        isGranted = true;
    }

    public void deny() {}
}
