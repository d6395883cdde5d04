import { useEffect, useRef, useState, type PointerEvent, type RefObject } from 'react';

import { hapticsProvider } from '../senses/haptics';
import { useScope } from '../state/react';
import type { SentenceDragData } from './sentence-order';
import { carryAfterHold, slotAt, type Point } from './word-drag';

/** The word under the finger, and the gap of the sentence that would take it. */
export function useCarriedWord(drop: (word: SentenceDragData, slot: number) => void) {
  const scope = useScope();
  const field = useRef<HTMLDivElement>(null);
  const sentence = useRef<HTMLFieldSetElement>(null);
  const ghost = useRef<HTMLSpanElement>(null);
  const [carried, lift] = useState<{ word: SentenceDragData; translate: string } | null>(null);
  const [slot, hover] = useState<number | null>(null);
  useScrollLock(field, carried !== null);

  const slotBelow = (point: Point) => sentence.current && slotAt(sentence.current, point);
  const placeOf = ({ x, y }: Point) => {
    const corner = field.current?.getBoundingClientRect();
    return `${x - (corner?.x ?? 0)}px ${y - (corner?.y ?? 0)}px`;
  };
  const carry = (press: PointerEvent<HTMLElement>, word: SentenceDragData) =>
    carryAfterHold(press, {
      lifted: (at) => {
        scope.read(hapticsProvider)('selection');
        lift({ word, translate: placeOf(at) });
        hover(slotBelow(at));
      },
      moved: (to) => {
        if (ghost.current) ghost.current.style.translate = placeOf(to);
        hover(slotBelow(to));
      },
      released: (at) => {
        const target = at && slotBelow(at);
        lift(null);
        hover(null);
        if (target !== null) drop(word, target);
      },
    });
  return { field, sentence, ghost, carried, slot, carry };
}

/** The page stays while a word is carried. Only a listener from before the touch can see to that. */
function useScrollLock(field: RefObject<HTMLElement | null>, isLocked: boolean): void {
  const lock = useRef(isLocked);
  useEffect(() => {
    lock.current = isLocked;
  }, [isLocked]);
  useEffect(() => {
    const box = field.current;
    const hold = (event: TouchEvent) => lock.current && event.preventDefault();
    box?.addEventListener('touchmove', hold, { passive: false });
    return () => box?.removeEventListener('touchmove', hold);
  }, [field]);
}
