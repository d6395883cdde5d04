import { useState } from 'react';

import { Card } from '../../../core/design/components/card';
import { ChoiceTile, ChoiceTiles } from '../../../core/design/components/choice-tile';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { micIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useText } from '../../../core/text/language';
import type { LessonBlockOf } from '../data/lesson-block';
import type { LessonBlockViewProps } from './lesson-block-context';
import { WordSound } from './word-sound';

import styles from './say-aloud.module.css';

type SpokenWord = LessonBlockOf<'SpeakingBlock'>['items'][number];

/** Words to repeat, one at a time. Nobody judges how. A press plays one and makes it the large one. */
export function SayAloudCard({ block, context }: LessonBlockViewProps<'SpeakingBlock'>) {
  const t = useText();
  const { items } = block;
  const [chosen = items[0], choose] = useState<SpokenWord>();
  if (!chosen) return null;
  const title = block.caption ?? t('Say it aloud', 'Ucapkan dengan lantang');
  const tap = (item: SpokenWord) => ({
    label: t(`Play ${wordOf(item)}`, `Putar pelafalan ${wordOf(item)}`),
    onTap: () => {
      choose(item);
      void context.audio.speakLessonText(item.referenceKana || item.display);
    },
  });
  return (
    <div className={styles.aloud}>
      <Card paper {...tap(chosen)}>
        <span className={styles.sheet}>
          <span className={styles.title}>{title}</span>
          <span className={styles.squares}>
            <PracticeSquares text={wordOf(chosen)} size={100} side={136} />
          </span>
          <WordSound word={wordOf(chosen)} kana={chosen.referenceKana} />
        </span>
      </Card>
      <div className={styles.words}>
        <ChoiceTiles label={title}>
          {items.map((item, index) => (
            <ChoiceTile key={index} selected={item === chosen} {...tap(item)}>
              <span lang="ja">{wordOf(item)}</span>
            </ChoiceTile>
          ))}
        </ChoiceTiles>
      </div>
      <p className={styles.hint}>
        <Icon of={micIcon} size={16} />
        {t(
          "The app doesn't score pronunciation inside lessons yet. Tap a word to hear it, then carry on.",
          'Aplikasi belum menilai pengucapan di dalam pelajaran. Ketuk kata untuk mendengarnya, lalu lanjutkan.',
        )}
      </p>
    </div>
  );
}

const wordOf = ({ display, referenceKana }: SpokenWord): string => display || referenceKana;
