/** A share from 0 to 1 for those who hear the page: "6%", and not "0.0622". */
export function SpokenProgress({ label, share }: { label: string; share: number }) {
  const percent = Math.round(share * 100);
  return (
    <progress
      className="visually-hidden"
      aria-label={label}
      aria-valuetext={`${percent}%`}
      max={100}
      value={percent}
    />
  );
}
