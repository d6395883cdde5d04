import { translationPractice } from '../../../../server/features/translate/translation';
import { BestScores } from '../../../../server/practice/best-scores';
import { hasCheckInFlight, passageOf } from '../../../core/practice/text/text-state';
import { typedTexts } from '../../../core/practice/typed-texts';
import {
  draftKeyOf,
  translationEditorControllerProvider,
} from '../../../features/translate/editor/editor-controller';
import type { TranslationEditorState } from '../../../features/translate/editor/editor-state';
import type { Scene, Work } from './work';

/** Few, so that there is more than one attempt at each. */
const ids = translationPractice.texts.slice(0, 4).map(({ id }) => id);

/** Nobody has chosen from which language: it is that of the interface. */
const draftOf = (id: string) => draftKeyOf(id, 'en');

/** A text that is typed to be checked: it stays on the device until it is, and counts once. */
export const translation: Work = {
  weight: 8,
  do: (scene) => translate(scene, scene.world.dice.pick(ids) ?? ''),
  found({ server }, learner) {
    const scores = new BestScores(server, learner, 'translation');
    return ids.flatMap((id) => {
      const length = scores.of(draftOf(id))?.attemptCount ?? 0;
      return Array.from({ length }, () => id);
    });
  },
  async finish(scene) {
    const typed = scene.window.ref.read(typedTexts('translate'));
    const unsent = ids.filter((id) => typed.read(draftOf(id)).isUnfinished);
    await Promise.all(unsent.map((id) => translate(scene, id)));
  },
};

/** Whoever finds an unfinished text sends that. A guest only types: whoever signs in next goes on with it. */
async function translate({ world, window }: Scene, id: string): Promise<void> {
  const page = translationEditorControllerProvider(id);
  const leave = window.open(page);
  await window.sees(page, (state) => !!passageOf(state) || !!state.session.failure);
  const editor = window.ref.control(page);
  if (canSubmit(editor.state)) {
    const typed = window.ref.read(typedTexts('translate'));
    const about = draftOf(id);
    const { isUnfinished, text } = typed.read(about);
    const written = isUnfinished ? text : `私は${world.done.length}です`;
    const done = isUnfinished ? null : world.begin(translation, window, id);
    const isGuest = window.learnerId === null;
    const checking = isGuest ? typed.write(about, written) : editor.submit(written);
    if (done && typed.read(about).text === written) done.is = 'made';
    await checking;
  }
  leave();
}

const canSubmit = (state: TranslationEditorState) => !!passageOf(state) && !hasCheckInFlight(state);
