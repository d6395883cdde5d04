import { hasCameraProvider } from '../../core/platform/has-camera';
import { useWatch } from '../../core/state/react';
import { AllSectionsSheet } from './all-sections-sheet';
import type { Visitor } from './sections';

type Capabilities = Visitor['capabilities'];
const withCamera: Capabilities = new Set(['cameraLookup']);
const withoutCamera: Capabilities = new Set();

/** The map of all sections, with what this device can do. Cameras are looked for only here: it takes the browser a while, which no start should wait for. */
export function SectionsMenu({
  signedIn,
  path,
  onSelect,
}: {
  signedIn: boolean;
  path: string;
  onSelect: (path: string) => void;
}) {
  const capabilities = useWatch(hasCameraProvider) ? withCamera : withoutCamera;
  const visitor = { signedIn, capabilities };
  return <AllSectionsSheet visitor={visitor} currentPath={path} onSelect={onSelect} />;
}
