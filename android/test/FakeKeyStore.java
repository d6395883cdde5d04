import android.security.keystore.KeyGenParameterSpec;
import java.io.InputStream;
import java.io.OutputStream;
import java.security.Key;
import java.security.KeyStoreSpi;
import java.security.Provider;
import java.security.SecureRandom;
import java.security.Security;
import java.security.cert.Certificate;
import java.security.spec.AlgorithmParameterSpec;
import java.util.Collections;
import java.util.Date;
import java.util.Enumeration;
import java.util.Map;
import java.util.concurrent.ConcurrentHashMap;
import javax.crypto.KeyGenerator;
import javax.crypto.KeyGeneratorSpi;
import javax.crypto.SecretKey;

/** The phone's key store, under its own name. */
public final class FakeKeyStore extends KeyStoreSpi {
    private static final Map<String, SecretKey> keys = new ConcurrentHashMap<>();

    static void install() {
        Security.addProvider(new Provider("AndroidKeyStore", "1", "for tests") {{
            put("KeyStore.AndroidKeyStore", FakeKeyStore.class.getName());
            put("KeyGenerator.AES", Generator.class.getName());
        }});
    }

    public static final class Generator extends KeyGeneratorSpi {
        private String alias;

        @Override protected void engineInit(AlgorithmParameterSpec spec, SecureRandom random) {
            alias = ((KeyGenParameterSpec) spec).alias;
        }

        @Override protected SecretKey engineGenerateKey() {
            try {
                keys.put(alias, KeyGenerator.getInstance("AES", "SunJCE").generateKey());
                return keys.get(alias);
            } catch (java.security.GeneralSecurityException e) {
                throw new IllegalStateException(e);
            }
        }

        @Override protected void engineInit(SecureRandom random) {}

        @Override protected void engineInit(int size, SecureRandom random) {}
    }

    @Override public Key engineGetKey(String alias, char[] password) {
        return keys.get(alias);
    }

    @Override public void engineLoad(InputStream in, char[] password) {}

    @Override public void engineStore(OutputStream out, char[] password) {}

    @Override public Certificate[] engineGetCertificateChain(String alias) { return null; }

    @Override public Certificate engineGetCertificate(String alias) { return null; }

    @Override public Date engineGetCreationDate(String alias) { return null; }

    @Override public void engineSetKeyEntry(String alias, Key key, char[] password, Certificate[] chain) {}

    @Override public void engineSetKeyEntry(String alias, byte[] key, Certificate[] chain) {}

    @Override public void engineSetCertificateEntry(String alias, Certificate certificate) {}

    @Override public void engineDeleteEntry(String alias) {}

    @Override public Enumeration<String> engineAliases() { return Collections.enumeration(keys.keySet()); }

    @Override public boolean engineContainsAlias(String alias) { return keys.containsKey(alias); }

    @Override public int engineSize() { return keys.size(); }

    @Override public boolean engineIsKeyEntry(String alias) { return true; }

    @Override public boolean engineIsCertificateEntry(String alias) { return false; }

    @Override public String engineGetCertificateAlias(Certificate certificate) { return null; }
}
