package com.velunkora.app;

import android.content.Context;
import android.speech.tts.TextToSpeech;
import android.speech.tts.UtteranceProgressListener;
import java.util.Locale;

/** The phone's Japanese voice. It tells of every text whether it was `spoken` or `unspeakable`. */
final class Voice extends UtteranceProgressListener implements TextToSpeech.OnInitListener {
    private final Context context;
    private final Events events;
    private TextToSpeech engine;
    private boolean isReady;
    private boolean isJapanese;
    /** Said as soon as the engine has started. */
    private Runnable first;

    Voice(Context context, Events events) {
        this.context = context;
        this.events = events;
    }

    synchronized void speak(final String id, final String text, final float rate) {
        first = new Runnable() {
            @Override public void run() {
                say(id, text, rate);
            }
        };
        if (engine == null) engine = new TextToSpeech(context, this);
        else if (isReady) sayFirst();
    }

    synchronized void stop() {
        first = null;
        if (isReady) engine.stop();
    }

    synchronized void close() {
        if (engine != null) engine.shutdown();
    }

    @Override public synchronized void onInit(int status) {
        isReady = true;
        isJapanese = status == TextToSpeech.SUCCESS
            && engine.setLanguage(Locale.JAPAN) >= TextToSpeech.LANG_AVAILABLE;
        engine.setOnUtteranceProgressListener(this);
        sayFirst();
    }

    private void sayFirst() {
        if (first != null) first.run();
        first = null;
    }

    private void say(String id, String text, float rate) {
        engine.setSpeechRate(rate);
        boolean isSaid = isJapanese
            && engine.speak(text, TextToSpeech.QUEUE_FLUSH, null, id) == TextToSpeech.SUCCESS;
        if (!isSaid) onError(id);
    }

    @Override public void onStart(String id) {}

    @Override public void onDone(String id) {
        events.tell("spoken", id);
    }

    @Override public void onError(String id) {
        events.tell("unspeakable", id);
    }
}
