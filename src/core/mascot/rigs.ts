import type { MascotCharacter } from '../models/mascot';
import type { MascotRig } from './rig';

type Load = () => Promise<MascotRig>;

const karasu: Load = async () => (await import('./karasu/rig')).buildKarasuRig();

/**
 * How each character comes, when it is first shown. To add one, describe its rig in a folder beside
 * `karasu/` and name it here; the gallery then shows it in all its poses. Until then Karasu stands in.
 */
const loaders: { readonly [C in MascotCharacter]?: Load } = { karasu };

const rigs = new Map<Load, Promise<MascotRig>>();

/** The same rig for every mascot of the character. */
export function rigFor(character: MascotCharacter): Promise<MascotRig> {
  const load = loaders[character] ?? karasu;
  const rig = rigs.get(load) ?? load();
  rigs.set(load, rig);
  // Without a connection it may not come. The next mascot tries again.
  rig.catch(() => rigs.delete(load));
  return rig;
}
