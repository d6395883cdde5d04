/** The questions by their subject; their ids name their texts. */
export const faqGroups = [
  { id: 'reviews', items: ['cameBack', 'grades'] },
  { id: 'account', items: ['signin', 'username'] },
  { id: 'juku', items: ['whatIsJuku', 'joinSecond'] },
] as const;

/** Under which other words a question is looked for. */
export const faqKeywords: Readonly<Record<string, string | undefined>> = {
  signin: 'login forgot password lupa kata sandi',
};
