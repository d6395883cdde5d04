import { IconButton } from '../../../core/design/components/button';
import { volumeUpIcon } from '../../../core/design/icons/catalogue';

const inAccent = { color: 'var(--accent)' };

/** Plays something of a lesson. */
export const SpeakButton = ({ label, onTap }: { label: string; onTap: () => void }) => (
  <IconButton icon={volumeUpIcon} label={label} size={20} style={inAccent} onTap={onTap} />
);
