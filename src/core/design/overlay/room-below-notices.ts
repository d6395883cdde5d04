import { usePageShown } from '../../router/context';
import { useRootLength } from '../root-length';

/** While the page is shown, notices stand above what it has at its lower edge, so many pixels high. */
export function useRoomBelowNotices(height: number): void {
  const isShown = usePageShown();
  useRootLength('--below-notices', isShown ? height : null);
}
