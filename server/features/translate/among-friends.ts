import type { AnnotatedText } from '../../content/text-tables';
import { isSaid, readyRules, type Rule } from './said-alike';

/** What friends say in other words, or run together, wherever they do. */
const shorter = readyRules([
  ['私[わたし]', '俺[おれ]', '僕[ぼく]', 'あたし'],
  ['いいえ', 'ううん', 'いや'],
  ['はい', 'うん'],
  ['大丈夫[だいじょうぶ]', 'オッケー', 'OK', '平気[へいき]'],
  ['とても', 'すごい', 'めっちゃ'],
  ['あまり', 'あんまり'],
  ['本当[ほんとう]', 'ほんと'],
  ['ごめん', 'すまん', '悪[わる]い', '悪[わる]かった'],
  ['ありがとう', 'サンキュー'],
  [/([てで])い([るたなてかこきくっ])/g, '$1$2'],
  [/て行\[い\]([かこきくっ])/g, 'て$1'],
  [/てお([くいかこ])/g, 'と$1'],
  [/でお([くいかこ])/g, 'ど$1'],
  [/てしま([うっいわ])/g, 'ちゃ$1'],
  [/でしま([うっいわ])/g, 'じゃ$1'],
  [/では(な)/g, 'じゃ$1'],
  [/ので/g, 'んで'],
  [/と(言|思|聞|決|いう)/g, 'って$1'],
  [/([いうくぐすつぬぶむるただな])のだ/g, '$1んだ'],
]);

/** The text with what is shorter in the answer: 見てる for 見ている. */
export const asShortAs = (answer: string, text: AnnotatedText): AnnotatedText =>
  shorter.reduce(
    (said, [long, ...short]) =>
      said.replaceAll(long, (all: string) => {
        const others = short.map((instead) => all.replace(long, instead));
        return others.find((other) => isSaid(answer, '', other)) ?? all;
      }),
    text,
  );

const musts = ['なければ', 'なきゃ', 'なくては', 'なくちゃ', 'ないと'];

/** What friends leave out. */
const leftOut: readonly Rule[] = [
  [/^(?!.*[私俺僕母父姉兄妹弟彼])/g, '私[わたし]', '俺[おれ]', '僕[ぼく]'],
  [/[私俺僕]\[[^\]]+\][がは]/gu, ''],
  [/は(?=[^、。])/g, 'って', 'なら'],
  [/(?<=[\]ぁ-んァ-ー])(?:は|[をが](?=[^、。]))/gu, ''],
  [/(?<=[\]ァ-ー])[にへ](?=行\[|来\[|帰\[|乗\[|間\[ま\]に)/gu, ''],
  ['さん', '', 'くん', '君[くん]', 'ちゃん'],
  [/(?:と|って)言\[い\](?:う|った|ってい?る)/g, 'って', 'んだって'],
  [/(?:と|って)いう/g, 'って'],
  [/んだ(?=が|けど)/g, ''],
  [/かもしれない/g, 'かも'],
  [/お(?=金\[|店\[)/g, ''],
  [/(?:から|ので|んで)(?=、)/g, 'し'],
  [
    new RegExp(`(?:${musts.join('|')})(?:なら|いけ)ない`, 'g'),
    ...musts.flatMap((must) => [must, `${must}いけない`, `${must}ならない`, `${must}だめ`]),
  ],
];

const end = '(?=[。？])';
const plain = '(?<=[いうくぐすつぬぶむるただ])';

const hearsay = (...before: readonly string[]) => [
  'らしい',
  'みたいだ',
  ...before.flatMap((one) => [`${one}って`, `${one}そうだ`]),
];

const pleas = [
  'くれ',
  'くれる？',
  'くれない？',
  'もらえる？',
  'もらえない？',
  'ほしい',
  'ちょうだい',
];

/** How friends end a sentence. */
const endings: readonly Rule[] = [
  [/だ(?=って)/g, ''],
  [/か。/g, '？', 'の？', 'のか。', 'の。', 'かな。'],
  [/？/g, 'の？'],
  [new RegExp(`(?:だそうだ|らしい)${end}`, 'g'), ...hearsay('だ', 'なんだ')],
  [new RegExp(`${plain}そうだ${end}`, 'g'), ...hearsay('', 'んだ')],
  [/ちょうだい|お願\[ねが\]い/g, 'お願[ねが]い', ...pleas],
  [new RegExp(`(?<=[てで])${end}`, 'g'), ...pleas],
  [new RegExp(`(?<=だめ)${end}`, 'g'), 'だ'],
  [new RegExp(`(?<!ん)だ${end}`, 'g'), '', 'なんだ', 'なの', 'なんだけど', 'だけど'],
  [new RegExp(`(?:んだ|${plain})${end}`, 'g'), '', 'んだ', 'の', 'んだけど', 'けど', 'から'],
  [new RegExp(`${plain}(?=けど|が、)`, 'g'), 'んだ'],
  [/た(?=[。ん])/g, 'ちゃった', 'ちゃって'],
  [/(?<=[ちじ]ゃ)った(?=。)/g, 'って'],
  [/(?<=[こごそとのぼもろよ])うか?(?=。)/g, 'っか'],
  [/て(?![いお])/g, 'ちゃって'],
  [/(?<=\][んい])だ(?=[。ん])/g, 'じゃった'],
  [/(?<=\][んい])で(?![いお])/g, 'じゃって'],
  ['のもの', 'の'],
];

export const amongFriends = readyRules([...leftOut, ...endings]);
