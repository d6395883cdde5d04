/*
 * Offers the reference translation after a check, asks before it is opened, and draws it once it
 * has come. A confirmed tap calls the editor controller, which puts either the reveal or the flag
 * for a note into its state. The components keep nothing themselves: what they show follows from
 * that state, and the screen decides when the notice and the reference appear.
 */
import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { CardHeader } from '../../../core/design/components/card-header';
import { ComesIntoSight } from '../../../core/design/components/in-sight';
import { Note } from '../../../core/design/components/note';
import { visibilityIcon } from '../../../core/design/icons/catalogue';
import { useAsk } from '../../../core/design/overlay/ask';
import { useText } from '../../../core/text/language';
import type { TranslationReveal } from '../data/translation';
import type { TranslationEditorController } from './editor-controller';
import type { TranslationEditorState } from './editor-state';

import styles from './editor.module.css';

/** Leads to the reference. Looking at it is final, so the learner is asked first, once. */
export function RevealReference({
  state,
  editor,
}: {
  state: TranslationEditorState;
  editor: TranslationEditorController;
}) {
  const t = useText();
  const ask = useAsk();
  const { check, reveal, isRevealing, revealNeedsAttempt } = state;
  const requestReveal = async () => {
    // If the check says that the reference was seen before, the question is skipped, as there is
    // no XP left to lose. Otherwise the answer is awaited, and a no sends nothing.
    const isSure =
      check?.referenceSeen ||
      (await ask({
        title: t('Reveal the reference translation?', 'Lihat terjemahan referensi?'),
        body: t(
          'Revealing the reference stops new-best XP for this passage in this language, for good. You can still practice and raise your best score.',
          'Setelah referensi dilihat, teks ini tidak lagi memberi XP rekor baru di bahasa ini. Kamu tetap bisa berlatih dan menaikkan skor terbaikmu.',
        ),
        no: t('Cancel', 'Batal'),
        yes: t('Reveal anyway', 'Tetap lihat'),
      }));
    // Time may have passed while the question was open. The controller looks at its current state
    // before sending, so a reference that has come meanwhile is not asked for again.
    if (isSure) await editor.revealReferenceTranslation();
  };
  // The button needs a check that was persisted and goes once the reference is there. The note
  // hangs on a flag of its own, which the controller clears on dismissal, on a new request and
  // with a new verdict.
  return (
    <>
      {check?.persisted && !reveal && (
        <Button
          wide
          look="line"
          icon={visibilityIcon}
          busy={isRevealing}
          onTap={() => void requestReveal()}
        >
          {t('Reveal reference', 'Lihat referensi')}
        </Button>
      )}
      {revealNeedsAttempt && (
        <Note>
          {t(
            'Submit an attempt first to see the reference',
            'Kirim satu percobaan dulu untuk melihat referensi',
          )}
        </Note>
      )}
    </>
  );
}

/**
 * The screen shows this if the check reports the reference as seen, or as soon as a reveal
 * arrives. The second case is needed because a check made before the reveal still says that it was
 * not seen.
 */
export function FrozenXpNotice() {
  const t = useText();
  return (
    <Note tone="warn">
      {t(
        'The reference is revealed for this passage, so new-best XP is permanently frozen.',
        'Referensi untuk teks ini sudah dilihat, jadi XP rekor baru dibekukan secara permanen.',
      )}
    </Note>
  );
}

export function ReferenceTranslationView({
  reveal: { referenceJp },
}: {
  reveal: TranslationReveal;
}) {
  const t = useText();
  // A reveal without paragraphs draws no card, though the notice about frozen XP still stands, as
  // it depends on the reveal being there and not on its content.
  if (referenceJp.length === 0) return null;
  return (
    <ComesIntoSight>
      <Card>
        <CardHeader title={t('Reference translation', 'Terjemahan referensi')} caption="参考" />
        <p className={styles.caption}>
          {t(
            'Your wording can differ and still be right. Compare its choices with yours.',
            'Susunan katamu boleh berbeda dan tetap benar. Bandingkan pilihan katanya dengan pilihanmu.',
          )}
        </p>
        <div className={styles.answer} lang="ja">
          {referenceJp.map((paragraph, index) => (
            <p key={index}>{paragraph}</p>
          ))}
        </div>
      </Card>
    </ComesIntoSight>
  );
}
