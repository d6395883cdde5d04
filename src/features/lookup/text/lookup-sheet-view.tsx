import { Button } from '../../../core/design/components/button';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import {
  contentCutIcon,
  refreshIcon,
  searchOffIcon,
  textSnippetIcon,
  translateIcon,
  wifiOffIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useRetryOnline } from '../../../core/design/use-retry-online';
import { isCutOff } from '../../../core/network/consequences';
import type { ApiFailure } from '../../../core/network/failure';
import { useNotifier } from '../../../core/state/react';
import { counted } from '../../../core/text/format';
import { both, useText, type Both } from '../../../core/text/language';
import { lookupController } from './lookup-controller';
import { LookupTokenCard } from './lookup-token-card';
import { LookupTokenChips } from './lookup-token-chips';
import type { TextAnalysis } from './text-analysis';

import styles from './text-lookup.module.css';

export const sheetTitle = (fromShare: boolean): Both =>
  fromShare
    ? both('Look up in Velunkora', 'Cari di Velunkora')
    : both('In this text', 'Isi teks ini');

export function TextLookupSheet({ onClose }: { onClose: () => void }) {
  const t = useText();
  const [{ isAnalysing, failure, analysis, fromShare }, lookup] = useNotifier(lookupController);
  return (
    <div className={styles.sheet}>
      <TextLookupHeader title={sheetTitle(fromShare)} words={analysis?.words.length ?? 0} />
      <div className={styles.body}>
        {isAnalysing ? (
          <div className={styles.waiting}>
            <LoadingStateView label={t('Reading the text', 'Membaca teksnya')} showLabel />
          </div>
        ) : failure ? (
          <TextLookupFailure failure={failure} onRetry={() => lookup.retryTextLookup()} />
        ) : (
          analysis && <TextLookupResults analysis={analysis} onClose={onClose} />
        )}
      </div>
    </div>
  );
}

function TextLookupHeader({ title, words }: { title: Both; words: number }) {
  const t = useText();
  return (
    <header className={styles.header}>
      <Icon of={textSnippetIcon} size={18} />
      <h2>{t(title)}</h2>
      {words > 0 && <p>{t(`${counted(words, 'word')} found`, `${words} kata ditemukan`)}</p>}
    </header>
  );
}

function TextLookupFailure({ failure, onRetry }: { failure: ApiFailure; onRetry: () => void }) {
  const t = useText();
  useRetryOnline(failure.is === 'network', onRetry);
  if (!isCutOff(failure)) return <ErrorStateView failure={failure} onRetry={onRetry} />;
  return (
    <EmptyStateView
      icon={wifiOffIcon}
      title={t(
        'Breaking text into words needs a connection',
        'Memecah teks butuh koneksi internet',
      )}
      action={
        <Button icon={refreshIcon} onTap={onRetry}>
          {t('Try again', 'Coba lagi')}
        </Button>
      }
    />
  );
}

function TextLookupResults({
  analysis: { hasJapanese, tokens, truncated, analyzedLength },
  onClose,
}: {
  analysis: TextAnalysis;
  onClose: () => void;
}) {
  const t = useText();
  if (!hasJapanese) {
    return (
      <EmptyStateView
        icon={translateIcon}
        title={t('No Japanese here', 'Tidak ada teks Jepang di sini')}
        body={t(
          'This looks like another language. Share Japanese text to see its words here.',
          'Sepertinya ini bahasa lain. Bagikan teks berbahasa Jepang untuk melihat kata-katanya di sini.',
        )}
      />
    );
  }
  if (tokens.length === 0) {
    return (
      <EmptyStateView
        icon={searchOffIcon}
        title={t('Nothing here is in the dictionary', 'Tidak ada yang cocok di kamus')}
        body={t(
          'That happens with names, dialect, and text a camera read slightly wrong.',
          'Ini biasa terjadi pada nama orang, dialek, dan teks yang terbaca kurang tepat oleh kamera.',
        )}
      />
    );
  }
  return (
    <>
      {truncated && <TruncationNote length={analyzedLength} />}
      <LookupTokenChips tokens={tokens} />
      <LookupTokenCard onClose={onClose} />
    </>
  );
}

function TruncationNote({ length }: { length: number }) {
  const t = useText();
  return (
    <p className={styles.truncated}>
      <Icon of={contentCutIcon} size={14} />
      {t(`Showing the first ${length} characters`, `Menampilkan ${length} karakter pertama`)}
    </p>
  );
}
