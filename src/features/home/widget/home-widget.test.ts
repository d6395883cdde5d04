/*
 * Runs the publisher against the real widget service, with a bridge that keeps the saved texts in
 * a map and records the updates. Signing in must fill the map, and signing out must empty it.
 */
import { expect, test } from 'vitest';

import { TestDevice } from '../../../core/account/test-device';
import { memoryStore } from '../../../core/data/database/memory-store';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import { PlatformHomeWidgetService } from '../../../core/platform/home-widget';
import { homeWidgetService } from '../../../core/platform/home-widget-service';
import { override } from '../../../core/state/provider';
import { HomeWidgetPublisher } from './home-widget-publisher';

test('the widget has the figures of its learner, and nothing after they have left', async () => {
  const device = new TestDevice();
  const texts = new Map<string, string>();
  const updates: string[] = [];
  const reviewWidget = 'com.velunkora.app.widget.ReviewWidgetProvider';
  const bridge = {
    placedWidgets: async () => [reviewWidget],
    // Null removes the key, so the size of the map counts only texts that still hold something.
    save: async (key: string, text: string | null) => {
      if (text === null) texts.delete(key);
      else texts.set(key, text);
    },
    update: async (widget: string) => void updates.push(widget),
  };
  const service = new PlatformHomeWidgetService(bridge, () => device.clock.now());
  const { store } = await memoryStore();
  const window = await device.open([
    override(appDatabaseProvider, () => store),
    override(homeWidgetService, () => service),
  ]);
  // Started before signing in, so that the listeners are there for both changes of session.
  const stop = new HomeWidgetPublisher(window.container).start();
  await window.signIn();
  // Publishing is not awaited by the sign-in, hence the polling.
  await expect.poll(() => texts.get('new_count')).toBe('20');
  expect(texts.get('next_word')).toMatch(/\S/);
  expect(updates).toEqual([reviewWidget]);
  await window.session.signOut();
  await expect.poll(() => texts.size).toBe(0);
  stop();
});
