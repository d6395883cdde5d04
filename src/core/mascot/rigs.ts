import type { MascotCharacter } from '../models/mascot';
import type { MascotRig } from './rig';

type Load = () => Promise<MascotRig>;

/** How each character comes, when it is first shown. To add one, describe its rig in a folder of its own. */
const loaders: { readonly [C in MascotCharacter]: Load } = {
  karasu: async () => (await import('./karasu/rig')).buildKarasuRig(),
  kitsune: async () => (await import('./kitsune/rig')).buildKitsuneRig(),
  tanuki: async () => (await import('./tanuki/rig')).buildTanukiRig(),
  neko: async () => (await import('./neko/rig')).buildNekoRig(),
  kappa: async () => (await import('./kappa/rig')).buildKappaRig(),
  tsuru: async () => (await import('./tsuru/rig')).buildTsuruRig(),
  tengu: async () => (await import('./tengu/rig')).buildTenguRig(),
};

const rigs = new Map<MascotCharacter, Promise<MascotRig>>();

/** The same rig for every mascot of the character. */
export function rigFor(character: MascotCharacter): Promise<MascotRig> {
  const rig = rigs.get(character) ?? loaders[character]();
  rigs.set(character, rig);
  // Without a connection it may not come. The next mascot tries again.
  rig.catch(() => rigs.delete(character));
  return rig;
}
