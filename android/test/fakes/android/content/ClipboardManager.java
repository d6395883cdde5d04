package android.content;

public class ClipboardManager {
    public void setPrimaryClip(ClipData clip) {
        Context.done.add("copy " + clip.text);
    }
}
