import type { SubstitutionAlternative } from '../../src/features/learn/blocks/pattern-matrix';
import { itemsIn } from '../content/text-tables';
import type { Told } from '../shared/reply';
import { typedFor } from './gap-answers';
import type { Page } from './page';
import { cellOf, type BlockWriter, type ToldBlock, type ToldItem } from './text-blocks';

/** What practises sentences, by the name of the block. */
export const exerciseBlocks: { readonly [type: string]: BlockWriter } = {
  pattern_matrix: ({ columns: [template = ''], items }, page): ToldBlock<'PatternMatrixBlock'> => {
    const positions = new Set(items.map(([position]) => Number(position)));
    const slots = Array.from(positions, (position): ToldItem<'PatternMatrixBlock', 'slots'> => ({
      position,
      alternatives: items
        .filter(([at]) => Number(at) === position)
        .map(([, japanese = '', ...meaning]): Told<SubstitutionAlternative> => ({
          ...page.japanese(japanese),
          translation: page.text(meaning, 0),
        })),
    }));
    return { template: page.plain(template), slots, showTranslation: true };
  },
  persona_drill: ({ columns, items }, page): ToldBlock<'PersonaDrillBlock'> => ({
    readings: page.readings(items.map(([cue = '']) => cue)),
    distractors: itemsIn(columns[0]).map((one) => page.plain(one)),
    prompts: items.map(
      ([cue = '', expected = '', ...why]): ToldItem<'PersonaDrillBlock', 'prompts'> => ({
        cue: page.japanese(cue).japanese,
        expected: page.plain(expected),
        explanation: page.text(why, 0),
      }),
    ),
  }),
  comic_bubble_fill: ({ items }, page): ToldBlock<'ComicBubbleFillBlock'> => {
    const whole = items.flatMap(([line = '']) => (gap.test(line) ? [] : [line]));
    const panels = items.map(([line = '', ...hint]) => panelOf(line, page.text(hint, 0), page));
    return { readings: page.readings(whole), panels };
  },
  listening_pick: (
    { columns: [script = '', ...columns] },
    page,
  ): ToldBlock<'ListeningPickBlock'> => {
    const choices = itemsIn(columns[2]);
    const labels = choices.map((choice) => choice.replace('*', ''));
    return {
      readings: page.readings(labels.filter(isJapanese)),
      prompt: page.text(columns, 0),
      ttsScript: page.japanese(script).japanese,
      choices: labels.map((label) => choiceOf(label, page)),
      correctIndex: choices.findIndex((choice) => choice.startsWith('*')),
    };
  },
  true_false: ({ items }, page): ToldBlock<'TrueFalseBlock'> => {
    const texts = items.map(([statement = '']) => statement.slice(2));
    const statements = items.map(
      ([statement = '', ...meaning], index): ToldItem<'TrueFalseBlock', 'statements'> => ({
        japanese: page.japanese(texts[index] ?? '').japanese,
        translation: page.text(meaning, 0),
        isTrue: statement.startsWith('+'),
      }),
    );
    return { readings: page.readings(texts), statements };
  },
  self_intro_builder: (
    { columns: [template = ''], items },
    page,
  ): ToldBlock<'SelfIntroBuilderBlock'> => ({
    readings: page.readings(items.flatMap(([, , , suggestions]) => itemsIn(suggestions))),
    template: page.plain(template),
    slots: items.map(([key, ...columns]): ToldItem<'SelfIntroBuilderBlock', 'slots'> => ({
      key,
      label: page.text(columns, 0),
      suggestions: itemsIn(columns[2]).map((one) => page.japanese(one).japanese),
    })),
  }),
};

/** As in 犬はどこに{いますか}。 Other right answers stand behind a slash. */
const gap = /\{(.+)\}/;

function panelOf(
  line: string,
  hint: string,
  page: Page,
): ToldItem<'ComicBubbleFillBlock', 'panels'> {
  const answers = gap.exec(line)?.[1]?.split('/');
  if (!answers) return { japanese: page.japanese(line).japanese };
  // Whoever asks for the answer is shown the first.
  const forms = [page.plain(answers[0] ?? ''), ...answers.flatMap(typedFor)];
  const japanese = page.plain(line.replace(gap, '＿＿＿'));
  return { japanese, acceptedAnswers: [...new Set(forms)], hint };
}

const isJapanese = (text: string) => /[ぁ-ヿ\p{Script=Han}]/u.test(text);

/** A choice that is no Japanese is drawn as the name of a person would be. */
const choiceOf = (label: string, page: Page): ToldItem<'ListeningPickBlock', 'choices'> =>
  isJapanese(label) ? { label: page.japanese(label).japanese } : { personaId: cellOf(label, page) };
