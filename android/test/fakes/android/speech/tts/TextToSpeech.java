package android.speech.tts;

import android.content.Context;
import android.os.Bundle;
import java.util.Locale;

/** Speaks Japanese where the phone had a voice for it when this began, and very fast. */
public class TextToSpeech {
    private final boolean hasVoice = Context.has.contains("voice");
    private UtteranceProgressListener listener;

    public interface OnInitListener {
        void onInit(int status);
    }

    public TextToSpeech(Context context, OnInitListener started) {
        new Thread(() -> started.onInit(0)).start();
    }

    public int setLanguage(Locale language) {
        return hasVoice && language.getLanguage().equals("ja") ? 1 : -2;
    }

    public int setOnUtteranceProgressListener(UtteranceProgressListener told) {
        listener = told;
        return 0;
    }

    public int setSpeechRate(float rate) {
        return 0;
    }

    public int speak(CharSequence text, int mode, Bundle options, String id) {
        Context.done.add("said " + text);
        new Thread(() -> listener.onDone(id)).start();
        return 0;
    }

    public int stop() {
        return 0;
    }

    public void shutdown() {}
}
