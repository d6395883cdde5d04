import { useEffect, useRef } from 'react';
import { createPortal } from 'react-dom';

import { clockProvider } from '../../platform/clock';
import { controller, Notifier } from '../../state/notifier';
import { provider } from '../../state/provider';
import { useNotifier } from '../../state/react';
import { useText, type Both } from '../../text/language';
import { PartBoundary } from '../components/broken-part';
import { IconButton } from '../components/button';
import { classes } from '../components/classes';
import { MixedText } from '../components/mixed-text';
import { closeIcon } from '../icons/catalogue';
import { themeStyle } from '../theme/theme-scope';
import type { ThemeTokens } from '../theme/tokens';
import { useTopModal } from './top-modal';

import styles from './notices.module.css';

export interface NoticeAction {
  readonly label: Both;
  readonly run: () => void;
}

export interface Notice {
  readonly text: Both;
  readonly action?: NoticeAction;
  /** Where it covers nothing that is needed now; else the lower one. */
  readonly edge?: 'upper' | 'lower';
  /** Until it is answered or closed: what it offers cannot be had elsewhere. */
  readonly stays?: boolean;
  /** The learner does not want to hear of it any more. */
  readonly closed?: () => void;
  /** The colours of the page that speaks; else those of the application. */
  readonly tokens?: ThemeTokens;
}

/** How long a notice stays (ms). */
const stay = 4000;

/** Short messages at the edge of the page, one at a time: a new one takes the place of the old. */
class NoticeController extends Notifier<Notice | null> {
  private cancel = () => {};
  private isHeld = false;
  private calls: readonly Notice[] = [];

  build(): Notice | null {
    this.ref.onDispose(() => this.cancel());
    return null;
  }

  show(notice: Notice): void {
    this.state = notice;
    this.wait();
  }

  /**
   * Somebody waits for the learner. Comes back after whatever else is said, until it is answered, closed
   * or taken back by the returned function.
   */
  call(text: Both, action: NoticeAction, closed = () => {}): () => void {
    const call: Notice = { text, action, edge: 'upper', stays: true, closed };
    this.calls = [...this.calls, call];
    this.show(call);
    return () => {
      if (this.state === call) this.dismiss();
      else this.calls = this.calls.filter((one) => one !== call);
    };
  }

  /** Nothing leaves while it has the focus. */
  hold(isHeld: boolean): void {
    this.isHeld = isHeld;
    this.wait();
  }

  /** By the learner, without an answer. */
  close(): void {
    const { state } = this;
    this.dismiss();
    state?.closed?.();
  }

  dismiss(): void {
    this.cancel();
    this.isHeld = false;
    this.calls = this.calls.filter((one) => one !== this.state);
    this.state = this.calls.at(-1) ?? null;
  }

  /** What was said in a session ends with it: the heading of what follows stands there. */
  clearUpperEdge(): void {
    if (this.state?.edge === 'upper' && !this.state.stays) this.dismiss();
  }

  private wait(): void {
    this.cancel();
    if (this.state?.stays) return;
    if (!this.isHeld) this.cancel = this.ref.read(clockProvider).after(stay, () => this.dismiss());
  }
}

export const noticeProvider = provider(
  'noticeProvider',
  controller(() => new NoticeController()),
);

/** Stands once, above the whole application. */
export function NoticeHost() {
  const [notice, notices] = useNotifier(noticeProvider);
  useEffect(() => {
    // An open sheet takes the key first.
    const close = ({ key }: KeyboardEvent) =>
      key === 'Escape' && !document.querySelector('dialog:modal') && notices.close();
    addEventListener('keydown', close);
    return () => removeEventListener('keydown', close);
  }, [notices]);
  const modal = useTopModal();
  const host = (
    <output className={styles.host}>
      {notice && (
        <NoticeBar
          notice={notice}
          onAnswer={() => notices.dismiss()}
          onClose={() => notices.close()}
          onHold={(isHeld) => notices.hold(isHeld)}
        />
      )}
    </output>
  );
  return (
    <PartBoundary isOptional turn={notice}>
      {modal ? createPortal(host, modal) : host}
    </PartBoundary>
  );
}

function NoticeBar({
  notice,
  onAnswer,
  onClose,
  onHold,
}: {
  notice: Notice;
  onAnswer: () => void;
  onClose: () => void;
  onHold: (isHeld: boolean) => void;
}) {
  const t = useText();
  const { text, action, edge = 'lower', stays, tokens } = notice;
  const bar = useRef<HTMLDivElement>(null);
  // The browser's top layer: an open sheet would cover it otherwise.
  useEffect(() => {
    // The sheet that it stood in may have closed in this very moment. Then it is drawn anew outside.
    if (!bar.current?.isConnected) return;
    bar.current.hidePopover();
    bar.current.showPopover();
  }, [notice]);
  return (
    <div
      ref={bar}
      popover="manual"
      className={classes(styles.notice, styles[edge])}
      onFocus={() => onHold(true)}
      onBlur={() => onHold(false)}
      {...(tokens ? { style: themeStyle(tokens) } : {})}
    >
      <p>
        <MixedText text={t(text)} />
      </p>
      {(action || stays) && (
        <span className={styles.answers}>
          {action && (
            <button
              type="button"
              onClick={() => {
                onAnswer();
                action.run();
              }}
            >
              {t(action.label)}
            </button>
          )}
          {stays && (
            <IconButton icon={closeIcon} size={20} label={t('Close', 'Tutup')} onTap={onClose} />
          )}
        </span>
      )}
    </div>
  );
}
