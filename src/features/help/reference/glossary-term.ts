export const glossaryGroupOrder = ['japanese', 'study', 'competitive', 'juku'] as const;

export interface GlossaryTerm {
  readonly id: string;
  readonly group: (typeof glossaryGroupOrder)[number];
  /** The article that explains it. */
  readonly article: string | null;
}
