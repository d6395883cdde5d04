import { List, ListRow } from '../../../core/design/components/card';
import { GlyphCard, GlyphCards } from '../../../core/design/components/glyph-card';
import { PageHeader } from '../../../core/design/components/page-frame';
import { Pressable } from '../../../core/design/components/pressable';
import { SpeechBubble } from '../../../core/design/components/speech-bubble';
import {
  forumIcon,
  helpIcon,
  menuBookIcon,
  searchIcon,
  translateIcon,
  wandStarsIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { StaggeredItem } from '../../../core/design/motion/staggered-column';
import { MascotView } from '../../../core/mascot/mascot-view';
import { useRouter } from '../../../core/router/context';
import { TourAnchor } from '../../../core/tours/tour-anchor';
import { TourLauncher } from '../../../core/tours/tour-launcher';
import { articlesInCategory, articlesOf } from '../article-catalogue';
import { categoryPath, helpCategories } from '../categories';
import { helpIcons } from '../help-icons';
import { useHelpText } from '../help-text';
import { useGuideSearch } from '../search/guide-search';
import { HelpFrame } from './help-frame';
import { HelpArticleRows, HelpSection } from './help-rows';

import styles from './help.module.css';

const popular = articlesOf([
  'first-ten-minutes',
  'flashcards-srs',
  'guest-vs-signed-in',
  'navigation-map',
]);

export function HelpHomePage() {
  const h = useHelpText();
  return (
    <HelpFrame width="wide">
      <TourLauncher tour="help-home" />
      <PageHeader title={h('Home.title')} caption="案" icon={helpIcon} />
      <SpeechBubble who={<MascotView character="tsuru" state="greetWelcomeBack" size="sm" />}>
        {h('Home.greeting')}
      </SpeechBubble>
      <HelpSearchBar />
      <HelpSection title={h('Home.chooseTopic')}>
        <TourAnchor id="help.categories">
          <HelpCategoryGrid />
        </TourAnchor>
      </HelpSection>
      <HelpSection title={h('Home.popular')}>
        <HelpArticleRows articles={popular} />
      </HelpSection>
      <HelpSection title={h('Home.moreTitle')}>
        <HelpResources />
      </HelpSection>
    </HelpFrame>
  );
}

function HelpSearchBar() {
  const h = useHelpText();
  const openGuideSearch = useGuideSearch();
  return (
    <TourAnchor id="help.search">
      <Pressable className={styles.search} onTap={() => void openGuideSearch()}>
        <Icon of={searchIcon} size={20} />
        {h('Common.searchLauncher')}
      </Pressable>
    </TourAnchor>
  );
}

function HelpCategoryGrid() {
  const h = useHelpText();
  const router = useRouter();
  return (
    <GlyphCards least={172} most={3}>
      {helpCategories.map(({ id, icon, glyph }, index) => (
        <StaggeredItem key={id} index={index}>
          <GlyphCard
            glyph={glyph}
            icon={helpIcons[icon]}
            title={h(`Categories.${id}.title`)}
            caption={`${articlesInCategory(id).length} ${h('Home.articleCount')}`}
            onTap={() => router.go(categoryPath(id))}
          />
        </StaggeredItem>
      ))}
    </GlyphCards>
  );
}

function HelpResources() {
  const h = useHelpText();
  const router = useRouter();
  return (
    <List>
      <ListRow
        icon={wandStarsIcon}
        title={h('Home.whatsNewTitle')}
        caption={h('Home.whatsNewSub')}
        onTap={() => router.go('/help/whats-new')}
      />
      <TourAnchor id="help.handbook">
        <ListRow
          icon={menuBookIcon}
          title={h('Home.handbooksTitle')}
          caption={h('Home.handbooksSub')}
          onTap={() => router.go('/help/handbook')}
        />
      </TourAnchor>
      <ListRow
        icon={translateIcon}
        title={h('Glossary.title')}
        caption={h('Glossary.subtitle')}
        onTap={() => router.go('/help/glossary')}
      />
      <ListRow
        icon={forumIcon}
        title={h('FAQ.title')}
        caption={h('FAQ.subtitle')}
        onTap={() => router.go('/help/faq')}
      />
    </List>
  );
}
