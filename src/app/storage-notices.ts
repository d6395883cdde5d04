import { storageProblem } from '../core/data/database/provider';
import { storageCopy } from '../core/data/database/storage-copy';
import { noticeProvider } from '../core/design/overlay/notices';
import { Prefs, type TextStorage } from '../core/platform/prefs';
import type { Container } from '../core/state/container';
import type { Ref } from '../core/state/ref';

/** The short texts beside the database. When there is no room for one, the learner hears that too. */
export const textsIn =
  (storage: TextStorage) =>
  (ref: Ref): Prefs =>
    new Prefs(storage, ref.control(storageProblem).tellOfText);

/** Tells the learner when the device does not keep what they do, whatever page they are on. */
export function tellStorageProblems(container: Container): void {
  container.listen(storageProblem, (problem) => {
    if (problem) container.control(noticeProvider).show({ text: storageCopy[problem] });
  });
}
