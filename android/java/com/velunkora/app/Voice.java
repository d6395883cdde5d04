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
    private boolean isStarting;
    /** Until something could not be said. */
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
        if (isJapanese) sayFirst();
        else if (!isStarting) start();
    }

    /** Anew after each failure: a voice may have been installed since. */
    private void start() {
        close();
        isStarting = true;
        engine = new TextToSpeech(context, this);
    }

    synchronized void stop() {
        first = null;
        if (isJapanese) engine.stop();
    }

    synchronized void close() {
        if (engine != null) engine.shutdown();
    }

    /** Where the phone has no engine at all, it is called before there is one here. */
    @Override public synchronized void onInit(int status) {
        isStarting = false;
        isJapanese = status == TextToSpeech.SUCCESS
            && engine.setLanguage(Locale.JAPAN) >= TextToSpeech.LANG_AVAILABLE;
        if (isJapanese) engine.setOnUtteranceProgressListener(this);
        sayFirst();
    }

    private void sayFirst() {
        if (first != null) first.run();
        first = null;
    }

    private void say(String id, String text, float rate) {
        if (isJapanese) engine.setSpeechRate(rate);
        boolean isSaid = isJapanese
            && engine.speak(text, TextToSpeech.QUEUE_FLUSH, null, id) == TextToSpeech.SUCCESS;
        if (!isSaid) onError(id);
    }

    @Override public void onStart(String id) {}

    @Override public void onDone(String id) {
        events.tell("spoken", id);
    }

    @Override public synchronized void onError(String id) {
        isJapanese = false;
        events.tell("unspeakable", id);
    }
}
