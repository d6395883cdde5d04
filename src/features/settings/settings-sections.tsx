/*
 * Renders every section in the order of SettingsSection.members and, when `at` names a section or
 * a setting, scrolls there. Being memoised, it does not render again from its parent while `at`
 * stays the same.
 */
import { memo, useLayoutEffect, useRef } from 'react';

import { SettingsSectionBlock } from './section-block';
import { SettingsSection } from './sections/all-sections';

import styles from './settings-sections.module.css';

/** All of them, opened at a section or at one setting. */
export const SettingsSections = memo(function SettingsSections({ at }: { at: string | null }) {
  const box = useRef<HTMLDivElement>(null);
  // A layout effect runs before the browser paints, so the page is not first seen at its top.
  useLayoutEffect(() => {
    if (at === null) return;
    const section = box.current?.querySelector(`[data-section="${at}"]`);
    const setting = box.current?.querySelector(`[data-setting="${at}"]`);
    (section ?? setting)?.scrollIntoView({ block: 'start', behavior: 'instant' });
    // Only a setting takes the focus, not a section; preventScroll keeps the position just
    // scrolled to.
    setting?.querySelector<HTMLElement>('button, input')?.focus({ preventScroll: true });
  }, [at]);
  return (
    <div ref={box} className={styles.sections}>
      {SettingsSection.members.map((section) => (
        <SettingsSectionBlock key={section} section={section} />
      ))}
    </div>
  );
});
