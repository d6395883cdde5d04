import type { ComponentProps } from 'react';

import { isSignedOut } from '../account/account';
import { sessionProvider } from '../account/session';
import { Button } from '../design/components/button';
import { to } from '../places';
import { useRouter } from '../router/context';
import { useWatch } from '../state/react';
import { useText } from '../text/language';

/** What learners can do in place of a practice that needs a connection: their cards are on the device. */
export function ReviewInstead({ look = 'fill' }: Pick<ComponentProps<typeof Button>, 'look'>) {
  const t = useText();
  const router = useRouter();
  if (useWatch(sessionProvider, isSignedOut)) return null;
  return (
    <Button look={look} onTap={() => router.go(to('/flashcard'))}>
      {t('Open your review deck', 'Buka dek review')}
    </Button>
  );
}
