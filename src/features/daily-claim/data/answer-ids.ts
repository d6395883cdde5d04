import { newUuid } from '../../../core/records/uuid';

/**
 * The ids under which answers leave. The same answer, sent again because no reply came, has the same id,
 * so that the server counts it once.
 */
export class AnswerIds {
  private readonly ids = new Map<string, string>();

  idOf(answer: string): string {
    const id = this.ids.get(answer) ?? newUuid();
    this.ids.set(answer, id);
    return id;
  }
}
