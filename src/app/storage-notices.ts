import { storageProblem } from '../core/data/database/provider';
import { storageCopy } from '../core/data/database/storage-copy';
import { noticeProvider } from '../core/design/overlay/notices';
import type { Container } from '../core/state/container';

/** Tells the learner when the device does not keep what they do, whatever page they are on. */
export function tellStorageProblems(container: Container): void {
  container.listen(storageProblem, (problem) => {
    if (problem) container.control(noticeProvider).show({ text: storageCopy[problem] });
  });
}
