import type { Reader, Reading } from '../../../core/data/reading';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import type { Provider } from '../../../core/state/provider';
import { useNotifier } from '../../../core/state/react';
import { both, useText, type Both } from '../../../core/text/language';
import { classroomErrorCodeOf } from '../data/refusal';
import { joinErrorText } from '../join/join-texts';
import { NotInClass } from './not-in-class';

const classNotLoaded = both("The class didn't load", 'Kelas gagal dimuat');
const tryLater = both(
  'Try again in a moment, or check your connection.',
  'Coba beberapa saat lagi, atau periksa koneksi internetmu.',
);

/** In the place of something about a class that could not be read. */
export function LoadTrouble<T, K>({
  of,
  title = classNotLoaded,
  isForAll = false,
}: {
  of: Provider<Reading<T>, Reader<T, K>>;
  /** Where the class itself is there. */
  title?: Both;
  /** Nobody has to belong to the class to see this. */
  isForAll?: boolean;
}) {
  const t = useText();
  const router = useRouter();
  const [{ failure }, reader] = useNotifier(of);
  if (!failure) return null;
  const code = classroomErrorCodeOf(failure);
  const isOutside = failure.is === 'forbidden' && code !== 'featureDisabled';
  if (isOutside && !isForAll) return <NotInClass />;
  const reason = code === 'unknown' ? tryLater : joinErrorText(code);
  return (
    <ErrorStateView
      failure={failure}
      titleOverride={t(title)}
      bodyOverride={failure.is === 'network' ? undefined : t(reason)}
      onRetry={() => void reader.refresh()}
      onSignIn={() => router.go(to('/auth/login'))}
      onGoHome={() => router.go(to('/'))}
    />
  );
}
