import { Card } from '../../../core/design/components/card';
import { ChoiceTile } from '../../../core/design/components/choice-tile';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { Pressable } from '../../../core/design/components/pressable';
import { useText } from '../../../core/text/language';

import styles from './ways-to-search.module.css';

/** One word in all ways in which it is found. A press looks for it as it stands there. */
export function WaysToSearch({ onPick }: { onPick: (text: string) => void }) {
  const t = useText();
  const labelOf = (text: string) => t(`Search for ${text}`, `Cari ${text}`);
  const way = (text: string) => ({ label: labelOf(text), onTap: () => onPick(text) });
  const meaning = t('to eat', 'makan');
  return (
    <Card paper>
      <div className={styles.ways}>
        <h2>{t('Type a word to start searching', 'Ketik kata untuk mulai mencari')}</h2>
        <Pressable
          className={styles.word}
          aria-label={labelOf('食べる')}
          onTap={() => onPick('食べる')}
        >
          <PracticeSquares text="食べる" size={76} side={108} />
        </Pressable>
        <div className={styles.others}>
          <ChoiceTile caption="kana" {...way('たべる')}>
            <span lang="ja">たべる</span>
          </ChoiceTile>
          <ChoiceTile caption="romaji" {...way('taberu')}>
            taberu
          </ChoiceTile>
          <ChoiceTile caption={t('meaning', 'arti')} {...way(meaning)}>
            {meaning}
          </ChoiceTile>
        </div>
      </div>
    </Card>
  );
}
