import type { ReactNode } from 'react';

import type { Reader, Reading } from '../../../core/data/reading';
import { ReadingView } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { PageFrame } from '../../../core/design/components/page-frame';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import type { Provider } from '../../../core/state/provider';
import { useWatch } from '../../../core/state/react';
import { formatLongDate } from '../../../core/text/format';
import { both } from '../../../core/text/language';
import { DictionaryCredit } from '../dictionary-credit';

import styles from './entry.module.css';

/** The page of a word or a kanji. Without a connection it says from when it is. */
export function EntryView<T, K>({
  of,
  skeleton,
  children,
}: {
  of: Provider<Reading<T>, Reader<T, K>>;
  skeleton: ReactNode;
  children: (value: T) => ReactNode;
}) {
  const router = useRouter();
  const fetchedAt = useWatch(of, ({ known }) => known?.fetchedAt ?? null);
  const from = (locale: 'en' | 'id') => formatLongDate(fetchedAt ?? 0, locale);
  const note = both(`This was loaded on ${from('en')}.`, `Ini dimuat pada ${from('id')}.`);
  return (
    <PageFrame>
      <BackLink fallback={to('/dictionary')} />
      <ReadingView
        of={of}
        skeleton={skeleton}
        {...(fetchedAt !== null && { note })}
        failed={(again, failure) => (
          <ErrorStateView
            failure={failure}
            onRetry={again}
            onSignIn={() => router.go(to('/auth/login'))}
            onGoHome={() => router.go(to('/dictionary'))}
          />
        )}
      >
        {(value) => (
          <div className={styles.entry}>
            {children(value)}
            <DictionaryCredit />
          </div>
        )}
      </ReadingView>
    </PageFrame>
  );
}

export const EntrySection = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className={styles.section}>
    <h2>{title}</h2>
    {children}
  </section>
);
