import { hiraganaToKatakana } from '../../src/core/text/kana';

/** How a word is meant that the tokenizer takes for another one. */
interface Meant {
  /** In katakana. */
  readonly reading: string;
  /** Where it is a form of another word. */
  readonly baseForm: string | undefined;
}

/** What it is in its context: `before<word>after`. Null where the tokenizer may be right. */
export function meantIn(context: string, word: string): Meant | null {
  const [, kanji, baseForm] = misread.find(([where]) => where.test(context)) ?? [];
  if (kanji === undefined) return null;
  const reading = word.replace(/[^ぁ-ゖァ-ヺー]+/u, kanji);
  return { reading: hiraganaToKatakana(reading), baseForm };
}

const weekdays = Object.entries({
  月: 'ゲツ',
  火: 'カ',
  水: 'スイ',
  木: 'モク',
  金: 'キン',
  土: 'ド',
  日: 'ニチ',
});

const amounts = '\\d０-９一二三四五六七八九十百千少適大小';

/** The tokenizer takes them for endings behind a time or an amount: 毎日薬を, 二時家を. */
const nouns = Object.entries({
  薬: 'クスリ',
  家: 'イエ',
  雨: 'アメ',
  歌: 'ウタ',
  車: 'クルマ',
  店: 'ミセ',
  酒: 'サケ',
  外: 'ソト',
});

/** Each <in> its place, with how its kanji are read there. */
const misread: readonly (readonly [where: RegExp, kanji: string, baseForm?: string])[] = [
  // 行った, and 会議を行った
  [/(?<!を)<行っ>[てた]/, 'イ', '行く'],
  [/[雨雪雹][^。、を]{0,6}<降[りっ]>/, 'フ', '降る'],
  // A book or a party is opened, a door or a shop opens. Trains announce their doors in the older way.
  [/を[^。、]{0,8}<開[いきくかこ]>|<開か>れ|ドアが<開き>ます/, 'ヒラ'],
  [/<開[いきくかこ]>/, 'ア'],
  [/([腹道]|車内|店内)[^。、]{0,6}<空[いき]>|(電車|バス)[がはも]<空[いき]>/, 'ス'],
  [/(たばこ|タバコ|煙草|酒|仕事|学校|会社)[をは]<止め>/, 'ヤ'],
  [
    /([うくぐすつぬぶむる]の|[事体心活日校達])[がはも](とても|すごく|本当に|少し)?<辛[いくか]?>/,
    'ツラ',
  ],
  [/<辛い>(時|とき|こと|思い|気持|経験|目)|<辛く>て(辞|泣|眠|学)/, 'ツラ'],
  [/(?<![夢来想]を)<描([いきくこ]>|か>(?!れ))/, 'カ'],
  [/([火声筋風]|意味|電車|バス)[がはも]<通っ>/, 'トオ', '通る'],
  [/<夜>[がもの]明け/, 'ヨ'],
  [/(今[朝晩夜日]|毎[朝晩日週月]|昨日)<人>/, 'ヒト'],
  [/<他>[のに]/, 'ホカ', 'ほか'],
  [/<空>(の[箱瓶缶皿袋びビボコ]|に(な|し))/, 'カラ', '空っぽ'],
  [/[鹿牛羊鬼]の<角>/, 'ツノ', 'つの'],
  [/<大分>([良よ慣暖涼寒暑変違減増遅上下元楽前昔]|いい)/, 'ダイブ'],
  [/<正しく>/, 'タダ', '正しい'],

  // Forms in kana that belong to several words
  [/皮を<む[いきく]>/, '', '剥く'],
  [/<おかけ>/, '', 'かける'],
  [/を<さして>/, '', 'さす'],
  [/([目故害欺棒達生]|さん)に<あっ>[てた]/, '', 'あう'],
  [/<つけ>っぱなし/, '', 'つける'],
  [/([手首旗塩椒尾糖粉]|しっぽ|こしょう)を<ふ[らりるれろっ]>/, '', '振る'],
  [/(ボタン|疲れ|痛み|汚れ|しわ|しみ|歯|ふた|予約|席|バランス)[がはも]<[と撮]れ>/, 'ト', '取れる'],
  [/[車スク]に<(ひか|光)れ>/, 'ヒカ', '引く'],
  [/[ん君]<ち>|(今夜|今晩|今日|明日|昨日)<うち>/, '', 'うち'],
  [/を<き>[てまたな]/, '', '着る'],
  [/[時分半]に<おき>/, '', '起きる'],
  [/に<つき>[、\s]/, '', 'につき'],
  [/([日週年月分]|時間)<た[っつち]>/, '', '経つ'],
  [/[おご].{1,4}に<なれ>/, '', 'なる'],
  [/<ただいま>[^。！!」\s]/, '', 'ただ今'],

  // 分かる方 is a person, unless one thing is held against another.
  [/(先生|あなた|皆様|親)<方>/, 'ガタ', '～方'],
  [
    /([あど]の|[るたな]|[若弱しな]い|[おご].{1,4}の|[生者員客性歳名番係国本]の|(初め|[全初])ての|[階隣]の|以[上下]の)<方>([はへにのとでも、。]|$|から|が(い[らるま]|おら|多|対|引っ越|来[たてま]))/,
    'カタ',
  ],
  [/[てで]い[るた]<方>が、/, 'カタ'],
  [/[^東西南北左右上下前後ちっ体事私僕]の<方>([は、]|へ[。、\s])/, 'カタ'],

  // Numbers and times
  [/<何>[だでどとなの]/, 'ナン'],
  [/<何時>/, 'ナンジ'],
  [/<何分>/, 'ナンプン', '何分'],
  [/[何\d]<月>/, 'ガツ'],
  [/<年>に[\d一二三四五六七八九何数]/, 'ネン'],
  [/[\d時分日月火水木金土年円]<[〜～]>/, 'カラ'],
  [/\d<[WＷ]>/, 'ワット', 'ワット'],
  [/<五分>/, 'ゴフン', '～分'],
  [/<四足>/, 'ヨンソク', '～足'],
  [/<四>、[五5]/, 'シ'],
  [/<七>、[八8]/, 'シチ'],
  [
    /([いっ]て|徒歩|約|あと)<十分>(?![にな])|<十分>([ぐく]らい|ほど|おき|ごと|[前後間待遅休歩早発]|以[内上]|かか|から|まで|で[着行終戻で])/,
    'ジュップン',
    '～分',
  ],
  [/(([今明昨]|(?<!\d)1|(?<!十)一)日|[年晩夜界国町家体屋]|日本)<中>/, 'ジュウ', '～中'],
  [/([いる]|雨の|雪の)<中>/, 'ナカ'],

  // At a 市場 one buys fish, and shares on a 市場 behind another word.
  [/(?<!\p{Script=Han})<市場>[でにへ]/u, 'イチバ'],
  [/裏[^。]*<表>|(封筒|はがき|葉書|紙)の<表>|<表>(に[名住宛出]|[とか、]裏|で[遊待])/, 'オモテ'],
  [/<金>[をがはも]/, 'カネ', 'お金'],
  [/(晴れ?|曇り?|雨|雪|風)、?<後>[、\s晴曇雨雪東西南北]/, 'ノチ'],
  [/(^|[ぁ-ん、。！？\s])<後>/, 'アト'],

  // Who has typed only kana means what is usual with the word before it.
  [/(のど|喉)[がも]<乾[いく]>/, 'カワ', '渇く'],
  [/(電気|エアコン|テレビ)が(まだ)?<着[いきく]>/, 'ツ', 'つく'],
  [/(ピアノ|ギター|バイオリン)[をが]<引[いきくけ]>/, 'ヒ', '弾く'],
  [/(ドア|カーテン|窓|店)を<締め>/, 'シ', '閉める'],

  // What it has always read otherwise than most people do
  [/<日本>/, 'ニホン'],
  [/<日本人>/, 'ニホンジン'],
  [/<鶏肉>/, 'トリニク'],
  [/<明後日>/, 'アサッテ'],
  ...nouns.map(
    ([noun, kanji]) =>
      [new RegExp(`[ぁ-ん日中時分回錠度前後間朝晩夜週月]<${noun}>`), kanji] as const,
  ),
  // 14日（月）, 月〜金, 月 英語, but not 水 200ml
  ...weekdays.map(
    ([day, kanji]) =>
      [
        new RegExp(
          `[（(・〜～]<${day}>|(?<!\\d)<${day}>[・〜～]|(^|[\\s、])<${day}>\\s[^${amounts}]`,
        ),
        kanji,
        `${day}曜日`,
      ] as const,
  ),
];
