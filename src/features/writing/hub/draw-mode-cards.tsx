import { useIsBeginner } from '../../../core/account/chosen-level';
import { List, ListRow } from '../../../core/design/components/card';
import { drawIcon, menuBookIcon, refreshIcon } from '../../../core/design/icons/catalogue';
import { both, useText, type Both } from '../../../core/text/language';
import type { DrawQueue } from '../data/draw-records';
import type { DrawIntent } from '../data/draw-repository';
import { FirstMode, type DrawMode } from './first-mode';

import styles from './hub.module.css';

export interface ModesProps {
  /** What the learner has picked from the catalogue. */
  readonly selection: readonly string[];
  readonly onStart: (characters: readonly string[], intent: DrawIntent) => void;
}

interface Mode extends DrawMode {
  readonly intent: DrawIntent;
}

const kanaFirst = both(
  'Kana first, then the most-used kanji at your level.',
  'Kana dulu, lalu kanji yang paling sering dipakai di levelmu.',
);
const kanjiFirst = both(
  'The most-used kanji at your level.',
  'Kanji yang paling sering dipakai di levelmu.',
);

/** All ways to practise, and the one to begin with as a card. */
export function DrawModeCards({
  queue,
  reviewHint,
  selection,
  onStart,
}: ModesProps & { queue: DrawQueue | null; reviewHint: Both }) {
  const t = useText();
  const isBeginner = useIsBeginner();
  const { due = [], suggestedNew = [], dueCount = 0 } = queue ?? {};
  const count = dueCount > 0 ? ` (${dueCount})` : '';
  const picked = selection.length;
  const [review, learnNew, custom]: readonly [Mode, Mode, Mode] = [
    {
      intent: 'review',
      icon: refreshIcon,
      title: t('Review due', 'Perlu diulang') + count,
      caption: t(reviewHint),
      characters: due,
    },
    {
      intent: 'learnNew',
      icon: menuBookIcon,
      title: t('Learn new', 'Karakter baru'),
      caption: t(isBeginner ? kanaFirst : kanjiFirst),
      characters: suggestedNew,
    },
    {
      intent: 'custom',
      icon: drawIcon,
      title: t('Free practice', 'Latihan bebas'),
      caption:
        picked > 0
          ? t(`${picked} selected, tap to start`, `${picked} dipilih, ketuk untuk mulai`)
          : t(
              'Choose your own set from the gallery.',
              'Pilih sendiri kumpulan karaktermu dari galeri.',
            ),
      characters: selection,
    },
  ];
  // What the learner has just picked, then what is due, then what is new.
  const first = [custom, review, learnNew].find(({ characters }) => characters.length) ?? custom;
  const others = [review, learnNew, custom].filter((mode) => mode !== first);
  const start = ({ characters, intent }: Mode) => onStart(characters, intent);
  return (
    <div className={styles.modes} data-due={due.length > 0}>
      <FirstMode {...first} onTap={() => start(first)} />
      <List>
        {others.map((mode) => (
          <ListRow
            key={mode.intent}
            {...mode}
            disabled={mode.characters.length === 0}
            onTap={() => start(mode)}
          />
        ))}
      </List>
    </div>
  );
}
