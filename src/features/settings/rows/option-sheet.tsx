/*
 * Opens a sheet with a few options and resolves to the one tapped. The hook supplies the text and
 * overlay helpers and returns a function, which a row calls from its tap handler and awaits. Each
 * tile reports its tap through the sheet's close callback, and that hands the value back to the
 * caller.
 */
import type { ReactNode } from 'react';

import { Pressable } from '../../../core/design/components/pressable';
import {
  checkCircleFillIcon,
  radioButtonUncheckedIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { useText, type Both } from '../../../core/text/language';

import styles from './option-sheet.module.css';

/**
 * Values must differ within one list, since they serve as React keys and decide which tile is
 * marked.
 */
export interface ChoiceOption<T> {
  readonly value: T;
  readonly label: Both;
  readonly description?: Both;
  readonly icon?: IconSource;
  /** Takes the place of the icon. */
  readonly leading?: ReactNode;
}

interface OptionSheetCopy<T> {
  readonly title: Both;
  readonly subtitle?: Both | undefined;
  readonly options: readonly ChoiceOption<T>[];
  /**
   * Null, or a value that is not among the options, leaves every tile unmarked.
   */
  readonly selected: T | null;
}

/** Lets the learner pick one of a few values; gives nothing when they leave it as it is. */
export function useOptionSheet(): <T extends string>(
  copy: OptionSheetCopy<T>,
) => Promise<T | undefined> {
  const t = useText();
  const overlays = useOverlays();
  // T is inferred anew on each call, so one hook can serve options of different types. Tapping the
  // tile that is already marked closes with its value too, so the caller gets that value and not
  // undefined.
  return <T extends string>({ title, subtitle, options, selected }: OptionSheetCopy<T>) =>
    overlays.sheet<T>(t(title), (close) => (
      <SheetContent title={t(title)}>
        {subtitle && <p className={styles.subtitle}>{t(subtitle)}</p>}
        <div className={styles.options}>
          {options.map((option) => (
            <ChoiceOptionTile
              key={option.value}
              option={option}
              selected={option.value === selected}
              onTap={() => close(option.value)}
            />
          ))}
        </div>
      </SheetContent>
    ));
}

function ChoiceOptionTile({
  option: { label, description, icon, leading },
  selected,
  onTap,
}: {
  /**
   * Unknown is enough here, because the tile never reads the value; the sheet compares it and
   * passes it to close.
   */
  option: ChoiceOption<unknown>;
  selected: boolean;
  onTap: () => void;
}) {
  const t = useText();
  return (
    <Pressable className={styles.option} selected={selected} onTap={onTap}>
      {leading ?? (icon && <Icon of={icon} size={20} />)}
      <span className={styles.texts}>
        <span className={styles.label}>{t(label)}</span>
        {description && <span className={styles.description}>{t(description)}</span>}
      </span>
      <span className={styles.mark}>
        <Icon of={selected ? checkCircleFillIcon : radioButtonUncheckedIcon} size={20} />
      </span>
    </Pressable>
  );
}
