import { foldJapaneseWidth } from '../../src/core/text/japanese-width';
import { once } from '../../src/core/text/once';
import { withEndings } from './helping-words';
import { meantIn } from './misread';
import { anyTokensOf, type Token } from './tokenizer';

/** A word with its place in the text, and as it is meant there. */
export interface PlacedToken extends Token {
  readonly place: number;
  /** It follows the name of a month, where 一日 is ついたち. */
  readonly isDate: boolean;
  /** It follows another number: 二、三日 is さんにち. */
  readonly isRough: boolean;
  /** The text around it tells how it is read, whatever the dictionary says. */
  readonly isSure: boolean;
  /** 引き出しの中 is in a drawer, and in 引き出します somebody pulls. */
  readonly isNoun: boolean;
}

/**
 * Numbers, units and names such as Tシャツ are known to the tokenizer in the width of kanji only, 2つ as 二つ, 点ける
 * as 付ける, 何か着いてる as 何か付いてる, なくしちゃった as 無くしちゃった, and the はいて of 靴下、はいて！ as 履いて.
 */
const widened = (text: string): string =>
  text
    .replace(/[!-~]/g, (letter) => String.fromCharCode(letter.charCodeAt(0) + 0xfee0))
    .replace(/(?<![０-９])[１-９](?=つ)/g, (digit) =>
      '一二三四五六七八九'.charAt(Number(digit.normalize('NFKC')) - 1),
    )
    .replace(/点(?=け[るてたなまよらっ])|(?<=何か)着(?=いて)/g, '付')
    .replace(/(?<=^|(?<![吸す]って)[、。！？「\s])は(?=いて)/g, '履')
    .replace(/(?<![慮方])な(?=くしちゃ)|(?<=[片両]方|全部)な(?=くし)/g, '無');

const digit = '[０-９一二三四五六七八九十]';

/** Where it would take the end of one word and the next for one. */
const cuts = new RegExp(
  [
    // 昨日｜本を, 日曜日｜本屋へ, 今朝｜寝坊した, but of 今日本 only what is no 日本
    '(?<=[昨毎曜]日)(?=本)|(?<=今日)(?=本[をや屋棚社番店人])|(?<=[今毎]朝)(?=[寝家])',
    // 今｜本を読む, いつ｜お会いできますか, 明日｜でかける
    '(?<=今)(?=本[をがは])|(?<=いつ)(?=お[一-龥])|(?<=[日晩夜朝])(?=でかけ)',
    // 田中さんち｜の猫, じゃあ｜また今度
    '(?<=[ん君]ち)(?=の)|(?<=じゃあ)(?=また)',
    // 電車で｜きました and 一人で｜きました, but 駐車できます and 友達が一人できました
    '(?<=(?:電車|自転車|(?<![一-龥])車|バス|タクシー|バイク|新幹線|地下鉄|飛行機|船|(?<!が)[一二三四五]人)で)(?=き(?:ま[しす]|[てた]))',
    // 20時｜の間, 50分｜の試験, but not 三分の一, and 30分｜水に
    `(?<=${digit}時)(?=の間)|(?<=${digit}分)(?=の(?!${digit})|水)`,
    // 椅子に｜かけて, 牡蠣に｜あたって, but 夏から秋にかけて
    '(?<=(?:椅子|いす|イス|ソファー?|ベンチ|ハンガー|壁|肩|火|ご飯|サラダ)に)(?=かけて)',
    '(?<=[蠣キ魚貝]に)(?=あたって)',
    // 高いところ｜が苦手, 袋は｜いる？, お釣りは｜いりません, but かばんに｜はいりません and お風呂｜はいります
    '(?<=[いうくすつぬぶむるた]ところ)(?=が)',
    '(?<=(?:袋|箸|レシート|フォーク|スプーン)は)(?=いる)|(?<=[一-龥ァ-ヺー][りいけ]?(?<!風呂)は)(?=いりま[すせ]|いらな)',
    // In ちょっと｜いいですか and とても｜いい質問 nothing is said, in だれか｜います nothing bought, and いく｜よ is no name.
    '(?<=ちょっと|ちょうど|とても|すごく|一番|もっと|もう)(?=いい)|(?<=(?:だれ|誰|なに|何)か)(?=い[まるたな])|(?<=いく)(?=よ)',
    // 靴を一｜足, but 一足先に
    '(?<=一)(?=足(?![先早お]))',
    // 宿題｜やんなきゃ, 撮って｜いただけますか, 宿題をやって｜くる, 軽くなる｜ほど, 片方｜なくした, もう一枚｜出そう
    '(?=やんな[きくい])|(?<=[てで])(?=いただ[かきくけ])|(?<=をやって)(?=[きこ]|く(?![れだ]))|(?<=[くに]なる)(?=ほど)',
    '(?<=[片両]方)(?=無くし)|(?<=[枚本個])(?=出そう)',
    // この間｜借りた, お風呂｜はいった, お｜付けします, ゴミ｜出しといて, この先｜行き止まり, 洗濯物｜入れて, 二つ｜割ります
    '(?<=この間)(?=借り)|(?<=風呂)(?=はい[っろ])|(?<=お)(?=付け)|(?<=[ゴご][ミみ])(?=出し[てと])|(?<=この先)(?=行き)|(?<=洗濯物)(?=[入干])|(?<=[二三四]つ)(?=割)',
  ].join('|'),
);

/** `isWritten`: whether a letter stood there before we put kanji for kana. */
export function placedTokens(
  text: string,
  isWritten: (place: number) => boolean,
): readonly PlacedToken[] {
  const wide = widened(text);
  let end = 0;
  const tokens = wide.split(cuts).flatMap(anyTokensOf).flatMap(apart);
  return withEndings(tokens).map((token, at, all) => {
    const place = wide.indexOf(token.surface, end); // the tokenizer leaves out blanks
    end = place + token.surface.length;
    const seen = token.surface === 'そう' ? seeming(token, all[at - 1]) : token;
    return placed(seen, text, place, isWritten(place));
  });
}

/**
 * It has 山の上, 木の下, 家の子 and 北の方 as names, のに now as one word and now as two, and begins それではありません as
 * それでは、始めます.
 */
function apart(token: Token, at: number, all: readonly Token[]): readonly Token[] {
  if (token.surface === 'のに') return partsOfNoni();
  if (token.surface === 'それでは' && /^(ある|ない)$/.test(all[at + 1]?.baseForm ?? ''))
    return partsOfSoredewa();
  const [, noun, place] = /^(\p{Script=Han})の([上下中前木子方])$/u.exec(token.surface) ?? [];
  return noun && place ? [noun, 'の', place].flatMap(anyTokensOf) : [token];
}
const partsOfNoni = once(() => anyTokensOf('赤いのに買う').slice(1, 3));
const partsOfSoredewa = once(() => [
  ...anyTokensOf('それ'),
  ...anyTokensOf('これではない').slice(1, 3),
]);

/** 高いそうです and 降るそうです are what people say, 高そう and 降りそう what one sees. */
function seeming(token: Token, before?: Token): Token {
  const { partOfSpeechSubcategory1: kind } = token;
  if (!/^(特殊|接尾)$/.test(kind)) return token;
  const isSaid =
    kind === '特殊'
      ? before?.surface !== 'やす'
      : before?.partOfSpeech === '形容詞' && before.surface.endsWith('い');
  return { ...token, baseForm: isSaid ? 'そうです' : 'そう', partOfSpeechSubcategory1: '接尾' };
}

function placed(token: Token, text: string, place: number, isWritten: boolean): PlacedToken {
  const end = place + token.surface.length;
  const [before, surface] = [text.slice(Math.max(0, place - 12), place), text.slice(place, end)];
  const after = text.slice(end, end + 8);
  const context = `${before}<${surface}>${after}`;
  const [meant, kind] = [meantIn(context, surface, isWritten), token.partOfSpeechSubcategory1];
  // 薬 is no ending in 毎日薬を飲む, and ち is a home in 俺んち. Nothing can be said in いえ、.
  const isMeantNoun = meant?.baseForm
    ? /^(うち|いいえ|ください|によると|よく|けが|\p{Script=Han})$/u.test(meant.baseForm)
    : meant && kind === '接尾';
  return {
    ...token,
    surface,
    reading: meant?.reading ?? token.reading,
    baseForm: meant?.baseForm ?? nameOf(token, before, after),
    partOfSpeech: partOfSpeechIn(context) ?? token.partOfSpeech,
    place,
    isDate: before.endsWith('月'),
    isRough: /(?<!月)[\d一二三四五六七八九]、$/.test(before),
    isSure: meant !== null,
    partOfSpeechSubcategory1: isMeantNoun ? '一般' : kind,
    isNoun: token.partOfSpeech === '動詞' && /^([のがはをにでとも、。]|です|$)/.test(after),
  };
}

/**
 * It hesitates in あの、すみません and ええと, and not in あの白い家. In 理由はない there is none, and no verb is denied.
 */
function partOfSpeechIn(context: string): string | null {
  if (/<あの>[^、。…ー！？\s]/.test(context)) return '連体詞';
  if (/<いえ>、|(^|[。！？「\n]|: )<(え>(えと|[っ、？！…])|なんか>、)/.test(context))
    return '感動詞';
  // It marks nothing in すみませんが.
  if (/ません<が>/.test(context)) return '助詞';
  return /[\p{Script=Han}ァ-ヺ][はも]<ない>/u.test(context) ? '形容詞' : null;
}

/** ｇ behind a number is グラム. In ある日 nothing is there, nor any thing in 人というものは. */
function nameOf(token: Token, before: string, after: string): string {
  const { baseForm, reading, partOfSpeech, partOfSpeechSubcategory1: kind } = token;
  const isThing = baseForm === 'もの' && !before.endsWith('という');
  if (isThing && /^([をがはもやと]|に|ばかり|しか|だけ|から|あ[るっり]|な[いく])/.test(after))
    return '物';
  if (baseForm === 'ある' && partOfSpeech === '連体詞' && !after.startsWith('ん')) return '或る';
  const name = foldJapaneseWidth(baseForm);
  return kind === '接尾' && /^[a-z%]+$/i.test(name) ? reading : name;
}
