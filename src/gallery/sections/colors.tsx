/*
 * Draws a named swatch for each colour of the current theme.
 */
import { useTheme } from '../../core/design/theme/theme-scope';
import { Example } from '../example';

import styles from '../gallery.module.css';

export function Colors() {
  // useTheme is called once per render, before the loop over the names, so the order of hooks
  // stays fixed.
  return (
    <Example name="Theme colours" use="As var(--name). Text on a colour has the same name with On.">
      <div className={styles.colors}>
        {Object.keys(useTheme().colors).map((name) => (
          <div key={name} className={styles.color} style={{ background: `var(--${name})` }}>
            <span>{name}</span>
          </div>
        ))}
      </div>
    </Example>
  );
}
