import { dictionary } from '../server/content/dictionary';
import { otherSentences } from '../server/content/sentences';
import { inKana, withoutReadings, type AnnotatedText } from '../server/content/text-tables';
import { allWords, type Word } from '../server/content/words';
import { sentencesOf } from '../server/course/level-texts';
import { places } from '../server/course/outline';
import { formsOf } from '../server/japanese/kana/forms';

/** Those of the course, and the taught words in the forms and the company in which people use them. */
export async function manySentences(): Promise<ReadonlySet<string>> {
  const texts = [...sentencesOf('N5'), ...sentencesOf('N4'), ...textsOfLessons()];
  const own = texts.flatMap((text) => text.match(/[^。！？]+[。！？]?」?/g) ?? []);
  const others = (await otherSentences()).map(({ japanese }) => japanese);
  const made = (await Promise.all(allWords.map(sentencesWith))).flat();
  return new Set([...[...own, ...others, ...made].map(withoutReadings), ...own.map(inKana)]);
}

/** Without who speaks, and with the first answer in each gap. */
const textsOfLessons = (): readonly AnnotatedText[] =>
  places
    .flatMap(({ lesson }) => lesson.steps.flatMap(({ blocks }) => blocks))
    .flatMap(({ columns, items }) => [...columns, ...items.flat()])
    .map((text) => text.replace(/^.*: /, '').replace(/\{([^/}]*)[^}]*\}/g, '$1'))
    .filter((text) => /[ぁ-ん]/.test(text) && !/[a-z{}…,]/i.test(text));

/**
 * Each line begins with the classes of words that it is for, or with the parts of them that `formsOf` names. For ～
 * stands the word, for … what its example has before it.
 */
const frames = `
  n ～で来ました ～に行きました ～をください ～を持ってきてください ～だけです ～しかありません ～ばかり見ていました
  n ～のために働きました ～でもいいです ～ではありません ～のほうが好きでした ～があって、よかった この～は高かった
  ctr 三～あります 二～ください 五～しかない 何～ですか 四～ぐらい休みました もう一～だけ
  adj-na ～な人です ～になりました ～なのはどれですか ～かもしれません ～だったのに、やめました
  adjective …～いかもしれません ～いのはどれですか もっと～いものを買った ～くなりました ～くてもいいです …～かったです
  v1,v5,vk,vs …～ために来ました …～前に休みます …～かもしれません …～のは楽しかったです …～だけでいいです
  stem,t,d …～てください …～ています …～てきました …～てしまいました …～てくれました …～てもいいです
  stem,t,d 昨日、…～た …～たことがあります …～たばかりです …～たら、電話して …～たのに、来ませんでした
  stem,a …～ないでください もう…～なくてもいいです …～ないと困ります
  stem,i …～たいです …～に行きます …～すぎました …～やすいです
  stem,i 一時間～ました 一人で～ます 友達と～ました 何か～ますか 全部～ました
  e …～ばいいです`
  .trim()
  .split('\n')
  .map((line) => line.trim().split(' '));

async function sentencesWith({ id, writing, wordClass, example }: Word) {
  const entry = (await dictionary()).byId.get(id);
  const forms = entry ? formsOf(entry) : [];
  const parts = [{ joint: wordClass, writing: writing.replace('～', '') }, ...forms];
  const before = new RegExp(`([^はがをにでへと、。]+[をがにで])${writing.slice(0, -1)}`);
  const [, company = ''] = before.exec(withoutReadings(example.japanese)) ?? [];
  return frames.flatMap(([names = '', ...texts]) =>
    parts
      .filter(({ joint }) => names.split(',').includes(joint))
      .flatMap(({ joint, writing: part }) =>
        (joint === 'd' ? texts.map(voiced) : texts).map((text) =>
          text.replace('～', part).replace('…', company),
        ),
      ),
  );
}

/** 食べてください, but 飲んでください. */
const voiced = (frame: string) => frame.replace('～て', '～で').replace('～た', '～だ');
