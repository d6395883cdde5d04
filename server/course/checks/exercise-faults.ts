import { isKanaOnly } from '../../../src/core/text/kana';
import { inKana, itemsIn, withoutReadings } from '../../content/text-tables';
import type { BlockText } from '../lesson-text';
import { spokenSound } from './sound';

/** What makes an exercise impossible or pointless. */
export function exerciseFaults(block: BlockText): readonly string[] {
  return checks[block.type]?.(block) ?? [];
}

const checks: { readonly [type: string]: (block: BlockText) => readonly string[] } = {
  dialogue: ({ items }) => speakerFaults(items.map(([line = '']) => line.split(':')[0] ?? '')),
  persona_drill: ({ columns, items }) =>
    items.flatMap(([cue = '', right = '']) => {
      const options = new Set(itemsIn(columns[0]).map(withoutReadings));
      return [
        ...(options.size < 3 ? [`fewer than three options: ${cue}`] : []),
        ...(options.has(withoutReadings(right))
          ? []
          : [`only offered where it is right: ${right}`]),
      ];
    }),
  true_false: ({ items }) =>
    new Set(items.map(([statement]) => statement?.charAt(0))).size < 2
      ? ['all statements alike']
      : [],
  pattern_matrix: ({ columns: [template = ''], items }) =>
    Array.from(template.matchAll(/\{(\d+)\}/g), ([, slot = '']) => slot)
      .filter((slot) => items.filter(([position]) => position === slot).length < 2)
      .map((slot) => `nothing to swap at ${slot}: ${template}`),
  comic_bubble_fill: ({ items }) => [
    ...items.flatMap(([line = '', ...hints]) => gapFaults(line, hints)),
    ...shownAnswers(items.map(([line = '']) => inKana(line))),
  ],
  listening_pick: ({ columns: [script = '', , , choices] }) =>
    hearingFaults(script, itemsIn(choices)),
};

/** Who speaks is only seen from the side, and a third speaker shares it with the first. */
function speakerFaults(speakers: readonly string[]): readonly string[] {
  const inOrder = [...new Set(speakers)];
  const sideOf = (speaker: string) => inOrder.indexOf(speaker) % 2;
  return speakers.flatMap((speaker, at) => {
    const before = speakers[at - 1] ?? speaker;
    const isAlike = before !== speaker && sideOf(before) === sideOf(speaker);
    return isAlike ? [`${before} and ${speaker} seem to be one speaker`] : [];
  });
}

function gapFaults(line: string, hints: readonly string[]): readonly string[] {
  const gaps = Array.from(line.matchAll(/\{([^}]*)\}/g), ([, gap = '']) => gap);
  const answers = gaps.flatMap((gap) => gap.split('/'));
  const isGiven = (answer: string) =>
    hints.some((hint) => hint.includes(withoutReadings(answer)) || hint.includes(inKana(answer)));
  return [
    ...(gaps.length > 1 || (hints.length > 0 && gaps.length === 0) ? [`not one gap: ${line}`] : []),
    ...answers
      .filter((one) => one === '' || /[。、？]/.test(one))
      .map(() => `a mark in the gap: ${line}`),
    ...answers.filter(isGiven).map((answer) => `the hint holds the answer: ${answer}`),
  ];
}

/** All lines of a scene are seen at once. A single letter stands in any line, and so does です. */
function shownAnswers(lines: readonly string[]): readonly string[] {
  const seen = lines.map((line) => line.replace(/\{.*\}/, '＿'));
  return lines
    .flatMap((line) => /\{([^/}]+)/.exec(line)?.[1] ?? [])
    .filter((answer) => answer.length > 1 && answer !== 'です')
    .filter((answer) => seen.some((line) => line.includes(answer)))
    .map((answer) => `the scene shows the answer: ${answer}`);
}

function hearingFaults(script: string, choices: readonly string[]): readonly string[] {
  const labels = choices.map((choice) => inKana(choice.replace('*', '')));
  const right = choices.findIndex((choice) => choice.startsWith('*'));
  const isOne = choices.filter((choice) => choice.startsWith('*')).length === 1;
  if (!isOne || new Set(labels.map(spokenSound)).size < labels.length)
    return [`not one is right: ${script}`];
  if (!labels.every(isKanaOnly)) return []; // a question about the meaning
  const heard = labels.map((label) => spokenSound(label) === spokenSound(inKana(script)));
  return heard.indexOf(true) === right ? [] : [`another choice is heard: ${script}`];
}
