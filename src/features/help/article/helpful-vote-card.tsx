/*
 * Asks whether an article helped and swaps the question for thanks after one tap. The vote goes
 * out through postHelpStat, and its result is not awaited.
 */
import { useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { checkCircleIcon, thumbDownIcon, thumbUpIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useScope } from '../../../core/state/react';
import { useHelpText } from '../help-text';
import { postHelpStat, type HelpStatKind } from './help-stat';

import styles from './article.module.css';

/**
 * hasVoted lives only in this mounted card: a reload brings the question back.
 */
export function HelpfulVoteCard({ slug }: { slug: string }) {
  const h = useHelpText();
  const scope = useScope();
  const [hasVoted, setHasVoted] = useState(false);
  // Takes the kind first and returns the tap handler, so vote('helpful-yes') in the markup sends
  // nothing until the tap.
  const vote = (kind: HelpStatKind) => () => {
    setHasVoted(true);
    postHelpStat(scope, slug, kind);
  };
  // Once hasVoted is true the buttons are gone, which prevents a second vote. The output element
  // is a live region, so screen readers can announce the thanks.
  return (
    <div className={styles.vote}>
      <Card look="quiet">
        {hasVoted ? (
          <output className={styles.thanks}>
            <Icon of={checkCircleIcon} size={20} />
            {h('Common.helpfulThanks')}
          </output>
        ) : (
          <>
            <p>{h('Common.wasThisHelpful')}</p>
            <div className={styles.votes}>
              <Button look="line" icon={thumbUpIcon} onTap={vote('helpful-yes')}>
                {h('Common.helpfulYes')}
              </Button>
              <Button look="line" icon={thumbDownIcon} onTap={vote('helpful-no')}>
                {h('Common.helpfulNo')}
              </Button>
            </div>
          </>
        )}
      </Card>
    </div>
  );
}
