/*
 * Writes a text into the draft of the learner's feedback conversation and sends it as a reply. The
 * text is its own mark, and `found` looks for it among the replies of the first thread. `do`
 * brings a new text, while `finish` passes null and so sends what an earlier attempt has left in
 * the draft.
 */
import { Threads } from '../../../../server/shared/feedback-threads';
import type { Learner } from '../../../../server/shared/world';
import { draftPlace } from '../../../core/data/draft';
import { ownPrefs } from '../../../core/platform/prefs';
import { sendReply } from '../../../features/social/feedback/feedback-conversation';
import { feedbackDraft } from '../../../features/social/feedback/feedback-draft';
import type { SimulatedWorld } from '../simulated-world';
import type { Scene, Work } from './work';

/** A text for others: it is a draft until it has arrived. */
export const letter: Work = {
  weight: 8,
  do: (scene) => writeAndSend(scene, `letter ${scene.world.trace.length}`),
  found: ({ server }, learner) =>
    (new Threads(server, learner).all[0]?.replies ?? []).map(({ body }) => body),
  finish: (scene) => writeAndSend(scene, null),
};

/** Whoever finds a text that has not arrived sends that. */
async function writeAndSend({ world, window }: Scene, text: string | null): Promise<void> {
  const learner = world.learners.find(({ id }) => id === window.learnerId);
  if (!learner) return;
  const { id } = conversationOf(world, learner);
  const page = feedbackDraft(String(id));
  const leave = window.open(page);
  const draft = window.ref.control(page);
  // A text left over is neither overwritten nor recorded a second time: its deed was begun when it
  // was written.
  if (draft.state.text === '' && text !== null) {
    const done = world.begin(letter, window, text);
    draft.write({ text });
    // The deed is made when the draft can be read back from the prefs, before anything is sent;
    // from then on the text must not get lost, even if sending fails.
    const kept = window.ref.read(ownPrefs).readJson(draftPlace(`feedbackDraft ${id}`));
    if (kept?.text === text) done.is = 'made';
  }
  if (draft.state.text !== '') await sendReply(window.ref, id);
  leave();
}

/**
 * The conversation must exist before its id can name the draft, so the first use begins one.
 */
function conversationOf({ server }: SimulatedWorld, learner: Learner) {
  const threads = new Threads(server, learner);
  return threads.all[0] ?? threads.begin({ category: 'general', message: 'Hello' });
}
