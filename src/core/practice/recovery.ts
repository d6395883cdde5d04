import { useRouter } from '../router/context';
import { goToSignIn, popOrGoHome } from './navigation';
import type { PracticeRecovery } from './practice-session';

type Recoveries = { readonly [recovery in PracticeRecovery]?: () => void };

/** What the buttons of a status do. Signing in and going back are the same in every practice. */
export function usePracticeRecovery(own: Recoveries): (recovery: PracticeRecovery) => void {
  const router = useRouter();
  const actions: Recoveries = {
    signIn: () => goToSignIn(router),
    goBack: () => popOrGoHome(router),
    ...own,
  };
  return (recovery) => actions[recovery]?.();
}
