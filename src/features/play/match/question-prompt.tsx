import { JpText } from '../../../core/design/components/jp-text';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { useMediaQuery } from '../../../core/design/media-query';
import { ReadAloud } from '../../../core/practice/read-aloud';
import { isTrue, listOrEmpty, mapOrEmpty, textOrNull } from '../../../core/records/json/values';
import { containsKanji, isKanaOnly } from '../../../core/text/kana';
import type { VersusQuestion } from '../live/wire';

/** For a prompt of at most so many characters: sizes on a phone, a small tablet and anything wider. */
const sizes = [
  [2, 48, 60, 72],
  [4, 36, 48, 60],
  [6, 30, 36, 48],
  [10, 24, 30, 36],
  [16, 20, 24, 30],
  [Infinity, 18, 20, 24],
] as const;

function promptSize(length: number, width: 'phone' | 'tablet' | 'wide'): number {
  const [, phone, tablet, wide] = sizes.find(([most]) => length <= most) ?? sizes[5];
  return { phone, tablet, wide }[width];
}

const promptKeys = [
  'sentence',
  'context',
  'expression',
  'questionText',
  'definitionText',
  'targetWord',
] as const;

/** What is asked about: the first of these that the question has. */
const promptOf = (question: VersusQuestion): string =>
  promptKeys.map((key) => textOrNull(question[key])).find(Boolean) ?? '';

export function VersusQuestionPrompt({ question }: { question: VersusQuestion }) {
  const isWide = useMediaQuery('(min-width: 768px)');
  const isTablet = useMediaQuery('(min-width: 640px)');
  const text = promptOf(question);
  const segments = segmentsOf(question.sentenceTokens ?? question.contextTokens);
  if (text === '') return null;
  const length = Array.from(text).length;
  const size = promptSize(length, isWide ? 'wide' : isTablet ? 'tablet' : 'phone');
  const [only] = segments;
  // A word alone is read fastest in squares.
  const isShort = length <= 4 && segments.length <= 1 && (containsKanji(text) || isKanaOnly(text));
  return (
    <ReadAloud isNow japanese={(segments.length === 1 && only?.reading) || text}>
      {isShort ? (
        <PracticeSquares face="print" size={size} text={text} reading={only?.reading ?? null} />
      ) : (
        <JpText
          text={text}
          {...(segments.length > 0 && { segments })}
          slot="carrier"
          size={size}
          textAlign="center"
        />
      )}
    </ReadAloud>
  );
}

function segmentsOf(tokens: unknown) {
  return listOrEmpty(tokens)
    .map(mapOrEmpty)
    .map((token) => ({
      text: textOrNull(token.text) ?? '',
      reading: textOrNull(token.reading),
      isTarget: isTrue(token.isTarget),
    }));
}
