import { ReviewGrade } from '../../../core/models/flashcards';
import { usePageKeys } from '../../../core/router/page-keys';

interface ReviewActions {
  readonly reveal: () => void;
  readonly grade: (grade: ReviewGrade) => void;
  readonly undo: () => void;
}

/** Space turns the card, 1 to 4 grade it, U takes the last grade back. */
export function useReviewKeys(actions: ReviewActions): void {
  usePageKeys((event) => {
    if (event.repeat || isMeantElsewhere(event)) return;
    const grade = ReviewGrade.members[Number(event.key) - 1];
    if (grade) actions.grade(grade);
    else if (event.key === ' ') actions.reveal();
    else if (event.key === 'u') actions.undo();
    else return;
    event.preventDefault();
  });
}

/** For a field, a button, a sheet, or the browser itself. */
const isMeantElsewhere = ({ target, key, ctrlKey, metaKey, altKey }: KeyboardEvent) =>
  ctrlKey ||
  metaKey ||
  altKey ||
  !(target instanceof Element) ||
  target.closest('input, dialog') !== null ||
  (key === ' ' && target.closest('button:enabled') !== null);
