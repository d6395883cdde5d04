import { once } from '../../src/core/text/once';
import { allGrammarPoints } from '../content/grammar';
import { withoutReadings, type AnnotatedText } from '../content/text-tables';
import { sentencesOf } from './level-texts';

const sentence = /[^。！？\n]+[。！？]?/g;

/** What learners have before them, also where a card still hides its answer. */
const ownSentences = once(() => {
  const cards = allGrammarPoints.flatMap(({ clozes }) => clozes.map((cloze) => cloze.sentence));
  const texts = [
    ...sentencesOf('N5'),
    ...sentencesOf('N4'),
    ...cards.map((card) => card.replace('{blank}', '＿＿＿')),
  ];
  const sentences = texts.flatMap((text) => text.match(sentence) ?? []);
  return new Map(sentences.map((one) => [withoutReadings(one), one]));
});

/** Our own sentences are read as we have written above them, wherever they stand in a text. */
export const withOwnReadings = (text: string): AnnotatedText =>
  text.replaceAll('[', '［').replace(sentence, (one) => ownSentences().get(one) ?? one);
