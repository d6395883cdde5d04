import { useState } from 'react';

import { Button } from '../../core/design/components/button';
import { Card, List, ListRow } from '../../core/design/components/card';
import { PullToRefresh } from '../../core/design/components/pull-to-refresh';
import { useAsk } from '../../core/design/overlay/ask';
import { useOverlays } from '../../core/design/overlay/overlays';
import { SheetContent } from '../../core/design/overlay/sheet-content';
import { SnapSheet } from '../../core/design/overlay/snap-sheet';
import { both, useText } from '../../core/text/language';
import { Example } from '../example';

import styles from '../gallery.module.css';

function OnThePage() {
  const t = useText();
  const [isOpen, open] = useState(false);
  const [loads, load] = useState(0);
  const refresh = async () => {
    await new Promise((done) => setTimeout(done, 1000));
    load(loads + 1);
  };
  return (
    <>
      <Example name="SnapSheet" use="Details over a page that stays usable, at fixed heights.">
        <div className={styles.phone}>
          <Button look="plain" onTap={() => open(true)}>
            {t('Show details', 'Lihat detail')}
          </Button>
          {isOpen && (
            <SnapSheet
              label={t('Details', 'Detail')}
              initialSnap="half"
              snaps={['peek', 'half']}
              onDismissed={() => open(false)}
            >
              <List>
                {['N5, 1', 'N5, 2', 'N5, 3', 'N5, 4', 'N5, 5', 'N5, 6', 'N5, 7'].map((title) => (
                  <ListRow key={title} title={title} onTap={() => {}} />
                ))}
              </List>
            </SnapSheet>
          )}
        </div>
      </Example>
      <Example name="PullToRefresh" use="Around a list that others change. Pull it down by touch.">
        <PullToRefresh onRefresh={refresh}>
          <Card>{t(`Loaded ${loads} times`, `Dimuat ${loads} kali`)}</Card>
        </PullToRefresh>
      </Example>
    </>
  );
}

export function Overlays() {
  const t = useText();
  const overlays = useOverlays();
  const [answer, setAnswer] = useState('');
  const title = t('Choose a deck', 'Pilih dek');
  const copy = {
    title: t('Leave this session?', 'Keluar dari sesi ini?'),
    body: t('Your answers are saved.', 'Jawabanmu tersimpan.'),
    yes: t('Leave', 'Keluar'),
  };
  const choose = async (rows: number) => {
    const chosen = await overlays.sheet<number>(title, (close) => (
      <SheetContent title={title}>
        <List>
          {Array.from({ length: rows }, (_, index) => (
            <ListRow key={index} title={`N5, ${index + 1}`} onTap={() => close(index + 1)} />
          ))}
        </List>
      </SheetContent>
    ));
    setAnswer(`sheet: ${chosen}`);
  };
  const ask = useAsk();
  const decide = async () => setAnswer(`dialog: ${await ask(copy)}`);
  const undo = { label: both('Undo', 'Urungkan'), run: () => setAnswer('undone') };
  return (
    <>
      <Example
        name="useOverlays: sheet, dialog, notice"
        use="A sheet to choose, a dialog to decide, a notice to tell. The answer is what closed it."
        row
      >
        <Button look="line" onTap={() => void choose(3)}>
          {t('Sheet', 'Lembar')}
        </Button>
        <Button look="line" onTap={() => void choose(30)}>
          {t('Long sheet', 'Lembar panjang')}
        </Button>
        <Button look="line" onTap={() => void decide()}>
          {t('Dialog', 'Dialog')}
        </Button>
        <Button
          look="line"
          onTap={() => overlays.notice(both('Word removed', 'Kata dihapus'), undo)}
        >
          {t('Notice', 'Pemberitahuan')}
        </Button>
        <output>{answer}</output>
      </Example>
      <OnThePage />
    </>
  );
}
