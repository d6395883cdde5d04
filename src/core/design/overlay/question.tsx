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
  /** The loud answer is no: who presses without reading loses nothing. */
  readonly betterNot?: boolean;
}

/** A question with two answers. Closing it in any other way means no. */
export function Question({ copy, close }: { copy: QuestionCopy; close: Close<boolean> }) {
  const t = useText();
  const no = { label: copy.no ?? t('Cancel', 'Batal'), close: () => close(false) };
  const yes = { label: copy.yes, close: () => close(true) };
  const [quiet, loud] = copy.betterNot ? [yes, no] : [no, yes];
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
        <Button look="line" onTap={quiet.close}>
          {quiet.label}
        </Button>
        <Button look={copy.dangerous ? 'danger' : 'fill'} onTap={loud.close}>
          {loud.label}
        </Button>
      </div>
    </div>
  );
}
