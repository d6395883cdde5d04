import type { ComponentType } from 'react';

/** For places whose `:id` is a number. Anything else there leads to the list. */
export function numberedScreen(Detail: ComponentType<{ id: number }>, List: ComponentType) {
  return function NumberedScreen({ params }: { params: { readonly id: string } }) {
    return /^\d+$/.test(params.id) ? <Detail id={Number(params.id)} /> : <List />;
  };
}
