import { createContext, useContext, type ReactNode } from 'react';

import type { CopyDensity } from '../models/design';

const Density = createContext<CopyDensity>('standard');

/** How much the screens inside explain. */
export function CopyDensityScope({
  density,
  children,
}: {
  density: CopyDensity;
  children: ReactNode;
}) {
  return <Density value={density}>{children}</Density>;
}

export const useCopyDensity = (): CopyDensity => useContext(Density);

/** An explanation that the learner can do without. */
export const GuidedOnly = ({ children }: { children: ReactNode }) =>
  useCopyDensity() === 'lean' ? null : children;

/** More guidance for those who ask for it. */
export const GuidedExtra = ({ children }: { children: ReactNode }) =>
  useCopyDensity() === 'guided' ? children : null;

/** A hint that is at least read aloud. */
export function DensityHint({ text, children }: { text: string; children: ReactNode }) {
  return useCopyDensity() === 'lean' ? <span className="visually-hidden">{text}</span> : children;
}
