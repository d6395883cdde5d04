/** The same things in any order, each order as likely as the others. */
export function shuffled<T>(items: readonly T[], random: () => number = Math.random): readonly T[] {
  const order = items.map((item) => ({ item, luck: random() }));
  return order.sort((a, b) => a.luck - b.luck).map(({ item }) => item);
}
