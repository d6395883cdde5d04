import { useEffect } from 'react';

import { clockProvider } from '../../platform/clock';
import { controller, Notifier } from '../../state/notifier';
import { provider } from '../../state/provider';
import { useNotifier } from '../../state/react';
import type { Both } from '../../text/language';
import { useText } from '../../text/language';

import styles from './notices.module.css';

export interface Notice {
  readonly text: Both;
  readonly action?: { readonly label: Both; readonly run: () => void };
}

/** How long a notice stays (ms). */
const stay = 4000;

/** Short messages at the lower edge, one at a time: a new one takes the place of the old. */
class NoticeController extends Notifier<Notice | null> {
  private cancel = () => {};

  build(): Notice | null {
    this.ref.onDispose(() => this.cancel());
    return null;
  }

  show(notice: Notice): void {
    this.cancel();
    this.state = notice;
    this.cancel = this.ref.read(clockProvider).after(stay, () => this.dismiss());
  }

  dismiss(): void {
    this.cancel();
    this.state = null;
  }
}

export const noticeProvider = provider(
  'noticeProvider',
  controller(() => new NoticeController()),
);

/** Stands once, above the whole application. */
export function NoticeHost() {
  const t = useText();
  const [notice, notices] = useNotifier(noticeProvider);
  useEffect(() => {
    const close = (event: KeyboardEvent) => event.key === 'Escape' && notices.dismiss();
    addEventListener('keydown', close);
    return () => removeEventListener('keydown', close);
  }, [notices]);
  return (
    <output className={styles.host}>
      {notice && (
        <div className={styles.notice}>
          <p>{t(notice.text)}</p>
          {notice.action && (
            <button
              type="button"
              onClick={() => {
                notices.dismiss();
                notice.action?.run();
              }}
            >
              {t(notice.action.label)}
            </button>
          )}
        </div>
      )}
    </output>
  );
}
