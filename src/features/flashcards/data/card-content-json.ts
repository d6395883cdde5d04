import { CardKind } from '../../../core/models/card-kinds';
import { JlptLevel } from '../../../core/models/jlpt-level';
import {
  droppingReader,
  listOf,
  needed,
  or,
  readJsonListOf,
  type Rule,
} from '../../../core/records/json/readers';
import {
  intOrNull,
  mapOrEmpty,
  trimmedOrNull,
  type JsonObject,
} from '../../../core/records/json/values';
import {
  blank,
  ClozeItem,
  ClozeToken,
  GrammarCardContent,
  KanaCardContent,
  WordCardContent,
  type CardContent,
} from './card-content';

/** Null for what shows no card; a damaged detail only costs that detail. */
export function readCardContent(value: unknown): CardContent | null {
  const json = mapOrEmpty(value);
  const kind = CardKind.fromWire(trimmedOrNull(json.cardType));
  const read = kind ? readers[kind] : readerFor(json);
  return read?.(json) ?? null;
}

/** As the server would send it, so that one reader does for both. */
export function cardContentJson(content: CardContent): JsonObject {
  switch (content.is) {
    case 'WordCardContent': {
      const { jlptLevel, ...word } = content;
      return { cardType: 'word', ...word, jlptLevel: JlptLevel.wire[jlptLevel] };
    }
    case 'KanaCardContent': {
      const { kana, romaji, alternateRomaji, script } = content;
      return { cardType: 'kana', kana, romaji, alternateRomaji, script };
    }
    case 'GrammarCardContent': {
      const { grammarPointId, level, meanings, cloze, ...texts } = content;
      const [meaningEn = null, meaningId = null] = meanings;
      const named = { id: grammarPointId, level: JlptLevel.wire[level], meaningEn, meaningId };
      return { cardType: 'grammar', grammarPointId, point: { ...texts, ...named }, cloze };
    }
  }
}

const texts = listOf(trimmedOrNull);

const readWordCard = droppingReader(WordCardContent, {
  wordId: needed(intOrNull),
  direction: or(trimmedOrNull, 'jp_to_en'),
  expression: needed(trimmedOrNull),
  kana: or(trimmedOrNull, ''),
  romaji: or(trimmedOrNull, ''),
  jlptLevel: or(JlptLevel.fromWire, 'n5'),
  meanings: texts,
  partOfSpeech: texts,
});

const readKanaCard = droppingReader(KanaCardContent, {
  kana: needed(trimmedOrNull),
  romaji: or(trimmedOrNull, ''),
  alternateRomaji: texts,
  script: or(trimmedOrNull, ''),
});

const readClozeToken = droppingReader(ClozeToken, {
  nonce: needed(trimmedOrNull),
  token: needed(trimmedOrNull),
});

const readClozeItem = droppingReader(ClozeItem, {
  sentence: needed((value) => {
    const sentence = trimmedOrNull(value);
    return sentence?.includes(blank) ? sentence : null;
  }),
  choices: texts,
  choicesReading: texts,
  reading: trimmedOrNull,
  en: trimmedOrNull,
  id: trimmedOrNull,
  answerToken: needed(readClozeToken),
  acceptTokens: listOf(readClozeToken),
});

/** For a field that the server sends within the grammar point. */
const ofPoint =
  <T>(key: string, rule: Rule<T>): Rule<T> =>
  (_, _key, { point }) => {
    const json = mapOrEmpty(point);
    return rule(json[key], key, json);
  };

export const readGrammarCard = droppingReader(GrammarCardContent, {
  grammarPointId: needed(
    (id, key, json) => intOrNull(id) ?? ofPoint('id', intOrNull)(id, key, json),
  ),
  title: needed(ofPoint('title', trimmedOrNull)),
  level: or(ofPoint('level', JlptLevel.fromWire), 'n5'),
  meanings: (_, _key, { point }) => {
    const { meaningEn, meaningId } = mapOrEmpty(point);
    return readJsonListOf([meaningEn, meaningId], trimmedOrNull);
  },
  reading: ofPoint('reading', trimmedOrNull),
  structure: ofPoint('structure', trimmedOrNull),
  cloze: readClozeItem,
});

type Reader = (value: unknown) => CardContent | null;

const readers: Readonly<Record<CardKind, Reader>> = {
  word: readWordCard,
  kana: readKanaCard,
  grammar: readGrammarCard,
};

/** By what only such a card has, where the server does not name the kind. */
function readerFor(json: JsonObject): Reader | null {
  if ('grammarPointId' in json) return readGrammarCard;
  if ('wordId' in json) return readWordCard;
  return 'kana' in json ? readKanaCard : null;
}
