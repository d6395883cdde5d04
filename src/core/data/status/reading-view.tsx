import type { ReactNode } from 'react';

import { ErrorStateView } from '../../design/components/error-state';
import { StaleNote } from '../../design/components/stale-note';
import type { ApiFailure } from '../../network/failure';
import { to } from '../../places';
import { useRouter } from '../../router/context';
import { useWhenShown } from '../../router/page-refresh';
import type { Provider } from '../../state/provider';
import { useNotifier, useScope } from '../../state/react';
import { useText, type Both } from '../../text/language';
import type { Reader, Reading } from '../reading';

import styles from './reading-view.module.css';

/** Draws something that the server tells: on its way, not to be had, or there, and then how new it is. */
export function ReadingView<T, K>({
  of,
  skeleton,
  missing,
  failed,
  failedTitle,
  onRetry,
  note,
  children,
}: {
  of: Provider<Reading<T>, Reader<T, K>>;
  /** In the shape of what is coming. */
  skeleton: ReactNode;
  /** In place of what does not exist, or not for this learner. */
  missing?: ReactNode;
  /** For a part of a page, where a line says enough. */
  failed?: (again: () => void, failure: ApiFailure) => ReactNode;
  /** What could not be read; else the reason stands there. */
  failedTitle?: Both;
  /** Where another try reads more than this. */
  onRetry?: () => void;
  /** In place of "This is what last loaded."; null where the page says it already. */
  note?: Both | null;
  children: (value: T) => ReactNode;
}) {
  const t = useText();
  const router = useRouter();
  const [{ known, failure, stale }, reader] = useNotifier(of);
  const again = onRetry ?? (() => void reader.refresh());
  if (known) {
    return (
      <>
        {stale && note !== null && (
          <div className={styles.note}>
            <StaleNote cause={stale} onRetry={again} {...(note && { text: note })} />
          </div>
        )}
        {children(known.value)}
      </>
    );
  }
  if (!failure) return <div aria-busy="true">{skeleton}</div>;
  if (missing && failure.is === 'notFound') return missing;
  if (failed) return failed(again, failure);
  return (
    <ErrorStateView
      failure={failure}
      titleOverride={failedTitle && t(failedTitle)}
      onRetry={again}
      onSignIn={() => router.go(to('/auth/login'))}
      onGoHome={() => router.go(to('/'))}
    />
  );
}

/** For a page that is left and looked at again: much may have changed meanwhile, here or elsewhere. */
export function useKeptFresh(
  ...readings: readonly Provider<Reading<unknown>, { refresh(): Promise<void> }>[]
): void {
  const scope = useScope();
  useWhenShown(() => {
    // What is still on its way is fresh anyway.
    for (const one of readings) if (!scope.read(one).isLoading) void scope.control(one).refresh();
  });
}

/** For a pull on the page: reads all of these again. */
export function useRefresh(
  ...readings: readonly Provider<unknown, { refresh(): Promise<void> }>[]
): () => Promise<unknown> {
  const scope = useScope();
  return () => Promise.all(readings.map((one) => scope.control(one).refresh()));
}
