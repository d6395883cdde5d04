import type { Scene, Work } from './work';

/**
 * Something of which only the last choice is to be found. Of two devices that is the one that is heard last:
 * here one chooses. Gives what to call once the learner takes it for made.
 */
export function beginChoice(work: Work, { world, window }: Scene, mark: string): () => void {
  const { learnerId } = window;
  const choices = () =>
    world.done.filter((one) => one.work === work && one.learnerId === learnerId);
  const earlier = choices();
  for (const one of earlier) if (one.is === 'made') one.is = 'unsure';
  const done = world.begin(work, window, mark);
  return () => {
    if (choices().at(-1) !== done) return;
    for (const one of earlier) one.is = 'undone';
    done.is = 'made';
  };
}
