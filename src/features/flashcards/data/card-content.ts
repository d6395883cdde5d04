import { cardEntityKey } from '../../../core/data/stores/card-identity';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { ignored, int, list, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

/** What a card shows. It comes from the server; the card itself is on the device. */
export type CardContent = WordCardContent | KanaCardContent | GrammarCardContent;

export class WordCardContent extends record('WordCardContent', {
  wordId: int,
  /** jp_to_en or en_to_jp. */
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

/** The right answer, so that it can be checked but not read. */
export class ClozeToken extends record('ClozeToken', { nonce: text, token: text }) {}

/** A sentence with a {blank} to fill. */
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

export class GrammarCardContent extends record('GrammarCardContent', {
  grammarPointId: int,
  title: text,
  level: JlptLevel,
  /** In English and Indonesian, as far as there are any. */
  meanings: list(text),
  reading: optional(text),
  structure: optional(text),
  cloze: optional(ClozeItem),
}) {}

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

/** What the learner would call the card. */
export function headlineOf(content: CardContent): string {
  switch (content.is) {
    case 'WordCardContent':
      return content.expression;
    case 'KanaCardContent':
      return content.kana;
    case 'GrammarCardContent':
      return content.title;
  }
}
