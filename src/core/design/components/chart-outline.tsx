import styles from './chart-outline.module.css';

/** Where a chart will be, and what fills it. */
export const ChartOutline = ({ shape, text }: { shape: 'bars' | 'strip'; text: string }) => (
  <div>
    <div className={styles[shape]} aria-hidden="true">
      {(shape === 'bars' ? heights : [100]).map((height, index) => (
        <span key={index} style={{ height: `${height}%` }} />
      ))}
    </div>
    <p className={styles.text}>{text}</p>
  </div>
);

const heights = [36, 78, 54, 100, 66, 46, 74, 34, 52, 28];
