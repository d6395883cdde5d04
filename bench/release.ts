import { buildNextVersion } from '../e2e/builds';
import { countedLine, type Bench, type CountedLine } from './bench';

/** What a new version costs who uses the application, when one page has another word. */
export const bench: Bench = async ({ address, openPhone }) => {
  const line = await countedLine(address);
  const page = await openPhone();
  await page.goto(line.address);
  await page.getByRole('button', { name: 'Learn' }).click();
  await quiet(line);
  const before = line.received();

  await buildNextVersion('dist-bench');
  await page.evaluate(async () => (await navigator.serviceWorker.ready).update());
  await quiet(line);
  await page.evaluate(putAside);
  await page.goto(`${line.address}/about`);
  await page.getByRole('heading', { name: 'Meet Velunkora' }).waitFor();
  await quiet(line);
  await page.close();
  line.close();
  return [['received for one changed word (at most 20)', line.received() - before, 'kB']];
};

/** Until nothing has come for some seconds. */
async function quiet(line: CountedLine): Promise<void> {
  for (let before = -1; before < line.received();) {
    before = line.received();
    await new Promise((done) => setTimeout(done, 5000));
  }
}

/** Runs in the page, until the new version has taken over. */
async function putAside(): Promise<void> {
  const isReplaced = new Promise((done) =>
    navigator.serviceWorker.addEventListener('controllerchange', done),
  );
  dispatchEvent(new Event('pagehide'));
  await isReplaced;
}
