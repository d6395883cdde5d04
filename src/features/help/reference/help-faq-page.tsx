import { BackLink } from '../../../core/design/components/back-link';
import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { PageHeader } from '../../../core/design/components/page-frame';
import {
  forumIcon,
  keyboardArrowDownIcon,
  searchIcon,
  translateIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useRouter } from '../../../core/router/context';
import { useHelpText } from '../help-text';
import { useGuideSearch } from '../search/guide-search';
import { HelpFrame } from '../topics/help-frame';
import { HelpSection } from '../topics/help-rows';
import { faqGroups } from './faq-groups';

import styles from './reference.module.css';

export function HelpFaqPage() {
  const h = useHelpText();
  return (
    <HelpFrame>
      <BackLink label={h('Common.help')} fallback="/help" />
      <PageHeader
        title={h('FAQ.title')}
        subtitle={h('FAQ.subtitle')}
        caption="問"
        icon={forumIcon}
      />
      {faqGroups.map(({ id, items }) => (
        <HelpSection key={id} title={h(`FAQ.groups.${id}`)}>
          {items.map((item) => (
            <FaqItemCard
              key={item}
              question={h(`FAQ.items.${item}.q`)}
              answer={h(`FAQ.items.${item}.a`)}
            />
          ))}
        </HelpSection>
      ))}
      <HelpSection>
        <StillStuckCard />
      </HelpSection>
    </HelpFrame>
  );
}

const FaqItemCard = ({ question, answer }: { question: string; answer: string }) => (
  <details className={styles.question}>
    <summary>
      {question}
      <Icon of={keyboardArrowDownIcon} size={20} />
    </summary>
    <p>{answer}</p>
  </details>
);

function StillStuckCard() {
  const h = useHelpText();
  const router = useRouter();
  const openGuideSearch = useGuideSearch();
  return (
    <Card look="quiet">
      <h2 className={styles.title}>{h('FAQ.stillStuck')}</h2>
      <p className={styles.text}>{h('FAQ.stillStuckBody')}</p>
      <div className={styles.actions}>
        <Button icon={searchIcon} onTap={() => void openGuideSearch()}>
          {h('Common.searchLauncher')}
        </Button>
        <Button look="line" icon={translateIcon} onTap={() => router.go('/help/glossary')}>
          {h('FAQ.openGlossary')}
        </Button>
      </div>
    </Card>
  );
}
