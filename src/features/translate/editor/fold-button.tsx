import { Button, type ButtonProps } from '../../../core/design/components/button';
import { keyboardArrowDownIcon, keyboardArrowUpIcon } from '../../../core/design/icons/catalogue';

import styles from './editor.module.css';

/** Shows the rest of a card, or hides it. */
export const FoldButton = ({ isOpen, ...button }: ButtonProps & { isOpen: boolean }) => (
  <div className={styles.toggle}>
    <Button look="plain" icon={isOpen ? keyboardArrowUpIcon : keyboardArrowDownIcon} {...button} />
  </div>
);
