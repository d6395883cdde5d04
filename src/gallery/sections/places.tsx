import { Pill } from '../../core/design/components/badges';
import { Button } from '../../core/design/components/button';
import { Card } from '../../core/design/components/card';
import { CardHeader } from '../../core/design/components/card-header';
import { ExternalLink } from '../../core/design/components/external-link';
import { GlyphCard, GlyphCards } from '../../core/design/components/glyph-card';
import { Note } from '../../core/design/components/note';
import { PersonAvatar } from '../../core/design/components/person-row';
import { SpeechBubble } from '../../core/design/components/speech-bubble';
import { drawIcon, schoolIcon } from '../../core/design/icons/catalogue';
import { useText } from '../../core/text/language';
import { Example } from '../example';

export function Places() {
  const t = useText();
  return (
    <>
      <Example name="CardHeader" use="The title line inside a card.">
        <Card look="quiet">
          <CardHeader
            title={t('Source text', 'Teks sumber')}
            caption="原文"
            trailing="English / N4"
          />
        </Card>
      </Example>
      <Example name="GlyphCard" use="Places to go to, each with its kanji.">
        <GlyphCards>
          <GlyphCard
            look="raised"
            glyph="書"
            icon={drawIcon}
            title={t('Write', 'Menulis')}
            caption={t('Stroke order for kana and kanji', 'Urutan goresan kana dan kanji')}
            trailing={<Pill tone="warn">4</Pill>}
            onTap={() => {}}
          />
          <GlyphCard
            glyph="学"
            icon={schoolIcon}
            title={t('Lessons', 'Pelajaran')}
            onTap={() => {}}
          />
        </GlyphCards>
      </Example>
      <Example name="SpeechBubble" use="A mascot speaks.">
        <SpeechBubble who={<PersonAvatar person={{ displayName: 'Tsuru', avatarUrl: null }} />}>
          {t(
            'Search for an answer below, or pick a topic.',
            'Cari jawaban di bawah, atau pilih topik.',
          )}
        </SpeechBubble>
        <SpeechBubble
          tone="spark"
          who={<PersonAvatar person={{ displayName: 'Karasu', avatarUrl: null }} />}
        >
          {t('12 days in a row!', '12 hari beruntun!')}
        </SpeechBubble>
      </Example>
      <Example name="Note" use="Something to know about what stands below it.">
        <Note title={t('New texts every Friday', 'Teks baru tiap Jumat')}>
          {t('Three short stories are out.', 'Tiga cerita pendek sudah terbit.')}
        </Note>
        <Note tone="warn" action={<Button look="plain">{t('Renew', 'Perpanjang')}</Button>}>
          {t('This session ends in 2 minutes.', 'Sesi ini berakhir dalam 2 menit.')}
        </Note>
        <Note tone="muted">{t('This is what last loaded.', 'Ini yang terakhir dimuat.')}</Note>
      </Example>
      <Example name="ExternalLink" use="Leads out of the application.">
        <p>
          {t('The strokes come from', 'Goresannya berasal dari')}{' '}
          <ExternalLink href="https://example.org/">Kanji Stroke Order Project</ExternalLink>.
        </p>
      </Example>
    </>
  );
}
