import { useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { SurfaceCard } from '../../../core/design/components/card';
import { CardHeader } from '../../../core/design/components/card-header';
import { ChoiceTile, ChoiceTiles } from '../../../core/design/components/choice-tile';
import { JpText } from '../../../core/design/components/jp-text';
import { TextField } from '../../../core/design/components/text-field';
import { volumeUpIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';
import type { LessonBlockViewProps } from './lesson-block-context';
import { LessonJapaneseText } from './lesson-japanese-text';
import { allSlotsFilled, fillSelfIntroTemplate, type SlotValues } from './self-intro';

import styles from './self-intro.module.css';

/** The learner's own first words: the sentence follows what is written into its slots. */
export function SelfIntroBuilderView({
  block,
  context,
}: LessonBlockViewProps<'SelfIntroBuilderBlock'>) {
  const t = useText();
  const [values, write] = useState<SlotValues>(new Map());
  const sentence = fillSelfIntroTemplate(block.template, values);
  return (
    <section className={styles.builder}>
      <div>
        <CardHeader title={t('Build your self-introduction', 'Susun perkenalan diri')} />
        <p className={styles.intro}>
          {t(
            'Your sentence changes as you fill in each slot.',
            'Kalimatmu ikut berubah setiap kali kamu mengisi kolom.',
          )}
        </p>
      </div>
      {block.slots.map(({ key, label, suggestions }, index) => {
        const value = values.get(key) ?? '';
        const fill = (text: string) => write(new Map(values).set(key, text));
        return (
          <div key={index} className={styles.slot}>
            <TextField
              lang="ja"
              label={label}
              value={value}
              placeholder={t('Type here…', 'Ketik di sini...')}
              autoComplete="off"
              autoCorrect="off"
              spellCheck={false}
              onChange={fill}
            />
            {suggestions.length > 0 && (
              <ChoiceTiles label={label}>
                {suggestions.map((suggestion, place) => (
                  <ChoiceTile
                    key={place}
                    selected={value === suggestion}
                    onTap={() => fill(suggestion)}
                  >
                    <LessonJapaneseText
                      text={suggestion}
                      reading={block.readings.get(suggestion) ?? null}
                      slot="isolated"
                      size={14}
                    />
                  </ChoiceTile>
                ))}
              </ChoiceTiles>
            )}
          </div>
        );
      })}
      <SurfaceCard>
        <p className={styles.label}>{t('Your sentence', 'Kalimatmu')}</p>
        <JpText text={sentence} slot="answer" size={18} />
      </SurfaceCard>
      <Button
        look="tonal"
        icon={volumeUpIcon}
        disabled={!allSlotsFilled(block, values)}
        onTap={() => void context.audio.speakLessonText(sentence)}
      >
        {t('Play sentence', 'Putar kalimat')}
      </Button>
      {block.finalNote && <p className={styles.note}>{block.finalNote}</p>}
    </section>
  );
}
