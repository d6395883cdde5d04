import { useMemo, type ReactNode } from 'react';

import { useRouter } from '../../router/context';
import { ThemeScope, useTheme } from '../theme/theme-scope';
import { Dialog } from './dialog';
import { Sheet } from './sheet';

export type Close<T> = (result?: T) => void;
type View<T> = (close: Close<T>) => ReactNode;

interface SheetOptions {
  /** Leaves the navigation bar in sight; a press on it closes the sheet. */
  readonly aboveBar?: boolean;
}

export interface Overlays {
  /** Ends with what the sheet is closed with: nothing after a tap outside, Escape or a back press. */
  sheet<T>(label: string, view: View<T>, options?: SheetOptions): Promise<T | undefined>;
  dialog<T>(label: string, view: View<T>): Promise<T | undefined>;
}

/** Opens sheets and dialogs, in the colours of the page that asks. */
export function useOverlays(): Overlays {
  const router = useRouter();
  const tokens = useTheme();
  return useMemo(
    () => ({
      sheet: <T,>(label: string, view: View<T>, options: SheetOptions = {}) =>
        router.present<T>(
          (close) => (
            <ThemeScope tokens={tokens}>
              <Sheet label={label} onClose={close} {...options}>
                {view(close)}
              </Sheet>
            </ThemeScope>
          ),
          'sheet',
        ),
      dialog: <T,>(label: string, view: View<T>) =>
        router.present<T>(
          (close) => (
            <ThemeScope tokens={tokens}>
              <Dialog label={label} onClose={close}>
                {view(close)}
              </Dialog>
            </ThemeScope>
          ),
          'dialog',
        ),
    }),
    [router, tokens],
  );
}
