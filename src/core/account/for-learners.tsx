import type { ReactNode } from 'react';

import { Button } from '../design/components/button';
import { PageFrame } from '../design/components/page-frame';
import { EmptyStateView } from '../design/components/states';
import type { IconSource } from '../design/icons/icon';
import { to } from '../places';
import { useRouter } from '../router/context';
import { useWatch } from '../state/react';
import { useText } from '../text/language';
import { sessionProvider } from './session';

/** Invites a guest to sign in, in the place of a page that only a learner can have. */
export function ForLearners({
  icon,
  watermark,
  figure,
  title,
  invitation,
  meanwhile,
  children,
}: {
  icon?: IconSource;
  watermark?: string;
  /** What the page is about, in place of icon and watermark. */
  figure?: ReactNode;
  title: string;
  invitation: string;
  /** What a guest can do at once instead. */
  meanwhile?: ReactNode;
  children: ReactNode;
}) {
  const t = useText();
  const router = useRouter();
  const isSignedIn = useWatch(sessionProvider, (session) => session.is === 'active');
  if (isSignedIn) return children;
  return (
    <PageFrame layout="gate">
      <EmptyStateView
        size={figure ? 'small' : 'large'}
        icon={icon}
        watermark={watermark}
        figure={figure}
        title={title}
        body={invitation}
        action={
          <>
            {meanwhile}
            <Button look={meanwhile ? 'plain' : 'fill'} onTap={() => router.go(to('/auth/login'))}>
              {t('Sign in', 'Masuk')}
            </Button>
          </>
        }
      />
    </PageFrame>
  );
}
