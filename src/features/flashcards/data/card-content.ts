import { cardEntityKey } from '../../../core/data/stores/card-identity';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { ignored, int, list, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

/** A word to recall, from Japanese or into it. */
export class WordCardContent extends record('WordCardContent', {
  wordId: int,
  direction: text,
  expression: text,
  kana: text,
  romaji: text,
  jlptLevel: JlptLevel,
  meanings: list(text),
  partOfSpeech: list(text),
}) {}

export class KanaCardContent extends record('KanaCardContent', {
  kana: text,
  romaji: text,
  alternateRomaji: list(text),
  script: text,
}) {}

/** An answer that can be recognised, but not read. */
export class ClozeToken extends record('ClozeToken', { nonce: text, token: text }) {}

/** A sentence with a blank to fill. */
export class ClozeItem extends record('ClozeItem', {
  sentence: text,
  choices: ignored(list(text)),
  choicesReading: ignored(list(text)),
  reading: ignored(optional(text)),
  en: ignored(optional(text)),
  id: ignored(optional(text)),
  answerToken: ClozeToken,
  acceptTokens: ignored(list(ClozeToken)),
}) {}

export const blank = '{blank}';

export class GrammarCardContent extends record('GrammarCardContent', {
  grammarPointId: int,
  title: text,
  level: JlptLevel,
  /** In English, then in Indonesian. */
  meanings: list(text),
  reading: optional(text),
  structure: optional(text),
  cloze: optional(ClozeItem),
}) {}

/** What a card shows. Its schedule is in the card store, under the same key. */
export type CardContent = WordCardContent | KanaCardContent | GrammarCardContent;

/** The name of the card that shows this, as on the device. */
export function cardKeyOf(content: CardContent): string {
  switch (content.is) {
    case 'WordCardContent': {
      const { wordId, direction } = content;
      return cardEntityKey({ kind: 'word', wordId, direction });
    }
    case 'KanaCardContent':
      return cardEntityKey({ kind: 'kana', kana: content.kana });
    case 'GrammarCardContent':
      return cardEntityKey({ kind: 'grammar', grammarPointId: content.grammarPointId });
  }
}

/** The word, kana or title that the card is about. */
export function headlineOf(content: CardContent): string {
  if (content.is === 'WordCardContent') return content.expression;
  return content.is === 'KanaCardContent' ? content.kana : content.title;
}
