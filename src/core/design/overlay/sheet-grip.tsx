import styles from './sheet-grip.module.css';

/** Shows where a sheet is dragged. */
export const SheetGrip = () => <span className={styles.grip} />;
