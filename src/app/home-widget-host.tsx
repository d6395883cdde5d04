import { useEffect } from 'react';

import { homeWidgetService } from '../core/platform/home-widget-service';
import { loadPart } from '../core/platform/load-part';
import { useScope } from '../core/state/react';

/** Feeds the widget on the home screen of devices that have one. */
export function HomeWidgetHost() {
  const scope = useScope();
  useEffect(() => {
    if (!scope.read(homeWidgetService).isAvailable) return undefined;
    const publisher = loadPart(() => import('../features/home/widget/home-widget-publisher'));
    const stop = publisher.then((part) => part && new part.HomeWidgetPublisher(scope).start());
    return () => void stop.then((end) => end?.());
  }, [scope]);
  return null;
}
