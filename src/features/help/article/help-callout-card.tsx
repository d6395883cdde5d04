/*
 * Shows a highlighted remark inside an article. Its variant picks both the icon and the CSS class,
 * while the words come from the caller's say function, since the block holds only keys.
 */
import type { ReactNode } from 'react';

import { classes } from '../../../core/design/components/classes';
import {
  checkCircleIcon,
  infoIcon,
  lightbulbIcon,
  schoolIcon,
  stickyNoteIcon,
  warningIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { MascotView } from '../../../core/mascot/mascot-view';
import type { HelpCalloutBlock } from '../article';

import styles from './article.module.css';

/**
 * A new variant needs an entry here and a class of the same name in the stylesheet.
 */
const icons = {
  tip: lightbulbIcon,
  info: infoIcon,
  warning: warningIcon,
  sensei: schoolIcon,
  success: checkCircleIcon,
  note: stickyNoteIcon,
};

export function HelpCalloutCard({
  block: { variant, title, text, character },
  say,
}: {
  block: HelpCalloutBlock;
  say: (key: string) => ReactNode;
}) {
  const icon = <Icon of={icons[variant]} size={20} />;
  return (
    <div className={classes(styles.callout, styles[variant])}>
      {character ? (
        <MascotView character={character} state="ambientIdle" size="xs" instead={icon} />
      ) : (
        icon
      )}
      <div>
        {title && <p className={styles.calloutTitle}>{say(title)}</p>}
        <p>{say(text)}</p>
      </div>
    </div>
  );
}
