package com.velunkora.app;

import android.content.Context;
import android.content.SharedPreferences;
import android.security.keystore.KeyGenParameterSpec;
import android.security.keystore.KeyProperties;
import android.util.Base64;
import java.security.GeneralSecurityException;
import java.security.Key;
import java.security.KeyStore;
import javax.crypto.Cipher;
import javax.crypto.KeyGenerator;
import javax.crypto.spec.GCMParameterSpec;

/** Short texts, encrypted with a key that never leaves the phone's key store. */
final class Secrets {
    private static final String STORE = "AndroidKeyStore";
    private static final String ALIAS = "secrets";
    private static final String CIPHER = "AES/GCM/NoPadding";

    private final SharedPreferences texts;

    Secrets(Context context) {
        texts = context.getSharedPreferences("secrets", Context.MODE_PRIVATE);
    }

    String read(String name) throws Exception {
        String sealed = texts.getString(name, null);
        if (sealed == null) return null;
        String[] parts = sealed.split(" ");
        Cipher cipher = Cipher.getInstance(CIPHER);
        cipher.init(Cipher.DECRYPT_MODE, key(), new GCMParameterSpec(128, bytes(parts[0])));
        return new String(cipher.doFinal(bytes(parts[1])), "UTF-8");
    }

    void write(String name, String text) throws Exception {
        Cipher cipher = Cipher.getInstance(CIPHER);
        cipher.init(Cipher.ENCRYPT_MODE, key());
        String sealed = text(cipher.getIV()) + " " + text(cipher.doFinal(text.getBytes("UTF-8")));
        if (!texts.edit().putString(name, sealed).commit()) throw new IllegalStateException("No space");
    }

    void delete(String name) {
        texts.edit().remove(name).commit();
    }

    private static synchronized Key key() throws Exception {
        KeyStore store = KeyStore.getInstance(STORE);
        store.load(null);
        Key known = store.getKey(ALIAS, null);
        return known == null ? makeKey() : known;
    }

    private static Key makeKey() throws GeneralSecurityException {
        KeyGenerator generator = KeyGenerator.getInstance(KeyProperties.KEY_ALGORITHM_AES, STORE);
        int purposes = KeyProperties.PURPOSE_ENCRYPT | KeyProperties.PURPOSE_DECRYPT;
        generator.init(new KeyGenParameterSpec.Builder(ALIAS, purposes)
            .setBlockModes(KeyProperties.BLOCK_MODE_GCM)
            .setEncryptionPaddings(KeyProperties.ENCRYPTION_PADDING_NONE)
            .build());
        return generator.generateKey();
    }

    private static String text(byte[] bytes) {
        return Base64.encodeToString(bytes, Base64.NO_WRAP);
    }

    private static byte[] bytes(String text) {
        return Base64.decode(text, Base64.NO_WRAP);
    }
}
