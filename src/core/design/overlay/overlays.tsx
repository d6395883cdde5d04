import { useMemo, type ReactNode } from 'react';

import { useRouter } from '../../router/context';
import { useScope } from '../../state/react';
import type { Both } from '../../text/language';
import { classes } from '../components/classes';
import { AppPage, useTheme } from '../theme/theme-scope';
import { Dialog } from './dialog';
import { noticeProvider, type Notice, type NoticeAction } from './notices';
import { Sheet } from './sheet';

import styles from './overlays.module.css';

export type Close<T> = (result?: T) => void;
type View<T> = (close: Close<T>) => ReactNode;

interface SheetOptions<T> {
  /** Stands in reach below it on a phone, in place of the navigation bar. */
  readonly bar?: View<T>;
  /** For one in which much is written: no tap beside it and no pull closes it. It needs a button for that. */
  readonly staysOpen?: boolean;
}

export interface Overlays {
  /** Ends with what the sheet is closed with: nothing after a tap outside, Escape or a back press. */
  sheet<T>(label: string, view: View<T>, options?: SheetOptions<T>): Promise<T | undefined>;
  dialog<T>(label: string, view: View<T>): Promise<T | undefined>;
  /** Says something for four seconds, in place of what was said before. */
  notice(text: Both, action?: NoticeAction, edge?: Notice['edge']): void;
}

/** Opens sheets, dialogs and notices, in the colours of the page that asks. */
export function useOverlays(): Overlays {
  const router = useRouter();
  const scope = useScope();
  const tokens = useTheme();
  return useMemo(() => {
    const { containerStyle, preset } = tokens;
    /** Who taps again before the first one covers the button wants it once. */
    const open = new Set<string>();
    const present = async <T,>(label: string, motion: 'sheet' | 'dialog', box: View<T>) => {
      if (open.has(label)) return undefined;
      open.add(label);
      const result = await router.present<T>(
        (close) => (
          // In the light of the device, which may turn dark while it is open.
          <AppPage
            containerStyle={containerStyle}
            palette={preset}
            className={classes(styles.scope)}
          >
            {box(close)}
          </AppPage>
        ),
        motion,
      );
      open.delete(label);
      return result;
    };
    return {
      sheet: <T,>(label: string, view: View<T>, { bar, ...options }: SheetOptions<T> = {}) =>
        present<T>(label, 'sheet', (close) => (
          <Sheet label={label} onClose={close} bar={bar?.(close)} {...options}>
            {view(close)}
          </Sheet>
        )),
      dialog: <T,>(label: string, view: View<T>) =>
        present<T>(label, 'dialog', (close) => (
          <Dialog label={label} onClose={close}>
            {view(close)}
          </Dialog>
        )),
      notice: (text: Both, action?: NoticeAction, edge: Notice['edge'] = 'lower') =>
        scope.control(noticeProvider).show({ text, tokens, edge, ...(action ? { action } : {}) }),
    };
  }, [router, scope, tokens]);
}
