import { JpText } from '../../../core/design/components/jp-text';
import {
  cognitionIcon,
  grid3x3Icon,
  helpIcon,
  viewCarouselIcon,
  visibilityIcon,
  workspacePremiumIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { hiraganaToKatakana } from '../../../core/text/kana';
import { both, useText, type Both } from '../../../core/text/language';
import type { DrawCatalogEntry, DrawLevel } from '../data/draw-records';

import styles from './panel.module.css';

interface Badge {
  readonly icon: IconSource;
  readonly name: Both;
}

const levels: Readonly<Record<DrawLevel, Badge>> = {
  preview: { icon: viewCarouselIcon, name: both('Preview', 'Pratinjau') },
  assisted: { icon: visibilityIcon, name: both('Assisted', 'Dibantu') },
  guided: { icon: grid3x3Icon, name: both('Guided', 'Dituntun') },
  recall: { icon: cognitionIcon, name: both('Recall', 'Dari ingatan') },
  blind: { icon: helpIcon, name: both('Blind', 'Tanpa bantuan') },
};
const masteredBadge: Badge = { icon: workspacePremiumIcon, name: both('Mastered', 'Dikuasai') };

/** What is to be written. At the last level it has to come to mind from its sound, a kanji from its meaning too. */
export function CharacterHeader({
  entry,
  level,
  mastered,
}: {
  entry: DrawCatalogEntry;
  level: DrawLevel;
  mastered: boolean;
}) {
  const t = useText();
  const isNamed = level !== 'blind' || mastered;
  const clue = entry.romaji ?? (isNamed ? null : entry.meanings.slice(0, 3).join(', '));
  const { icon, name } = mastered ? masteredBadge : levels[level];
  return (
    <header className={styles.header}>
      {isNamed && <JpText text={entry.char} slot="isolated" face="teach" size={36} />}
      {clue && (
        <p className={styles.clue}>
          {clue}
          {!isNamed && entry.script === 'kana' && <small> {scriptOf(entry.char)}</small>}
        </p>
      )}
      <Readings of={entry} />
      <p className={mastered ? styles.mastered : styles.level}>
        <Icon of={icon} size={14} />
        {t(name)}
      </p>
    </header>
  );
}

/** か and カ sound the same. */
const scriptOf = (kana: string): string =>
  kana === hiraganaToKatakana(kana) ? 'Katakana' : 'Hiragana';

function Readings({ of: { onYomi, kunYomi } }: { of: DrawCatalogEntry }) {
  const kinds = [
    { sign: '音', readings: onYomi },
    { sign: '訓', readings: kunYomi },
  ].filter(({ readings }) => readings.length > 0);
  if (kinds.length === 0) return null;
  return (
    <p className={styles.readings} lang="ja">
      {kinds.map(({ sign, readings }) => (
        <span key={sign}>
          <small>{sign}</small>{' '}
          {readings.map((reading, index) => (
            <span key={reading}>{index < readings.length - 1 ? `${reading}、` : reading}</span>
          ))}
        </span>
      ))}
    </p>
  );
}
