import type { ReactNode } from 'react';

import { Card } from '../../../core/design/components/card';
import { MixedText } from '../../../core/design/components/mixed-text';
import { Icon, type IconSource } from '../../../core/design/icons/icon';

import styles from './lesson-block.module.css';

interface LessonNoticeCardProps {
  readonly icon: IconSource;
  readonly title: string;
  readonly body: string;
  readonly children?: ReactNode;
}

/** Says why a part of the lesson is not here, in a voice that does not disturb the rest. */
export const LessonNoticeCard = ({ icon, title, body, children }: LessonNoticeCardProps) => (
  <Card>
    <LessonNoticeText icon={icon} title={title} body={body} />
    {children}
  </Card>
);

/** The same on a card that has more to show. */
export const LessonNoticeText = ({
  icon,
  title,
  body,
}: Omit<LessonNoticeCardProps, 'children'>) => (
  <div className={styles.notice}>
    <Icon of={icon} size={18} />
    <div>
      <strong>
        <MixedText text={title} />
      </strong>
      <p>{body}</p>
    </div>
  </div>
);
