import { useEffect, useEffectEvent } from 'react';

import { useOfferUnopenedLink } from '../core/design/overlay/unopened-link';
import { linkService } from '../core/platform/links';
import { useRouter } from '../core/router/context';
import { useWatch } from '../core/state/react';

/** Opens what links outside lead to, and says so where nothing opens one of ours. Stands once, beside all pages. */
export function LinkHost() {
  const router = useRouter();
  const links = useWatch(linkService);
  const offer = useEffectEvent(useOfferUnopenedLink());
  useEffect(() => {
    const ends = [
      links.onArrival((location) => router.go(location)),
      links.onUnopened((address) => offer(address)),
    ];
    return () => ends.forEach((end) => end());
  }, [links, router]);
  return null;
}
