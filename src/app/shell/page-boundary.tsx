/*
 * Draws a page inside an error boundary and a Suspense, so that it has three faces: the page
 * itself, a loading notice while its code is on the way, and a failure notice when something
 * throws. A thrown error is put into state, which swaps the page for BrokenPage; trying again
 * repairs what was kept, clears that state and draws the children anew. Code that could not be
 * loaded is told apart by its error class, and gets other words and a retry of its own when the
 * connection returns.
 */
import { Component, Suspense, type ErrorInfo, type ReactNode } from 'react';

import { Button } from '../../core/design/components/button';
import { PageFrame } from '../../core/design/components/page-frame';
import { EmptyStateView, LoadingStateView } from '../../core/design/components/states';
import { reportIcon } from '../../core/design/icons/catalogue';
import { useRetryOnline } from '../../core/design/use-retry-online';
import { to } from '../../core/places';
import { appLog } from '../../core/platform/log';
import { useRouter } from '../../core/router/context';
import { useOnlyWhenLate } from '../../core/router/late-code';
import { ScreenNotLoaded } from '../../core/router/lazy-screen';
import { useScope } from '../../core/state/react';
import { useText } from '../../core/text/language';

interface Props {
  readonly children: ReactNode;
}

interface State {
  /**
   * The error sits in an object so that even a thrown null or undefined counts as a failure: {
   * error: undefined } is truthy, a bare undefined is not.
   */
  readonly failure: { readonly error: unknown } | null;
}

/** Keeps a fault on one page to that page, and says so where its code is slow to come. */
export class PageBoundary extends Component<Props, State> {
  override state: State = { failure: null };

  static getDerivedStateFromError(error: unknown): State {
    return { failure: { error } };
  }

  /**
   * Logging belongs here because getDerivedStateFromError must stay free of side effects.
   */
  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    appLog.severe(`A page could not be shown.${componentStack ?? ''}`, error);
  }

  override render() {
    const { failure } = this.state;
    if (!failure) return <Suspense fallback={<LatePage />}>{this.props.children}</Suspense>;
    return <BrokenPage isMissing={failure.error instanceof ScreenNotLoaded} again={this.again} />;
  }

  /**
   * An arrow field keeps this bound when it is handed down as a prop. The error is told to forget
   * before the state is cleared, because clearing it draws the children again.
   */
  private readonly again = () => {
    const error = this.state.failure?.error;
    if (error instanceof ScreenNotLoaded) error.forget();
    this.setState({ failure: null });
  };
}

function LatePage() {
  useOnlyWhenLate();
  const t = useText();
  return (
    <PageFrame width="narrow" layout="gate">
      <LoadingStateView
        label={t('This page is still loading.', 'Halaman ini masih dimuat.')}
        showLabel
      />
      <WayHome />
    </PageFrame>
  );
}

function BrokenPage({ isMissing, again }: { isMissing: boolean; again: () => void }) {
  const t = useText();
  const scope = useScope();
  // The scope is mended before the boundary draws the page again, so that the new attempt does not
  // start ahead of the repair.
  const tryAgain = () => {
    scope.mend();
    again();
  };
  // Only a failed load is tried again with the connection; after any other fault the learner has
  // to press.
  useRetryOnline(isMissing, tryAgain);
  return (
    <PageFrame width="narrow" layout="gate">
      <EmptyStateView
        size="large"
        icon={reportIcon}
        title={t('This page could not be shown.', 'Halaman ini tidak bisa ditampilkan.')}
        body={
          isMissing
            ? t(
                'It could not be loaded. Check your connection and try again.',
                'Halaman ini gagal dimuat. Periksa koneksimu, lalu coba lagi.',
              )
            : t(
                'Everything you have done is saved. Try again in a moment.',
                'Semua yang sudah kamu kerjakan tersimpan. Coba beberapa saat lagi.',
              )
        }
        action={
          <>
            <Button onTap={tryAgain}>{t('Try again', 'Coba lagi')}</Button>
            <WayHome />
          </>
        }
      />
    </PageFrame>
  );
}

function WayHome() {
  const t = useText();
  const router = useRouter();
  // At home the button would lead nowhere new, so a broken home page offers only the retry.
  if (router.location === to('/')) return null;
  return (
    <Button look="plain" onTap={() => router.go(to('/'))}>
      {t('Go home', 'Ke beranda')}
    </Button>
  );
}
