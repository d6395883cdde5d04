import { isKanaOnly, katakanaToHiragana } from '../../../src/core/text/kana';
import type { DictionaryWord } from '../../content/dictionary';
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
  const classes = senses[0]?.classes.en.join() ?? '';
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

const ofGodan = /\(-u\b/;
const ofAdjective = /i-adjective/;

function godan([a = '', i = '', u = '', e = '', o = '']: string, te: string, end = `${u}$`): Kind {
  const past = /[ぐぬぶむ]/.test(u) ? 'd' : 't';
  const forms = [
    [a, 'a'],
    [i, 'i'],
    [u, 'plain'],
    [e, 'e'],
    [e, 'able'],
    [o, 'o'],
    [te, past],
  ] as const;
  return { name: ofGodan, end: new RegExp(end), forms };
}

/** The first that fits. */
const kinds: readonly Kind[] = [
  {
    name: /\(suru\b/,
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
  { name: /\(-ru\)/, end: /る$/, forms: [['', 'stem']] },
  godan('かきくけこ', 'っ', '(?<=い|行)く$'),
  godan('らいるれろ', 'っ', '(?<=しゃ|なさ|くださ|ござ)る$'),
  godan('わいうえお', 'っ'),
  godan('かきくけこ', 'い'),
  godan('がぎぐげご', 'い'),
  godan('さしすせそ', 'し'),
  godan('たちつてと', 'っ'),
  godan('なにぬねの', 'ん'),
  godan('ばびぶべぼ', 'ん'),
  godan('まみむめも', 'ん'),
  godan('らりるれろ', 'っ'),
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
