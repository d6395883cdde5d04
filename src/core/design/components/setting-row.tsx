import type { ReactNode } from 'react';

import { useText } from '../../text/language';
import { DensityHint } from '../density';
import { checkIcon, chevronRightIcon, errorIcon, syncIcon } from '../icons/catalogue';
import { Icon } from '../icons/icon';
import { classes } from './classes';
import { Pressable } from './pressable';
import { SlideReveal } from './slide-reveal';

import styles from './setting-row.module.css';

type SettingRowLayout = 'trailing' | 'stacked';

export interface SettingRowProps {
  /** By which it can be found on its page. */
  readonly name?: string;
  readonly title: string;
  /** Empty where the row above says it. */
  readonly description: string;
  readonly control?: ReactNode;
  /** `trailing` beside the title, `stacked` below the texts. */
  readonly layout?: SettingRowLayout;
  readonly badge?: ReactNode;
  /** A `Note` or a `SettingHint` below the row. */
  readonly note?: ReactNode;
  /** Makes the whole row one button. */
  readonly onTap?: (() => void) | undefined;
}

/** One setting: what it is called, what it does, and how it stands. */
export function SettingRow(props: SettingRowProps) {
  const { name, title, description, control, layout = 'trailing', badge, note, onTap } = props;
  const content = (
    <>
      <span className={styles.line}>
        <span className={styles.title}>{title}</span>
        {badge}
        {layout === 'trailing' && control && <span className={styles.trailing}>{control}</span>}
      </span>
      {description && (
        <DensityHint text={description}>
          <span className={styles.description}>{description}</span>
        </DensityHint>
      )}
      {layout === 'stacked' && control && <span className={styles.stacked}>{control}</span>}
    </>
  );
  return (
    <div className={styles.row} data-setting={name}>
      {onTap ? (
        <Pressable className={styles.texts} onTap={onTap}>
          {content}
        </Pressable>
      ) : (
        <div className={styles.texts}>{content}</div>
      )}
      <SlideReveal>{note && <div className={styles.note}>{note}</div>}</SlideReveal>
    </div>
  );
}

/** Rows of one subject on one card. */
export const SettingRows = ({ children }: { children: ReactNode }) => (
  <div className={styles.rows}>{children}</div>
);

/** What is chosen now. */
export const SettingValueText = ({
  text,
  placeholder = false,
}: {
  text: string;
  /** It stands for a value that is missing. */
  placeholder?: boolean;
}) => (
  <span className={classes(styles.value, placeholder && styles.placeholder)}>
    <span>{text}</span>
    <Icon of={chevronRightIcon} size={18} />
  </span>
);

export const SettingHint = ({ text }: { text: string }) => <p className={styles.hint}>{text}</p>;

/** What became of the last change. Its place is kept free. */
export function SettingSaveBadge({
  saving,
  saved,
  failed,
}: {
  saving: boolean;
  saved: boolean;
  failed: boolean;
}) {
  const t = useText();
  const [look, icon, label] = saving
    ? ([styles.saving, syncIcon, t('Saving', 'Menyimpan')] as const)
    : saved
      ? ([styles.saved, checkIcon, t('Saved', 'Tersimpan')] as const)
      : ([styles.failed, errorIcon, t('Not saved', 'Tidak tersimpan')] as const);
  const isShown = saving || saved || failed;
  return (
    <span className={classes(styles.badge, look)} data-shown={isShown}>
      {isShown && <Icon of={icon} size={16} label={label} />}
    </span>
  );
}
