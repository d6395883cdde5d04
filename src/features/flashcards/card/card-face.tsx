import type { FunctionComponent } from 'react';

import { QuestionScope } from '../../../core/design/components/furigana';
import type { CardContent } from '../kinds/card-content';
import type { FaceProps } from '../kinds/card-look';
import { cardLooks } from '../kinds/card-looks';

import styles from './card-face.module.css';

/** One side of a card. */
export function CardFace(face: FaceProps<CardContent>) {
  // The table has for each kind a face of just that content, which the type checker cannot follow here.
  const Face = cardLooks[face.content.kind].Face as FunctionComponent<FaceProps<CardContent>>;
  return (
    <div className={styles.face}>
      <QuestionScope isAnswered={face.side === 'back'}>
        <Face {...face} />
      </QuestionScope>
    </div>
  );
}
