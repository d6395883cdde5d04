import { ExternalLink } from '../../core/design/components/external-link';
import { useText } from '../../core/text/language';

import styles from './dictionary.module.css';

/** The group that keeps the dictionary asks for it wherever entries are shown. */
export function DictionaryCredit() {
  const t = useText();
  return (
    <p className={styles.credit}>
      {t(
        'Words and kanji from EDICT and KANJIDIC by the Electronic Dictionary Research and Development Group, sentences from Tatoeba.',
        'Kata dan kanji dari EDICT dan KANJIDIC oleh Electronic Dictionary Research and Development Group, kalimat dari Tatoeba.',
      )}{' '}
      <ExternalLink href="https://www.edrdg.org/edrdg/licence.html">
        {t('License', 'Lisensi')}
      </ExternalLink>
    </p>
  );
}
