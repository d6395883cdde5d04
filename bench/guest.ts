import { countedLine, type Bench } from './bench';

/** What it costs somebody on mobile data to look at the first page. */
export const bench: Bench = async ({ address, openPhone }) => {
  const line = await countedLine(address);
  const page = await openPhone();
  await page.goto(line.address);
  await page.waitForTimeout(30_000);
  await page.close();
  line.close();
  return [['received in 30 seconds (at most 600)', line.received(), 'kB']];
};
