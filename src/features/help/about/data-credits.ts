import { both, type Both } from '../../../core/text/language';

export interface CreditLink {
  readonly name: string;
  readonly url: string;
}

/** Whose work the application shows, and on what terms. */
export interface DataSetCredit {
  readonly id: string;
  readonly title: Both;
  readonly glyph: string;
  readonly sources: readonly CreditLink[];
  readonly licences: readonly CreditLink[];
  /** In the words that its authors ask for. */
  readonly statement?: Both;
}

const link = (name: string, url: string): CreditLink => ({ name, url });

const creativeCommons = (kind: string, path: string) =>
  link(`CC ${kind}`, `https://creativecommons.org/licenses/${path}/`);
const apache = link('Apache 2.0', 'https://www.apache.org/licenses/LICENSE-2.0');
const font = (name: string) =>
  link(name, `https://fonts.google.com/specimen/${name.replaceAll(' ', '+')}`);

/** The data behind the lessons and the dictionary, and what the interface is drawn with. */
export const dataSetCredits: readonly DataSetCredit[] = [
  {
    id: 'dictionary',
    title: both('EDICT and KANJIDIC dictionaries', 'Kamus EDICT dan KANJIDIC'),
    glyph: '辞',
    sources: [
      link(
        'Electronic Dictionary Research and Development Group (EDRDG)',
        'https://www.edrdg.org/',
      ),
    ],
    licences: [link('EDRDG, CC BY-SA', 'https://www.edrdg.org/edrdg/licence.html')],
    statement: both(
      'This product uses the EDICT and KANJIDIC dictionary files in accordance with the licence provisions of the Electronic Dictionary Research and Development Group.',
      'Produk ini menggunakan berkas kamus EDICT dan KANJIDIC sesuai dengan ketentuan lisensi dari Electronic Dictionary Research and Development Group.',
    ),
  },
  {
    id: 'kanjium',
    title: both('Additions to the dictionaries', 'Tambahan untuk kamus'),
    glyph: '漢',
    sources: [link('Kanjium', 'https://github.com/mifunetoshiro/kanjium')],
    licences: [creativeCommons('BY-SA 4.0', 'by-sa/4.0')],
    statement: both(
      'The pitch accent notation, verb particle data, phonetics, homonyms and other additions or modifications to EDICT, KANJIDIC or KRADFILE were provided by Uros Ozvatic through his free database.',
      'Notasi aksen nada, data partikel kata kerja, fonetik, homonim, serta tambahan atau perubahan lain pada EDICT, KANJIDIC, atau KRADFILE disediakan oleh Uros Ozvatic lewat basis data gratisnya.',
    ),
  },
  {
    id: 'levels',
    title: both('JLPT levels of words', 'Level JLPT tiap kata'),
    glyph: '級',
    sources: [link('Jonathan Waller', 'http://www.tanos.co.uk/jlpt/')],
    licences: [link('CC BY', 'http://www.tanos.co.uk/jlpt/sharing/')],
  },
  {
    id: 'tatoeba',
    title: both('Example sentences', 'Contoh kalimat'),
    glyph: '例',
    sources: [link('Tatoeba', 'https://tatoeba.org/')],
    licences: [creativeCommons('BY 2.0 FR', 'by/2.0/fr')],
  },
  {
    id: 'strokes',
    title: both('Stroke geometry', 'Geometri goresan'),
    glyph: '筆',
    sources: [link('KanjiVG', 'https://kanjivg.tagaini.net/')],
    licences: [creativeCommons('BY-SA 3.0', 'by-sa/3.0')],
    statement: both(
      'Stroke data: KanjiVG, © Ulrich Apel. The outlines were drawn from it and stay under the same license.',
      'Data goresan: KanjiVG, © Ulrich Apel. Garis luarnya dibuat dari data itu dan tetap memakai lisensi yang sama.',
    ),
  },
  {
    id: 'ipadic',
    title: both('Splitting sentences into words', 'Pemisahan kalimat menjadi kata'),
    glyph: '文',
    sources: [
      link(
        'IPADIC, Nara Institute of Science and Technology',
        'https://github.com/taku910/mecab/tree/master/mecab-ipadic',
      ),
    ],
    licences: [
      link('NAIST License', 'https://github.com/taku910/mecab/blob/master/mecab-ipadic/COPYING'),
    ],
  },
  {
    id: 'text-reader',
    title: both('Reading text in pictures', 'Pembacaan teks di gambar'),
    glyph: '写',
    sources: [link('Tesseract', 'https://github.com/tesseract-ocr/tessdata_best')],
    licences: [apache],
  },
  {
    id: 'fonts',
    title: both('Typefaces', 'Jenis huruf'),
    glyph: '字',
    sources: ['Figtree', 'Gabarito', 'Noto Sans JP', 'Klee One'].map(font),
    licences: [link('SIL Open Font License 1.1', 'https://openfontlicense.org/')],
  },
  {
    id: 'icons',
    title: both('Icons', 'Ikon'),
    glyph: '印',
    sources: [link('Material Symbols', 'https://fonts.google.com/icons')],
    licences: [apache],
  },
];
