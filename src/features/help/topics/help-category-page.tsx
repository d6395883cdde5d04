import { BackLink } from '../../../core/design/components/back-link';
import { PageHeader } from '../../../core/design/components/page-frame';
import { SpeechBubble } from '../../../core/design/components/speech-bubble';
import { MascotView } from '../../../core/mascot/mascot-view';
import { articlesInCategory } from '../article-catalogue';
import { helpCategoryById } from '../categories';
import { helpIcons } from '../help-icons';
import { useHelpText } from '../help-text';
import { HelpFrame } from './help-frame';
import { HelpNotFound } from './help-not-found';
import { HelpArticleRows, HelpSection } from './help-rows';

export function HelpCategoryPage({ params }: { params: { readonly category: string } }) {
  const h = useHelpText();
  const category = helpCategoryById(params.category);
  if (!category) return <HelpNotFound />;
  const { id, icon, glyph, mascot, expression } = category;
  return (
    <HelpFrame>
      <BackLink label={h('Common.help')} fallback="/help" />
      <PageHeader
        title={h(`Categories.${id}.title`)}
        subtitle={h(`Categories.${id}.summary`)}
        caption={glyph}
        icon={helpIcons[icon]}
      />
      <SpeechBubble who={<MascotView character={mascot} state={expression} size="sm" />}>
        {h(`Categories.${id}.intro`)}
      </SpeechBubble>
      <HelpSection>
        <HelpArticleRows articles={articlesInCategory(id)} summaries />
      </HelpSection>
    </HelpFrame>
  );
}
