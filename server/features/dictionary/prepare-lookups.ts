import { setTimeout as pause } from 'node:timers/promises';

import { dictionary } from '../../content/dictionary';
import { soundedWords } from '../../japanese/kana/sounded-words';
import { textWords } from '../../japanese/text-words';
import { searchWords } from '../../search/search';
import { examplesOf } from './examples';

const steps: readonly (() => unknown)[] = [
  dictionary,
  () => searchWords('a'),
  async () => Promise.all((await searchWords('平和')).slice(0, 1).map(examplesOf)),
  soundedWords,
  () => textWords('猫'),
  () => searchWords('zzzz'), // what nothing is found for is looked up in every way
];

/** Loads what takes seconds before anybody looks something up. Requests are answered between the steps. */
export async function prepareLookups(): Promise<void> {
  for (const step of steps) {
    await pause(100, undefined, { ref: false });
    await step();
  }
}
