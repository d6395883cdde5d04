import { provider } from '../state/provider';
import type { HomeWidgetSnapshot } from './home-widget';

/** All that a browser has to load of it. */
export interface HomeWidgetService {
  readonly isAvailable: boolean;
  hasPlacedReviewWidget(): Promise<boolean>;
  publishHomeWidget(snapshot: HomeWidgetSnapshot): Promise<void>;
  clearHomeWidget(): Promise<void>;
}

/** A browser has no such widgets. */
const disabledHomeWidgetService: HomeWidgetService = {
  isAvailable: false,
  hasPlacedReviewWidget: async () => false,
  publishHomeWidget: async () => {},
  clearHomeWidget: async () => {},
};

export const homeWidgetService = provider('homeWidgetService', () => disabledHomeWidgetService);
