import { useState } from 'react';

import { BackLink } from '../../../core/design/components/back-link';
import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { PageHeader } from '../../../core/design/components/page-frame';
import { SearchField } from '../../../core/design/components/search-field';
import { EmptyStateView } from '../../../core/design/components/states';
import {
  arrowForwardIcon,
  searchOffIcon,
  translateIcon,
} from '../../../core/design/icons/catalogue';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';
import { articlePath, helpArticleBySlug } from '../article-catalogue';
import { glossaryTerms } from '../content/glossary';
import { useHelpText } from '../help-text';
import { HelpFrame } from '../topics/help-frame';
import { HelpSection } from '../topics/help-rows';
import { glossaryGroupOrder, type GlossaryTerm } from './glossary-term';

import styles from './reference.module.css';

export function HelpGlossaryPage() {
  const t = useText();
  const h = useHelpText();
  const [text, setText] = useState('');
  const filter = text.trim().toLowerCase();
  const passes = ({ id }: GlossaryTerm) =>
    ['term', 'def'].some((part) =>
      h(`Glossary.terms.${id}.${part}`).toLowerCase().includes(filter),
    );
  const terms = glossaryTerms.filter(passes);
  const count = terms.length;
  return (
    <HelpFrame>
      <BackLink label={h('Common.help')} fallback="/help" />
      <PageHeader
        title={h('Glossary.title')}
        subtitle={h('Glossary.subtitle')}
        caption="語"
        icon={translateIcon}
      />
      <SearchField hint={h('Glossary.filterPlaceholder')} value={text} onChange={setText} />
      <output className={styles.count}>
        {t(`${count || 'No'} ${count === 1 ? 'term' : 'terms'}`, `${count || 'Belum ada'} istilah`)}
      </output>
      {glossaryGroupOrder.map((group) => (
        <GlossaryGroup key={group} group={group} terms={terms} />
      ))}
      {count === 0 && (
        <EmptyStateView
          icon={searchOffIcon}
          title={t(
            `No terms match "${filter}".`,
            `Tidak ada istilah yang cocok dengan "${filter}".`,
          )}
          body={h('Glossary.emptyBody')}
        />
      )}
    </HelpFrame>
  );
}

function GlossaryGroup({ group, terms }: { group: string; terms: readonly GlossaryTerm[] }) {
  const h = useHelpText();
  const own = terms.filter((term) => term.group === group);
  if (own.length === 0) return null;
  return (
    <HelpSection title={h(`Glossary.groups.${group}`)}>
      {own.map((term) => (
        <GlossaryTermCard key={term.id} term={term} />
      ))}
    </HelpSection>
  );
}

function GlossaryTermCard({ term }: { term: GlossaryTerm }) {
  const h = useHelpText();
  const router = useRouter();
  const article = helpArticleBySlug(term.article ?? '');
  return (
    <Card>
      <h3 className={styles.term}>{h(`Glossary.terms.${term.id}.term`)}</h3>
      <p className={styles.text}>{h(`Glossary.terms.${term.id}.def`)}</p>
      {article && (
        <div className={styles.more}>
          <Button
            look="plain"
            icon={arrowForwardIcon}
            onTap={() => router.go(articlePath(article))}
          >
            {h('Glossary.seeArticle')}
          </Button>
        </div>
      )}
    </Card>
  );
}
