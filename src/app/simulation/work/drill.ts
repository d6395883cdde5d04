/*
 * Practises five n3 words without a station and records the session under the word of its first
 * question. The answering itself is done by `practise`, which also decides whether the deed is
 * made. `found` starts from the learner's own deeds and keeps the marks for which the server has
 * an answer.
 */
import type { Drill } from '../../../../server/features/word-practice/word-drills';
import { wordPracticeControllerProvider } from '../../../features/word-practice/word-practice-controller';
import { canAnswer } from '../../../features/word-practice/word-practice-state';
import type { SimulatedWorld } from '../simulated-world';
import { practise } from './ride';
import type { Work } from './work';

const place = wordPracticeControllerProvider(null);

/** Words of a level that no ride asks for. Of each the server knows only the last answer. */
export const drill: Work = {
  weight: 6,
  async do({ world, device, window }) {
    if (window.learnerId === null) return;
    const leave = window.open(place);
    const page = window.ref.control(place);
    await page.open();
    page.setLevel('n3');
    page.setCount(5);
    await page.startSession();
    const word = firstWordOf(world, page.state.sessionId);
    // A second session with the same first word would leave no trace of its own on the server, so
    // it is opened but not answered. Deeds of other learners count here too.
    const isNew = !world.done.some(({ work, mark }) => work === drill && mark === word);
    if (word && isNew && canAnswer(page.state) && window.learnerId !== null) {
      await practise(page, device, world.begin(drill, window, word));
    }
    leave();
  },
  found({ server, done }, learner) {
    const own = done.filter(({ work, learnerId }) => work === drill && learnerId === learner.id);
    const answered = server.part(learner, 'wordAnswers', () => ({}));
    return own.flatMap(({ mark }) => (mark in answered ? [mark] : []));
  },
};

function firstWordOf({ server }: SimulatedWorld, sessionId: string | null): string | undefined {
  // Without a session there is nothing under the key, so the result is undefined and no deed is
  // begun.
  const asked = server.sessions[sessionId ?? '']?.content as Drill | undefined;
  return asked?.questions[0]?.wordId.toString();
}
