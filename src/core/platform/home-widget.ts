import { ignored, int, optional, text, time } from '../records/kinds';
import { record } from '../records/record';
import { isoText, type Time } from '../records/time';
import type { HomeWidgetService } from './home-widget-service';
import { appLog } from './log';

/** The figures that the widget on the device's home screen shows. */
export class HomeWidgetSnapshot extends record('HomeWidgetSnapshot', {
  dueCount: int,
  newCount: int,
  streak: int,
  goalDone: int,
  goalTarget: int,
  updatedAt: ignored(time),
  /** The end of the day in UTC. */
  validUntil: time,
  nextWord: optional(text),
  nextReading: optional(text),
}) {}

/** What a device with such widgets offers. */
export interface HomeWidgetBridge {
  /** The classes of those that the learner has placed. */
  placedWidgets(): Promise<readonly string[]>;
  /** Without a text the key is removed. */
  save(key: string, text: string | null): Promise<void>;
  update(widgetClass: string): Promise<void>;
}

export const reviewWidget = 'com.velunkora.app.widget.ReviewWidgetProvider';

/** In the order in which they are written. */
const homeWidgetData = (of: HomeWidgetSnapshot | null): readonly [string, string | null][] => [
  ['due_count', of && String(of.dueCount)],
  ['new_count', of && String(of.newCount)],
  ['streak', of && String(of.streak)],
  ['goal_done', of && String(of.goalDone)],
  ['goal_target', of && String(of.goalTarget)],
  ['next_word', of && of.nextWord],
  ['next_reading', of && of.nextReading],
  ['valid_until', of && isoText(of.validUntil)],
  ['updated_at', of && isoText(of.updatedAt)],
];

export class PlatformHomeWidgetService implements HomeWidgetService {
  readonly isAvailable = true;

  constructor(
    private readonly bridge: HomeWidgetBridge,
    private readonly serverNow: () => Time,
  ) {}

  async hasPlacedReviewWidget(): Promise<boolean> {
    try {
      return (await this.bridge.placedWidgets()).includes(reviewWidget);
    } catch (error) {
      appLog.warning('Could not count placed widgets', error);
      return false;
    }
  }

  async publishHomeWidget(snapshot: HomeWidgetSnapshot): Promise<void> {
    if (this.serverNow() > snapshot.validUntil) {
      const end = isoText(snapshot.validUntil);
      appLog.warning(`Publishing home widget data that is already past validUntil (${end})`);
    }
    await this.writeHomeWidgetData(snapshot);
  }

  clearHomeWidget = (): Promise<void> => this.writeHomeWidgetData(null);

  private async writeHomeWidgetData(snapshot: HomeWidgetSnapshot | null): Promise<void> {
    try {
      for (const [key, value] of homeWidgetData(snapshot)) await this.bridge.save(key, value);
      await this.bridge.update(reviewWidget);
    } catch (error) {
      appLog.warning('Home widget publish failed', error);
    }
  }
}
