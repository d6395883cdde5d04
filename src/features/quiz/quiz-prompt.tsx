/*
 * Shows what a choice question is about, once in full and once as a single line for looking back.
 * `sentenceOf` and `spokenLine` bring the different kinds to one `Sentence` shape, which
 * `JapaneseSentence` draws. The full prompt adds what a kind needs besides: the lines of a dialog,
 * or the target word. For a kanji question the reading of the target is removed in `sentenceOf`,
 * so both views keep the answer hidden.
 */
import { QuestionScope } from '../../core/design/components/furigana';
import { JpText } from '../../core/design/components/jp-text';
import { PracticeSquares } from '../../core/design/components/practice-squares';
import { useTextSize } from '../../core/design/components/text-size';
import type { QuizChoiceQuestion, QuizDialogLine, QuizToken } from './data/quiz-question';

import styles from './quiz.module.css';

/** What a question is about, without its answers. */
export function QuizPrompt({ question }: { question: QuizChoiceQuestion }) {
  // This only creates the element. For a conversation it is not returned, so it is not rendered
  // and its size hook does not run.
  const sentence = <QuizSentencePrompt {...sentenceOf(question)} />;
  switch (question.is) {
    case 'conversation':
      return <Dialog lines={question.dialog} />;
    case 'vocabSimilarity':
      return (
        <>
          {sentence}
          <JpText
            text={question.targetWord}
            reading={question.targetWordKana}
            slot="isolated"
            size={24}
          />
          {question.questionText && <p className={styles.text}>{question.questionText}</p>}
        </>
      );
    // `isAnswered` is set although nothing has been answered yet. This relies on `sentenceOf`
    // having already removed the target's reading from the tokens.
    case 'kanjiReading':
      return (
        <>
          <TargetWord text={question.targetWord} />
          <QuestionScope isAnswered>{sentence}</QuestionScope>
        </>
      );
    case 'particle':
    case 'wordForm':
    case 'vocabMatch':
      return sentence;
  }
}

function Dialog({ lines }: { lines: readonly QuizDialogLine[] }) {
  // One size for the whole dialog, taken from its longest line: with lines of 8, 21 and 14
  // characters, 21 decides.
  const size = useTextSize(Math.max(...lines.map(({ text }) => text.length)));
  return (
    <dl className={styles.dialog}>
      {lines.map((line, index) => (
        <div key={index}>
          <dt>{line.speaker}</dt>
          <dd>
            <JapaneseSentence {...spokenLine(line)} size={size} />
          </dd>
        </div>
      ))}
    </dl>
  );
}

/** The same in one line, to look back at. */
export function QuizMistakePrompt({ question }: { question: QuizChoiceQuestion }) {
  // Only the first line of a dialog is shown. If there is none, `sentenceOf` gives an empty text
  // and nothing is drawn.
  const [line] = question.is === 'conversation' ? question.dialog : [];
  const sentence = line ? spokenLine(line) : sentenceOf(question);
  return <JapaneseSentence {...sentence} size={18} />;
}

/**
 * `reading` is for the whole text, while the tokens carry readings for single words.
 */
interface Sentence {
  readonly text: string;
  readonly reading?: string | null;
  readonly tokens: readonly QuizToken[];
}

const spokenLine = ({ text, kana, tokens }: QuizDialogLine): Sentence => ({
  text,
  reading: kana,
  tokens,
});

function sentenceOf(question: QuizChoiceQuestion): Sentence {
  switch (question.is) {
    case 'particle':
    case 'wordForm':
      return {
        text: question.sentence,
        reading: question.sentenceKana,
        tokens: question.sentenceTokens,
      };
    // No reading is given for the whole sentence, as it would contain the answer too.
    case 'kanjiReading':
      return {
        text: question.sentence,
        tokens: question.sentenceTokens.map(withoutTargetReading),
      };
    case 'vocabSimilarity':
      return {
        text: question.context,
        reading: question.contextKana,
        tokens: question.contextTokens,
      };
    case 'vocabMatch':
      return { text: question.definitionText, tokens: question.definitionTokens };
    // A conversation has no single sentence. The empty text makes `JapaneseSentence` draw nothing.
    case 'conversation':
      return { text: '', tokens: [] };
  }
}

/** That would be the answer. */
const withoutTargetReading = (token: QuizToken): QuizToken =>
  token.isTarget ? token.copy({ reading: null }) : token;

/**
 * Up to four characters go into practice squares, so 切符 with its two does; a longer word is set as
 * plain text.
 */
const TargetWord = ({ text }: { text: string }) =>
  text.length <= 4 ? (
    <PracticeSquares text={text} size={36} />
  ) : (
    <JpText text={text} slot="answer" face="teach" size={36} textAlign="center" />
  );

/**
 * Has to be rendered as a component, not called as a function, because it uses a hook for the
 * size.
 */
const QuizSentencePrompt = (sentence: Sentence) => (
  <JapaneseSentence {...sentence} size={useTextSize(sentence.text.length)} />
);

/**
 * The default covers the kinds whose `Sentence` leaves `reading` out.
 */
function JapaneseSentence({ text, reading = null, tokens, size }: Sentence & { size: number }) {
  if (!text) return null;
  return <JpText text={text} reading={reading} segments={tokens} slot="carrier" size={size} />;
}
