import { once } from '../../src/core/text/once';
import { itemsIn, rowsOf } from './text-tables';

/**
 * The package is in English. This is what its words mean in Indonesian, as lines of text: writing/reading | the first
 * meaning | the second, each as "cinta; kasih sayang". What our own lists say stays empty.
 */
export const meaningsInIndonesian = once(
  (): ReadonlyMap<string, readonly (readonly string[])[]> =>
    new Map(
      ['n5', 'n4', 'n3', 'n2', 'n1']
        .flatMap((level) => rowsOf(`indonesian/${level}.txt`))
        .map(([name = '', ...senses]) => [name, senses.map((sense) => itemsIn(sense, ';'))]),
    ),
);

/** Of the kanji that we don't teach: kanji | Indonesian. */
export const kanjiInIndonesian = once(
  (): ReadonlyMap<string, readonly string[]> =>
    new Map(rowsOf('indonesian/kanji.txt').map(([kanji = '', id]) => [kanji, itemsIn(id)])),
);

/** Of examples, those fit for a class: Japanese | Indonesian. */
export const sentencesInIndonesian = once(
  (): ReadonlyMap<string, string> =>
    new Map(rowsOf('indonesian/sentences.txt').map(([japanese = '', id = '']) => [japanese, id])),
);
