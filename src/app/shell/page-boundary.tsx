import { Component, type ErrorInfo, type ReactNode } from 'react';

import { Button } from '../../core/design/components/button';
import { EmptyStateView } from '../../core/design/components/states';
import { reportIcon } from '../../core/design/icons/catalogue';
import { appLog } from '../../core/platform/log';
import { useRouter } from '../../core/router/context';
import { useText } from '../../core/text/language';

interface Props {
  readonly children: ReactNode;
}

/** Keeps a fault on one page to that page. */
export class PageBoundary extends Component<Props, { readonly hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    appLog.severe(`A page could not be shown.${componentStack ?? ''}`, error);
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return <BrokenPage onRetry={() => this.setState({ hasFailed: false })} />;
  }
}

function BrokenPage({ onRetry }: { onRetry: () => void }) {
  const t = useText();
  const router = useRouter();
  return (
    <main>
      <EmptyStateView
        size="large"
        icon={reportIcon}
        title={t('This page could not be shown.', 'Halaman ini tidak bisa ditampilkan.')}
        body={t(
          'Everything you have done is saved. Try again, or go home.',
          'Semua yang sudah kamu kerjakan tersimpan. Coba lagi, atau ke beranda.',
        )}
        action={
          <>
            <Button onTap={onRetry}>{t('Try again', 'Coba lagi')}</Button>
            <Button look="plain" onTap={() => router.go('/')}>
              {t('Go home', 'Ke beranda')}
            </Button>
          </>
        }
      />
    </main>
  );
}
