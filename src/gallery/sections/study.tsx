import { useState } from 'react';

import { AnswerChoiceGroup } from '../../core/design/components/answer-choice-group';
import { Button } from '../../core/design/components/button';
import { ChoiceTile, ChoiceTiles } from '../../core/design/components/choice-tile';
import { JpText } from '../../core/design/components/jp-text';
import { Pips } from '../../core/design/components/pips';
import { PracticeSquares } from '../../core/design/components/practice-squares';
import { StepSquares } from '../../core/design/components/step-squares';
import { StudySheet } from '../../core/design/components/study-sheet';
import { Verdict } from '../../core/design/components/verdict';
import { useText } from '../../core/text/language';
import { Example } from '../example';

import styles from '../gallery.module.css';

const readings = ['きふ', 'きっぷ', 'せっぷ', 'きっぷう'].map((label) => ({
  value: label,
  label,
  isJapanese: true,
}));

export function Study() {
  return (
    <>
      <Sheets />
      <Verdicts />
      <Example name="PracticeSquares" use="A short word to learn. It shrinks to the width.">
        <PracticeSquares text="懐かしい" reading="なつかしい" size={48} />
        <PracticeSquares text="休む" reading="やすむ" size={36} />
        <PracticeSquares text="承る" reading="うけたまわる" size={36} face="print" />
        <PracticeSquares text="休" size={72} side={112} />
        <PracticeSquares text="高輪ゲートウェイ" reading="たかなわげーとうぇい" size={48} />
      </Example>
      <Tiles />
      <Example name="StepSquares" use="How far a lesson is, a square a step.">
        <StepSquares done={2} count={7} />
        <StepSquares done={9} count={13} />
      </Example>
      <Example name="Pips" use="A small number beside its text." row>
        <Pips value={1} of={4} />
        <Pips value={4} of={6} />
      </Example>
    </>
  );
}

function Sheets() {
  const t = useText();
  const [chosen, choose] = useState<string | null>(null);
  return (
    <Example
      name="StudySheet"
      use="What is to be learned. What is pressed lies at its foot or below."
    >
      <div className={styles.sheet}>
        <StudySheet
          paper="pad"
          left={2}
          head={t('How is this word read?', 'Kata ini dibaca apa?')}
          foot={
            <AnswerChoiceGroup
              label={t('Answers', 'Jawaban')}
              choices={readings}
              selected={chosen}
              correct="きっぷ"
              revealed={chosen !== null}
              onSelect={choose}
            />
          }
        >
          <PracticeSquares text="切符" size={36} />
          <JpText
            text="駅で切符を買いました。"
            reading="えきできっぷをかいました。"
            slot="carrier"
          />
        </StudySheet>
      </div>
      <div className={styles.sheet}>
        <StudySheet
          paper="ring"
          edge="spark"
          left={1}
          foot={
            <Verdict
              look="band"
              result="ok"
              title={t('Claimed', 'Didapat')}
              note={t('Added to your collection.', 'Masuk ke koleksimu.')}
              action="+12 XP"
            />
          }
        >
          <PracticeSquares text="懐かしい" reading="なつかしい" size={36} />
        </StudySheet>
      </div>
      <div className={styles.sheet}>
        <StudySheet paper="exam" head={t('Particles', 'Partikel')}>
          <JpText text="日曜日は家族と海＿＿＿行きました。" slot="carrier" size={20} />
        </StudySheet>
      </div>
    </Example>
  );
}

function Verdicts() {
  const t = useText();
  const [shown, show] = useState(true);
  return (
    <Example name="Verdict" use="What became of an answer, in a place that is kept free for it.">
      <Verdict
        result={shown ? 'danger' : null}
        title={t('Not quite', 'Belum tepat')}
        note={t('あした is tomorrow. きょう is today.', 'あした itu besok. きょう itu hari ini.')}
        action={
          <Button look="plain" onTap={() => show(false)}>
            {t('Try again', 'Coba lagi')}
          </Button>
        }
      />
      <Verdict result="ok" title={t('Correct!', 'Benar!')} />
      <Verdict result="warn" look="band" title={t('1 attempt left', 'Sisa 1 percobaan')} />
    </Example>
  );
}

function Tiles() {
  const t = useText();
  const [chosen, choose] = useState('休');
  return (
    <Example name="ChoiceTile" use="Small things to pick: characters, readings, words, modes.">
      <ChoiceTiles label="Kanji">
        {['休', '体', '本', '林'].map((kanji) => (
          <ChoiceTile key={kanji} selected={kanji === chosen} onTap={() => choose(kanji)}>
            <JpText text={kanji} slot="answer" face="teach" size={24} />
          </ChoiceTile>
        ))}
      </ChoiceTiles>
      <ChoiceTiles>
        <ChoiceTile onTap={() => {}}>
          <JpText text="日曜日" reading="にちようび" slot="isolated" />
        </ChoiceTile>
        <ChoiceTile dashed>
          <JpText text="公園" reading="こうえん" slot="isolated" />
        </ChoiceTile>
        <ChoiceTile quiet caption={t('rarely used', 'jarang dipakai')}>
          <JpText text="やすまる" slot="answer" />
        </ChoiceTile>
      </ChoiceTiles>
    </Example>
  );
}
