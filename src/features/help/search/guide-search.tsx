import { useOverlays } from '../../../core/design/overlay/overlays';
import { useRouter } from '../../../core/router/context';
import { useHelpText } from '../help-text';
import { GuideSearchSheet } from './guide-search-sheet';

/** Opens the search over any page of the help centre, and then what was chosen. */
export function useGuideSearch(): () => Promise<void> {
  const h = useHelpText();
  const router = useRouter();
  const overlays = useOverlays();
  return async () => {
    const path = await overlays.sheet<string>(h('Common.searchPlaceholder'), (close) => (
      <GuideSearchSheet onChoose={close} />
    ));
    if (path) router.go(path);
  };
}
