/*
 * Takes texts from the platform service, both the one waiting at the start and those that come
 * later, and opens the lookup sheet for them through one function. A ref holds the text being
 * shown, so the same text arriving again meanwhile opens no second sheet. It draws nothing itself.
 */
import { useEffect, useEffectEvent, useRef } from 'react';

import { useOverlays } from '../../core/design/overlay/overlays';
import { incomingTextService, type IncomingText } from '../../core/platform/incoming-text';
import { appLog } from '../../core/platform/log';
import { useScope, useWatch } from '../../core/state/react';

/** Looks up what other applications hand over. Stands once, beside all pages. */
export function SharedTextListener() {
  const scope = useScope();
  const overlays = useOverlays();
  const service = useWatch(incomingTextService);
  const open = useRef<string | null>(null);
  const isMounted = useRef(false);

  const lookUpIncomingText = useEffectEvent(async (incoming: IncomingText) => {
    const text = incoming.text.trim();
    if (!isMounted.current || text === '' || text === open.current) return;
    // Set before the first await, so a second delivery of the same text during the import is
    // already turned away.
    open.current = text;
    try {
      const { showTextLookupSheet } = await import('../../features/lookup/text-lookup-sheet');
      await showTextLookupSheet(scope, overlays, text, true);
    } catch (error) {
      appLog.warning('A shared text could not be shown', error);
    }
    // Reached after a failure too. A different text that came meanwhile has replaced the value,
    // and its mark must stay.
    if (open.current === text) open.current = null;
  });

  useEffect(() => {
    if (!service.isSupported) return;
    isMounted.current = true;
    const stop = service.listen((incoming) => void lookUpIncomingText(incoming));
    void service.takeInitialText().then((first) => first && lookUpIncomingText(first));
    return () => {
      isMounted.current = false;
      stop();
    };
  }, [service]);
  return null;
}
