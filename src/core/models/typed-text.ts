import { lenientReader, or } from '../records/json/readers';
import {
  dateOrNull,
  readOptionalDouble,
  textOrNull,
  type JsonObject,
} from '../records/json/values';
import { initial, optional, real, text, time } from '../records/kinds';
import { record } from '../records/record';
import { isoText } from '../records/time';

/** What a learner types about a text, to have it checked, and how the last attempt went. */
export class TypedText extends record('TypedText', {
  text: initial(text, ''),
  updatedAt: optional(time),
  lastScore: optional(real),
  lastText: optional(text),
  /** The id under which exactly this text has left, as long as no reply has come. */
  sentAs: optional(text),
}) {
  /** Nobody but this device has it. */
  get isUnfinished(): boolean {
    return this.text.trim() !== '' && this.text !== this.lastText;
  }

  toJson(): JsonObject {
    const { updatedAt, lastScore, lastText, sentAs } = this;
    return {
      text: this.text,
      ...(updatedAt !== null && { updatedAt: isoText(updatedAt) }),
      ...(lastScore !== null && { lastScore }),
      ...(lastText !== null && { lastText }),
      ...(sentAs !== null && { sentAs }),
    };
  }
}

export const readTypedText = lenientReader(TypedText, {
  text: or(textOrNull, ''),
  updatedAt: dateOrNull,
  lastScore: readOptionalDouble,
  lastText: textOrNull,
  sentAs: textOrNull,
});
