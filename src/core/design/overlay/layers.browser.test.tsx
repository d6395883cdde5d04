import '../base.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page, userEvent } from 'vitest/browser';

import { RouterScope } from '../../router/context';
import { heldMove } from '../../router/held-move';
import { layersProvider, useLayer } from '../../router/layers';
import { Router } from '../../router/router';
import { RouterView } from '../../router/view';
import { Container } from '../../state/container';
import { ProviderScope } from '../../state/react';
import { ActionMenu } from '../components/action-menu';
import { Button } from '../components/button';
import { flagIcon } from '../icons/catalogue';
import { useOverlays } from './overlays';

const places = { '/texts': { branch: 0 }, '/words/:id': { branch: 0 } };
let router: Router;
let scope: Container;

/** A text that looks words up in a sheet, from which a word's own page is opened. */
function Screen({ path }: { path: string }) {
  const overlays = useOverlays();
  const open = (word: string) => () => void router.push(`/words/${word}`);
  const lookUp = () =>
    overlays.sheet('Words', () => (
      <>
        <Button onTap={open('neko')}>neko</Button>
        <Button onTap={open('inu')}>inu</Button>
      </>
    ));
  return (
    <>
      <h1>{path}</h1>
      <Button onTap={() => void lookUp()}>Look up</Button>
      <ActionMenu label="More" actions={[{ label: 'Report', icon: flagIcon, onTap: () => {} }]} />
    </>
  );
}

beforeEach(async () => {
  scope = new Container();
  const layers = scope.read(layersProvider);
  router = new Router({ places, roots: ['/texts'], layers }, '/texts');
  await render(
    <ProviderScope container={scope}>
      <RouterScope router={router}>
        <RouterView
          shell={({ children }) => <section aria-label="Shell">{children}</section>}
          screen={({ path }) => <Screen path={path} />}
        />
      </RouterScope>
    </ProviderScope>,
  );
});

const title = (path: string) => page.getByRole('heading', { name: path });
const sheet = page.getByRole('dialog', { name: 'Words' });
const moving = () =>
  document
    .getAnimations()
    .some(({ effect }) => (effect as KeyframeEffect).pseudoElement?.includes('(upper)'));

test('a page opened from a sheet stands in the shell and leads back to the sheet', async () => {
  await page.getByRole('button', { name: 'Look up' }).click();
  const word = sheet.getByRole('button', { name: 'inu' });
  await word.click();
  await expect.element(page.getByLabelText('Shell').getByText('/words/inu')).toBeVisible();
  await expect.element(title('/words/inu')).toHaveFocus();
  await expect.element(sheet).not.toBeInTheDocument();
  router.back();
  await expect.element(word).toHaveFocus();
  router.back();
  await expect.element(page.getByRole('button', { name: 'Look up' })).toHaveFocus();
});

test('a menu takes one back press, and none once a page covers it', async () => {
  const { layers } = router;
  const more = page.getByRole('button', { name: 'More' });
  await more.click();
  await expect.element(page.getByRole('menuitem')).toHaveFocus();
  expect(layers.back()).toBe(true);
  expect(layers.isOpen).toBe(false);
  await expect.element(more).toHaveFocus();

  await more.click();
  await expect.element(page.getByRole('menuitem')).toHaveFocus();
  await userEvent.tab({ shift: true }); // goes on from its button
  await expect.element(page.getByRole('button', { name: 'Look up' })).toHaveFocus();
  expect(layers.isOpen).toBe(false);

  await more.click();
  await expect.element(page.getByRole('menuitem')).toBeVisible();
  void router.push('/words/neko');
  await expect.element(title('/words/neko')).toBeVisible();
  await expect.poll(() => layers.isOpen).toBe(false);
});

test('a page that moves never covers a layer', async () => {
  const move = heldMove();
  void router.push('/words/neko');
  await move;
  expect(moving()).toBe(true);
  const Gate = () => {
    useLayer('gate');
    return null;
  };
  const gate = await render(
    <ProviderScope container={scope}>
      <Gate />
    </ProviderScope>,
  );
  await expect.poll(moving).toBe(false);
  const start = vi.spyOn(document, 'startViewTransition');
  router.pop();
  await expect.element(title('/texts')).toBeVisible();
  expect(start).not.toHaveBeenCalled();
  await gate.unmount();
  router.go('/words/inu');
  await expect.element(title('/words/inu')).toBeVisible();
  expect(start).toHaveBeenCalledOnce();
});
