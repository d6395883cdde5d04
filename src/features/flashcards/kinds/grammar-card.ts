/*
 * Reads a grammar card from JSON and writes it back in the same nested shape. The reader takes
 * most fields out of `point` and the json getter puts them back there, so both must change
 * together or a field is lost on the way through the device. A missing id or title costs the whole
 * card, a broken cloze only the cloze.
 */
import { JlptLevel } from '../../../core/models/jlpt-level';
import {
  droppingReader,
  listOf,
  needed,
  or,
  readJsonListOf,
  type Rule,
} from '../../../core/records/json/readers';
import { intOrNull, mapOrEmpty, trimmedOrNull } from '../../../core/records/json/values';
import { ignored, int, list, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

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

/**
 * Marks the gap in a cloze sentence; a sentence without it is refused on reading.
 */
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
}) {
  get kind() {
    return 'grammar' as const;
  }
  get headline() {
    return this.title;
  }
  get json() {
    // The rest holds title, reading and structure. The getters live on the prototype, so kind and
    // headline do not slip into it.
    const { grammarPointId, level, meanings, cloze, ...texts } = this;
    const [meaningEn = null, meaningId = null] = meanings;
    const named = { id: grammarPointId, level: JlptLevel.wire[level], meaningEn, meaningId };
    return { grammarPointId, point: { ...texts, ...named }, cloze };
  }
}

const readClozeToken = droppingReader(ClozeToken, {
  nonce: needed(trimmedOrNull),
  token: needed(trimmedOrNull),
});

const readClozeItem = droppingReader(ClozeItem, {
  sentence: needed((value) => {
    // Null here fails `needed`, which drops the whole cloze: これは。 leaves the card with cloze null.
    const sentence = trimmedOrNull(value);
    return sentence?.includes(blank) ? sentence : null;
  }),
  choices: listOf(trimmedOrNull),
  choicesReading: listOf(trimmedOrNull),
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
    // The value found at the top level is ignored in favour of the one in `point`. Without a point
    // the rule gets undefined, as for any absent field.
    const json = mapOrEmpty(point);
    return rule(json[key], key, json);
  };

/**
 * The id may stand at the top or in the point, the top one first: with only point.id 7,
 * grammarPointId is 7.
 */
export const readGrammarCard = droppingReader(GrammarCardContent, {
  grammarPointId: needed(
    (id, key, json) => intOrNull(id) ?? ofPoint('id', intOrNull)(id, key, json),
  ),
  title: needed(ofPoint('title', trimmedOrNull)),
  level: or(ofPoint('level', JlptLevel.fromWire), 'n5'),
  // An absent meaning leaves no gap: with only meaningId "topik" the list is ["topik"].
  meanings: (_, _key, { point }) => {
    const { meaningEn, meaningId } = mapOrEmpty(point);
    return readJsonListOf([meaningEn, meaningId], trimmedOrNull);
  },
  reading: ofPoint('reading', trimmedOrNull),
  structure: ofPoint('structure', trimmedOrNull),
  cloze: readClozeItem,
});
