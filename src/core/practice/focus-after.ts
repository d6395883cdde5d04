import { useEffect, useEffectEvent, useState } from 'react';

import { whenDrawn } from '../platform/when-drawn';

/** What was pressed may have gone with the change: the keyboard then goes on with what comes next. */
export function useFocusAfter(change: unknown, next: () => HTMLElement | null | undefined): void {
  const [first] = useState(change); // who has only just come has pressed nothing
  const goOn = useEffectEvent(() => next()?.focus({ preventScroll: true }));
  useEffect(() => {
    if (change === first) return undefined;
    return whenDrawn(() => {
      // Chromium takes the focus from a disabled button only some time later.
      if (document.activeElement?.matches('body, :disabled')) goOn();
    });
  }, [change, first]);
}
