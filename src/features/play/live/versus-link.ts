import { provider } from '../../../core/account/provider';
import { versusSocketProvider, type VersusLink } from './versus-socket';

/** Whether the match server can be reached. */
export const versusLinkProvider = provider<VersusLink>(
  'versusLinkProvider',
  (ref) => {
    const client = ref.watch(versusSocketProvider);
    ref.onDispose(client.listen({ link: (link) => ref.set(link) }));
    return client.link;
  },
  { auto: true },
);
