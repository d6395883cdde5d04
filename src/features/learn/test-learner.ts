/*
 * Drives the learn path and the lesson player from tests, with no page rendered. begin opens a
 * learner on the store that memoryStore gives; play then holds a subscription to one lesson, and
 * its returned object reads the container anew at each access, so state is current after advance.
 * path subscribes just long enough to read the list once.
 */
import { TestDevice } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { memoryStore } from '../../core/data/database/memory-store';
import { learnControllerProvider } from './path/learn-controller';
import { buildPathNodes } from './path/path-nodes';
import { lessonControllerProvider } from './player/lesson-controller';
import { LessonPlayerState } from './player/lesson-player-state';

/** A learner who follows the path, for tests. */
export class PathLearner extends TestLearner {
  private leave = () => {};

  static async begin(device = new TestDevice()): Promise<PathLearner> {
    const { store, db } = await memoryStore();
    const learner = new PathLearner(device, db, store);
    await learner.open();
    return learner;
  }

  /** Opens a lesson, or the same one anew. */
  async play(slug: string) {
    // The old subscription goes before the new one is taken, so that the same slug is not held by
    // this learner in between.
    this.leave();
    await this.settle();
    const lesson = lessonControllerProvider(slug);
    const { container } = this;
    this.leave = container.subscribe(lesson, () => {});
    await this.settle();
    return {
      get state() {
        return container.read(lesson) ?? new LessonPlayerState({});
      },
      get controller() {
        return container.control(lesson);
      },
      /** Goes on as a learner does who passes each exercise. */
      advance: async (steps: number) => {
        for (let step = 0; step < steps; step++) {
          // Read inside the loop because each advance can change the current step. Its blocks have
          // their gates satisfied first; with no document or step there are no gates, and the
          // advance is still tried.
          const { lesson: document, current } = container.read(lesson) ?? {};
          for (const { blockIndex } of document?.steps[current ?? 0]?.blocks ?? []) {
            container.control(lesson).satisfyStepGate(blockIndex);
          }
          await container.control(lesson).advanceLessonStep();
        }
        await this.settle();
      },
    };
  }

  /** The lessons and assessments of the path, each with its state. */
  async path(): Promise<readonly string[]> {
    const stop = this.container.subscribe(learnControllerProvider, () => {});
    await this.settle();
    const path = this.container.read(learnControllerProvider)?.overview?.path;
    stop();
    return path ? buildPathNodes(path).map(({ ref, state }) => `${ref} ${state.status}`) : [];
  }
}
