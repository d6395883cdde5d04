import styles from './icon.module.css';

/** The source of an icon, from the catalogue. */
export type IconSource = string;

/** Decorative, unless it has a label. */
export function Icon({
  of,
  size = 24,
  label,
}: {
  of: IconSource;
  size?: number;
  label?: string | undefined;
}) {
  return (
    <span
      className={styles.icon}
      style={{ width: size, height: size }}
      {...(label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true })}
      // The catalogue holds nothing but the icons that are built in.
      dangerouslySetInnerHTML={{ __html: of }}
    />
  );
}
