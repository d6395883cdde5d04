import { useHelpText } from '../help-text';

import styles from './article.module.css';

export function ArticleStillWritingNote() {
  const h = useHelpText();
  return <p className={styles.writing}>{h('Common.moreComing')}</p>;
}
