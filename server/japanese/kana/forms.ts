import { isKanaOnly, katakanaToHiragana } from '../../../src/core/text/kana';
import type { DictionaryWord } from '../../content/dictionary';
import { godanRows } from '../verb-forms';
import type { Joint } from './endings';

/** A word as far as its first ending: たべ, かか, たか. */
export interface Form {
  readonly kana: string;
  readonly writing: string;
  readonly joint: Joint;
}

/** All forms in which a word may stand. */
export function formsOf({
  writing,
  kana,
  readings,
  senses,
  entry,
  otherWritings,
}: DictionaryWord): readonly Form[] {
  const classes = senses[0]?.classes.join() ?? '';
  const sound = katakanaToHiragana(kana);
  const kind = kinds.find(({ name, end }) => name.test(classes) && end.test(sound));
  if (kind) {
    const [stem, root] = [sound.replace(kind.end, ''), writing.replace(kind.end, '')];
    return kind.forms.map(([last, joint, written = last]) => ({
      kana: stem + last,
      writing: root + written,
      joint,
    }));
  }
  if (/expression/.test(classes) && /(ません|です|ます)$/.test(kana)) {
    // すみません is written as it is said, too: すいません.
    const others = otherWritings.filter((one) => isKanaOnly(one) && one !== kana);
    const said = [{ kana, writing }, ...others.map((one) => ({ kana: one, writing: one }))];
    return said.map((one) => ({ ...one, joint: 'said' }));
  }
  const isTime =
    /temporal|adverbial/.test(entry) || /^[今先来再毎][年月週日朝晩夜来]/.test(writing);
  const joint = isTime ? 'time' : (unchanging.find(([name]) => name.test(classes))?.[1] ?? 'noun');
  // The tokenizer cuts けがした wrongly, and knows 怪我.
  const inKanji = otherWritings.find((other) => /^\p{Script=Han}+$/u.test(other));
  const named = joint === 'noun' && isKanaOnly(writing) ? (inKanji ?? writing) : writing;
  return readings.map((one) => ({ kana: katakanaToHiragana(one), writing: named, joint }));
}

const unchanging = [
  [/before a noun/, 'adnominal'],
  [/noun/, 'noun'],
  [/adverb|conjunction|expression/, 'adverb'],
] as const;

interface Kind {
  /** As the dictionary calls it. */
  readonly name: RegExp;
  /** What changes. */
  readonly end: RegExp;
  readonly forms: readonly (readonly [last: string, joint: Joint, written?: string])[];
}

const ofGodan = /godan/;
const ofAdjective = /い adjective/;

function godan([row, te, end]: (typeof godanRows)[number]): Kind {
  const [a = '', i = '', u = '', e = '', o = ''] = row;
  const forms = [
    [a, 'a'],
    [i, 'i'],
    [u, 'plain'],
    [e, 'e'],
    [e, 'able'],
    [o, 'o'],
    [te.slice(0, -1), te.endsWith('で') ? 'd' : 't'],
  ] as const;
  return { name: ofGodan, end: new RegExp(`${end}$`), forms };
}

/** The first that fits. */
const kinds: readonly Kind[] = [
  {
    name: /する verb/,
    end: /する$/,
    forms: [
      ['する', 'plain'],
      ['し', 'stem'],
      ['され', 'able'],
      ['させ', 'able'],
      ['でき', 'able'],
      ['すれ', 'e'],
    ],
  },
  {
    name: /irregular/,
    end: /[く来]る$/,
    forms: [
      ['くる', 'plain', '来る'],
      ['き', 'stem', '来'],
      ['こ', 'stem', '来'],
      ['くれ', 'e', '来れ'],
    ],
  },
  { name: /ichidan/, end: /る$/, forms: [['', 'stem']] },
  ...godanRows.map(godan),
  {
    name: ofAdjective,
    end: /^いい$/,
    forms: [
      ['いい', 'plain'],
      ['よ', 'adjective'],
    ],
  },
  { name: ofAdjective, end: /い$/, forms: [['', 'adjective']] },
];
