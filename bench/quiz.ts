/*
 * Sets up a quiz and lets a function in the page answer it, so that no round trip between test and
 * browser falls into the times. For each question it presses the first choice and waits until Next
 * is enabled, then presses Next and waits for another heading. It ends when there is no Next
 * button any more.
 */
import { median, signIn, type Bench } from './bench';

/** A quiz of thirty questions: each is answered at once, and the next one asked for. */
export const bench: Bench = async ({ address, openPhone }) => {
  const page = await openPhone();
  await signIn(page, address);
  await page.goto(`${address}/quiz`);
  await page.getByRole('button', { name: '30', exact: true }).click();
  for (const type of [/^Particles/, /^Kanji reading/, /^Vocabulary match/]) {
    await page.getByRole('button', { name: type }).click();
  }
  await page.getByRole('button', { name: 'Start quiz' }).click();
  await page.getByRole('heading', { name: '1 of 30' }).waitFor();
  const { verdicts, questions } = await page.evaluate(answerAll);
  await page.close();
  return [
    ['from an answer to its verdict (at most 100)', median(verdicts), 'ms'],
    ['from there to the next question (at most 100)', median(questions), 'ms'],
  ];
};

/** Runs in the page. */
async function answerAll(): Promise<{ verdicts: number[]; questions: number[] }> {
  // The timer fires after the frame has been rendered, so this settles once a picture is out.
  const drawn = () => new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
  const buttons = () => Array.from(document.querySelectorAll('button'));
  // Searched anew at each call, as the page may replace the button between questions.
  const next = () => buttons().find(({ textContent }) => textContent === 'Next');
  // Home lies below, out of sight.
  const question = () => Array.from(document.querySelectorAll('h1')).at(-1)?.textContent;
  const press = async (button: HTMLElement | null | undefined, isThere: () => boolean) => {
    const start = performance.now();
    button?.click();
    while (!isThere()) await drawn();
    // The condition only shows that the document has changed; one more frame brings it to the
    // screen.
    await drawn();
    return performance.now() - start;
  };
  const [verdicts, questions]: [number[], number[]] = [[], []];
  while (next()) {
    const choice = document.querySelector<HTMLElement>('[aria-label="Answer choices"] button');
    verdicts.push(await press(choice, () => next()?.disabled === false));
    // Read before the press, or there would be nothing to compare the new heading with.
    const before = question();
    questions.push(await press(next(), () => question() !== before));
  }
  return { verdicts, questions };
}
