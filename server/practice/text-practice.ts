import type { Level } from '../content/dictionary';
import { bodyOf, ok, refuse, textOf, type Json, type Told } from '../shared/reply';
import type { RouteContext, Routes } from '../shared/routes';
import { learnerOf } from '../shared/tokens';
import { whenStudied } from '../shared/when-done';
import { Study } from '../study/study';
import { BestScores } from './best-scores';

interface SentAttempt {
  readonly task: string;
  /** From 0 to 1. */
  readonly score: number;
  /** For a task that is done without a fault. */
  readonly xpOfAll: number;
}

/** What the device is told of a text: on its shelf, on its page, and about an attempt at it. */
interface Answers<Text, Summary, Content, Verdict> {
  readonly summary: (text: Text, context: RouteContext) => Told<Summary>;
  readonly content: (text: Text, context: RouteContext) => Told<Content>;
  readonly verdict: (text: Text, body: Json, context: RouteContext) => Told<Verdict>;
}

/** A practice with texts: who may see which, and how well they have done. */
export class TextPractice<Text extends { readonly id: string | number; readonly level: Level }> {
  constructor(
    /** Names the scores. */
    private readonly feature: 'reading' | 'translation',
    readonly texts: readonly Text[],
    /** They see the first ones. */
    private readonly countForGuests: number,
  ) {}

  textsFor(context: RouteContext): readonly Text[] {
    return learnerOf(context) ? this.texts : this.texts.slice(0, this.countForGuests);
  }

  /** The routes that each of these practices has. */
  serve<Summary, Content, Verdict>(
    routes: Routes,
    root: string,
    { summary, content, verdict }: Answers<Text, Summary, Content, Verdict>,
  ): void {
    routes.get(`${root}/passages`, (context) => {
      const shelf = this.textsFor(context).filter(
        ({ level }) => level === context.req.query('level'),
      );
      return ok<readonly Summary[]>(
        context,
        shelf.map((text) => summary(text, context)),
      );
    });
    routes.get(
      `${root}/passages/:id`,
      this.about((context, text) => ok<Content>(context, content(text, context))),
    );
    routes.post(
      `${root}/check`,
      this.about((context, text, body) => ok<Verdict>(context, verdict(text, body, context))),
    );
  }

  /** A route about one text, which the address names or what was sent. */
  about(answer: (context: RouteContext, text: Text, body: Json) => Response) {
    return async (context: RouteContext): Promise<Response> => {
      const body = await bodyOf(context);
      const wanted = context.req.param('id') ?? textOf(body.passageId);
      const text = this.textsFor(context).find(({ id }) => String(id) === wanted);
      return text ? answer(context, text, body) : refuse(context, 404, 'UNKNOWN_TEXT');
    };
  }

  /** How well the learner has done a text so far; where it has several tasks, the best of them counts. */
  bestOf(context: RouteContext, ...tasks: readonly string[]) {
    const learner = learnerOf(context);
    if (!learner) return null;
    const scores = new BestScores(context.get('world'), learner, this.feature);
    const done = tasks.flatMap((task) => scores.of(task) ?? []);
    return done.toSorted((a, b) => b.bestScore - a.bestScore)[0] ?? null;
  }

  /**
   * Counts an attempt; nothing of guests is kept. One that is sent again, because its reply was lost, gets that
   * reply and does not count again.
   */
  take(context: RouteContext, body: Json, { task, score, xpOfAll }: SentAttempt) {
    const [world, learner] = [context.get('world'), learnerOf(context)];
    if (!learner) return { xpEarned: 0, persisted: false };
    const study = new Study(world, learner);
    const clientMutationId = textOf(body.clientMutationId);
    // Under this id something else may have been done, with another reply.
    const id = clientMutationId && `${this.feature} ${clientMutationId}`;
    return study.once(id, () => {
      const scores = new BestScores(world, learner, this.feature);
      const { gain, ...attempt } = scores.add(task, score);
      const drillXp = Math.round(xpOfAll * gain);
      const xpEarned = study.progress.report({ drillXp }, whenStudied(body));
      return { ...attempt, xpEarned, persisted: true, streak: study.progress.streak };
    }).answer;
  }
}
