import { useText } from '../../text/language';
import { Button } from '../components/button';
import type { Close } from './overlays';

import styles from './question.module.css';

export interface QuestionCopy {
  readonly title: string;
  /** Where the learner is, in strong letters above the body. */
  readonly lead?: string;
  readonly body?: string;
  readonly hint?: string;
  readonly yes: string;
  readonly no?: string;
  /** For what cannot be taken back. */
  readonly dangerous?: boolean;
}

/** A question with two answers. Closing it in any other way means no. */
export function Question({ copy, close }: { copy: QuestionCopy; close: Close<boolean> }) {
  const t = useText();
  return (
    <div className={styles.question}>
      <h2>{copy.title}</h2>
      {copy.lead && (
        <p>
          <strong>{copy.lead}</strong>
        </p>
      )}
      {copy.body && <p>{copy.body}</p>}
      {copy.hint && <p className={styles.hint}>{copy.hint}</p>}
      <div className={styles.answers}>
        <Button look="line" onTap={() => close(false)}>
          {copy.no ?? t('Cancel', 'Batal')}
        </Button>
        <Button look={copy.dangerous ? 'danger' : 'fill'} onTap={() => close(true)}>
          {copy.yes}
        </Button>
      </div>
    </div>
  );
}
