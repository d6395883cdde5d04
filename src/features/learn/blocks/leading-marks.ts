/** No line begins with them: they stay with what comes before, be it a field or a button. */
export const leadingMarks = (text: string): string =>
  /^[、。，．！？!?」』）…]+/.exec(text)?.[0] ?? '';
