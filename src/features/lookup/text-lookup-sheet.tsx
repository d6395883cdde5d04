import { localeControllerProvider } from '../../core/account/locale';
import type { Overlays } from '../../core/design/overlay/overlays';
import type { Container } from '../../core/state/container';
import { lookupController } from './text/lookup-controller';
import { sheetTitle, TextLookupSheet } from './text/lookup-sheet-view';

let open: Promise<void> | null = null;

/**
 * Shows a Japanese text word by word, each with its entry in the dictionary. Ends when the sheet is
 * closed. A text that comes while one is open takes its place.
 */
export function showTextLookupSheet(
  scope: Container,
  overlays: Overlays,
  text: string,
  fromShare = false,
): Promise<void> {
  void scope.control(lookupController).lookUpText(text, fromShare);
  open ??= untilClosed(scope, overlays, fromShare).finally(() => (open = null));
  return open;
}

async function untilClosed(
  scope: Container,
  overlays: Overlays,
  fromShare: boolean,
): Promise<void> {
  const { locale } = scope.read(localeControllerProvider);
  await overlays.sheet(sheetTitle(fromShare)[locale], (close) => (
    <TextLookupSheet onClose={close} />
  ));
  scope.control(lookupController).resetTextLookup();
}
