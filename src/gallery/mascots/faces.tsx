import { useEffect, useMemo, useState } from 'react';

import { PaintedCanvas } from '../../core/design/painters/canvas';
import { mascotPainter } from '../../core/mascot/mascot-painter';
import { newRenderState } from '../../core/mascot/render-state';
import type { MascotRig } from '../../core/mascot/rig';
import { rigFor } from '../../core/mascot/rigs';
import { MascotShapeSlot, type MascotCharacter } from '../../core/models/mascot';
import { Picture } from './picture';

import styles from './mascots.module.css';

/** Each look of each part of the face, on a body at rest. */
export function Faces({ character }: { character: MascotCharacter }) {
  const [rig, arrive] = useState<MascotRig | null>(null);
  useEffect(() => {
    void rigFor(character).then(arrive);
  }, [character]);
  if (!rig) return null;
  return MascotShapeSlot.members.map((slot) => (
    <section key={slot}>
      <h2>{slot}</h2>
      <div className={styles.row}>
        {Object.keys(rig.faceVariants[slot] ?? {}).map((variant) => (
          <Picture key={variant} name={variant}>
            <Face rig={rig} slot={slot} variant={variant} />
          </Picture>
        ))}
      </div>
    </section>
  ));
}

function Face({ rig, slot, variant }: { rig: MascotRig; slot: MascotShapeSlot; variant: string }) {
  const painter = useMemo(() => {
    const state = newRenderState();
    state.rig = rig;
    state.faces[slot] = variant;
    // These bring their own wings, or lie under the glass.
    if (slot === 'hands' && variant !== 'neutral') state.transforms.limbR.opacity = 0;
    if (slot === 'eyes' || slot === 'brows') state.faces.glasses = 'none';
    return mascotPainter(state);
  }, [rig, slot, variant]);
  return (
    <div className={styles.face}>
      <PaintedCanvas painter={painter} />
    </div>
  );
}
