/*
 * Puts a menu button beside a person and leads from it to a report or a block. The first sheet
 * only returns which of the two was chosen; what follows runs in `open`, after that sheet has
 * closed. A report opens a second sheet with the form, while a block asks for a yes first and then
 * goes to blockPerson. The caller hears of it through onBlocked.
 */
import { IconButton } from '../../core/design/components/button';
import { ListRow } from '../../core/design/components/card';
import { blockIcon, flagIcon, moreVertIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useAsk } from '../../core/design/overlay/ask';
import { useOverlays, type Close } from '../../core/design/overlay/overlays';
import { useScope } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { blockPerson } from './blocked/blocked-people';
import { ReportUserSheet, type ReportTarget } from './report-form';

import styles from './block-report-menu.module.css';

type BlockReportChoice = 'report' | 'block';

/** The three dots beside somebody's name, wherever people meet. */
export function BlockReportMenu({
  target,
  onBlocked,
}: {
  target: ReportTarget;
  onBlocked?: () => void;
}) {
  const t = useText();
  const scope = useScope();
  const overlays = useOverlays();
  const askToBlock = useBlockQuestion();
  const name = target.displayName;
  const label = t(`More for ${name}`, `Pilihan lain untuk ${name}`);
  const open = async () => {
    const choice = await overlays.sheet<BlockReportChoice>(label, (close) => (
      <Choices close={close} />
    ));
    if (choice === 'report') {
      await overlays.sheet(t(`Report ${name}`, `Laporkan ${name}`), (close) => (
        <ReportUserSheet target={target} close={close} />
      ));
    }
    // After a report the function ends here too. The question stands on the right of ||, so it is
    // asked only once "block" was chosen, and a no ends it before anything is sent.
    if (choice !== 'block' || !(await askToBlock(name))) return;
    // blockPerson gives true only for an Ok answer, so onBlocked is not called when the block was
    // refused.
    if (await blockPerson(scope, target)) onBlocked?.();
  };
  return <IconButton icon={moreVertIcon} size={20} label={label} onTap={() => void open()} />;
}

/**
 * Does nothing to the person itself: each row closes the sheet with its choice, which `open`
 * receives as the result.
 */
function Choices({ close }: { close: Close<BlockReportChoice> }) {
  const t = useText();
  return (
    <div className={styles.choices}>
      <ListRow
        icon={flagIcon}
        title={t('Report', 'Laporkan')}
        trailing={<span />}
        onTap={() => close('report')}
      />
      <ListRow
        leading={
          <span className={styles.danger}>
            <Icon of={blockIcon} size={24} />
          </span>
        }
        title={<span className={styles.danger}>{t('Block', 'Blokir')}</span>}
        trailing={<span />}
        onTap={() => close('block')}
      />
    </div>
  );
}

/**
 * Returns a function instead of asking at once, because hooks must run during rendering while the
 * question comes later, after a tap. The name is passed in at that moment.
 */
function useBlockQuestion(): (name: string) => Promise<boolean> {
  const t = useText();
  const ask = useAsk();
  return (name) =>
    ask({
      title: t(`Block ${name}?`, `Blokir ${name}?`),
      body: t(
        `Your friendship and any request between you end, and ${name} isn't told. Unblocking later doesn't restore the friendship.`,
        `Pertemanan dan permintaan teman di antara kalian berakhir, dan ${name} tidak diberi tahu. Membuka blokir nanti tidak mengembalikan pertemanan.`,
      ),
      yes: t(`Block ${name}`, `Blokir ${name}`),
      dangerous: true,
    });
}
