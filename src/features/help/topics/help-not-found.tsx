import { Button } from '../../../core/design/components/button';
import { EmptyStateView } from '../../../core/design/components/states';
import { arrowBackIcon, helpIcon, searchIcon } from '../../../core/design/icons/catalogue';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';
import { useHelpText } from '../help-text';
import { useGuideSearch } from '../search/guide-search';
import { HelpFrame } from './help-frame';
import { HelpSection, HelpTopicRows } from './help-rows';

/** For links from old versions, and for typed addresses. */
export function HelpNotFound() {
  const t = useText();
  const h = useHelpText();
  const router = useRouter();
  const openGuideSearch = useGuideSearch();
  return (
    <HelpFrame>
      <EmptyStateView
        title={t('Page not found', 'Halaman tidak ditemukan')}
        body={t(
          "The page you're looking for doesn't exist or has moved.",
          'Halaman yang kamu cari tidak ada atau mungkin sudah dipindah.',
        )}
        icon={helpIcon}
        watermark="助"
        action={
          <Button icon={searchIcon} onTap={() => void openGuideSearch()}>
            {h('Common.searchLauncher')}
          </Button>
        }
      />
      <HelpSection>
        <HelpTopicRows onOpen={(path) => router.go(path)} />
      </HelpSection>
      <Button look="plain" icon={arrowBackIcon} onTap={() => router.go('/help')}>
        {h('Common.backToHelp')}
      </Button>
    </HelpFrame>
  );
}
