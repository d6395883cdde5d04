import { PartBoundary } from '../../core/design/components/broken-part';
import { Button } from '../../core/design/components/button';
import { CooldownLine } from '../../core/design/components/cooldown';
import { ErrorStateView } from '../../core/design/components/error-state';
import { SkeletonList } from '../../core/design/components/skeleton';
import { StaleNote } from '../../core/design/components/stale-note';
import { EmptyStateView, LoadingStateView } from '../../core/design/components/states';
import { bookmarkIcon } from '../../core/design/icons/catalogue';
import { ApiFailure } from '../../core/network/failure';
import { useText } from '../../core/text/language';
import { onAccountLater } from '../../core/text/saved-here';
import { Example } from '../example';

function Broken(): never {
  throw new Error('The chart has no points.');
}

export function States() {
  const t = useText();
  return (
    <>
      <Example name="EmptyStateView" use="Nothing here yet, and what would bring something.">
        <EmptyStateView
          surface="dashed"
          watermark="集"
          icon={bookmarkIcon}
          title={t('Your collection is empty', 'Koleksimu masih kosong')}
          body={t(
            'Save a word and it will wait here.',
            'Simpan sebuah kata dan ia menunggu di sini.',
          )}
          action={<Button>{t('Find words', 'Cari kata')}</Button>}
        />
        <EmptyStateView size="small" watermark="無" title={t('No match', 'Tidak ada yang cocok')} />
      </Example>
      <Example name="ErrorStateView" use="What went wrong, what it means, the one thing to do.">
        <ErrorStateView failure={ApiFailure.network({ kind: 'offline' })} onRetry={() => {}} />
        <ErrorStateView failure={ApiFailure.server()} onRetry={() => {}} />
        <ErrorStateView
          failure={ApiFailure.rateLimited({ code: 'cooldown', retryAfter: 42_000 })}
          onRetry={() => {}}
        />
        <CooldownLine retryAfter={42_000} color="var(--warnOnSoft)" />
      </Example>
      <Example
        name="StaleNote"
        use="Above content that is no news any more: why, and what is there instead."
      >
        <StaleNote cause={ApiFailure.network({ kind: 'offline' })} onRetry={() => {}} />
        <StaleNote cause={ApiFailure.server()} onRetry={() => {}} />
        <StaleNote
          cause={ApiFailure.network({ kind: 'offline' })}
          onRetry={() => {}}
          text={onAccountLater}
        />
      </Example>
      <Example
        name="PartBoundary"
        use="Around a part that may fail while the page is of use without it."
      >
        <PartBoundary showDetails>
          <Broken />
        </PartBoundary>
      </Example>
      <Example
        name="LoadingStateView, SkeletonList"
        use="A spinner for a page, grey shapes for a list."
      >
        <LoadingStateView label={t('Loading words', 'Memuat kata')} showLabel size="small" />
        <SkeletonList rows={3} />
      </Example>
    </>
  );
}
