/** The questions by their subject; their ids name their texts. */
export const faqGroups = [
  { id: 'reviews', items: ['cameBack', 'grades'] },
  { id: 'account', items: ['signin', 'username'] },
  { id: 'juku', items: ['whatIsJuku', 'joinSecond'] },
] as const;
