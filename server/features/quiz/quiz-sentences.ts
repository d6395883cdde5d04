import { randomUUID } from 'node:crypto';

import { shuffled } from '../../../src/core/practice/shuffled';
import { answerHash } from '../../../src/core/text/answer-hash';
import { both } from '../../../src/core/text/language';
import type { QuizToken } from '../../../src/features/quiz/data/quiz-question';
import type { Cloze } from '../../content/grammar';
import { inKana, itemsIn, piecesOf, withoutReadings } from '../../content/text-tables';
import { clozeChoices } from '../../practice/questions';
import {
  choiceQuestion,
  gap,
  written,
  type Ask,
  type AskedQuestion,
} from '../../practice/quiz-question';
import type { Told } from '../../shared/reply';

// Questions on sentences, each made from a line of a file or a sentence of a grammar point.

const choicesOf = (cloze: Pick<Cloze, 'answers' | 'wrong'>) => {
  const { choices, correctIndex } = clozeChoices(cloze);
  return { choices: choices.map(written), correctIndex };
};

const instructions = {
  particle: both('Choose the particle', 'Pilih partikelnya'),
  word_form: both('Choose what fits', 'Pilih yang cocok'),
};

export const gapQuestion =
  (type: keyof typeof instructions) =>
  (cloze: Cloze): Ask =>
  (locale) => {
    const sentence = cloze.sentence.replace('{blank}', gap);
    return choiceQuestion(type, choicesOf(cloze), {
      instruction: instructions[type][locale],
      sentence: withoutReadings(sentence),
      sentenceKana: inKana(sentence),
      sentenceTokens: piecesOf(sentence),
    });
  };

/** What is said | the answer | answers that do not fit. */
export const conversation =
  ([line = '', right = '', wrong]: readonly string[]): Ask =>
  (locale) =>
    choiceQuestion('conversation', choicesOf({ answers: [right], wrong: itemsIn(wrong) }), {
      instruction: both('What does Ken answer?', 'Apa jawaban Ken?')[locale],
      dialog: [
        {
          speaker: 'Sari',
          text: withoutReadings(line),
          kana: inKana(line),
          tokens: piecesOf(line),
        },
        { speaker: 'Ken', text: gap },
      ],
    });

/** A sentence with {what is asked about} | what says nearly the same | what does not. */
export const similarity =
  ([context = '', right = '', wrong]: readonly string[]): Ask =>
  (locale) => {
    const [before = '', target = '', after = ''] = context.split(/[{}]/);
    const whole = before + target + after;
    return choiceQuestion(
      'vocab_similarity',
      choicesOf({ answers: [right], wrong: itemsIn(wrong) }),
      {
        instruction: both('Which says nearly the same?', 'Mana yang artinya hampir sama?')[locale],
        context: withoutReadings(whole),
        contextKana: inKana(whole),
        contextTokens: [
          ...piecesOf(before),
          ...piecesOf(target).map((piece): Told<QuizToken> => ({ ...piece, isTarget: true })),
          ...piecesOf(after),
        ],
        targetWord: withoutReadings(target),
        targetWordKana: inKana(target),
      },
    );
  };

/** Its/pieces/in order | another order that is right as well, such as 213 | English | Indonesian. */
export const sentenceOrder =
  ([sentence = '', otherOrder = '', en = '', id = '']: readonly string[]): Ask =>
  (locale): AskedQuestion => {
    const fragments = sentence.split('/');
    const other = Array.from(otherOrder, (place) => fragments[Number(place) - 1] ?? '');
    const accepted = [fragments, other]
      .filter((order) => order.length > 0)
      .map((order) => order.map(withoutReadings).join('/'));
    const nonce = randomUUID();
    const mixed = shuffled(fragments);
    return {
      shown: {
        type: 'sentence_order',
        instruction: both(en, id)[locale],
        fragments: mixed.map(withoutReadings),
        fragmentsKana: mixed.map(inKana),
        fragmentsTokens: mixed.map(piecesOf),
        nonce,
        orderTokens: accepted.map((order) => answerHash(nonce, order)),
      },
      accepted,
    };
  };
