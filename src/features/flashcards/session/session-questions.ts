import type { QuestionCopy } from '../../../core/design/overlay/question';
import { both, type Both } from '../../../core/text/language';

export const swipeDirections = both(
  'Left is Again, down is Hard, right is Good, up is Easy',
  'Kiri Ulangi, bawah Sulit, kanan Bagus, atas Mudah',
);

export const gradesAreSaved = both(
  'Every card you graded is saved. The others wait for you.',
  'Semua kartu yang sudah kamu nilai tersimpan. Sisanya menunggumu.',
);

export const swipeLabel = both('Swipe to grade', 'Gesek untuk menilai');

type Choose = (text: Both) => string;

export const swipeQuestion = (t: Choose): QuestionCopy => ({
  title: t(swipeLabel),
  body: t(
    both(
      'For this session only. An accidental swipe still counts as a review, and you can undo it within 10 minutes.',
      'Berlaku untuk sesi ini saja. Gesekan yang tidak sengaja tetap tercatat sebagai review, dan bisa diurungkan dalam 10 menit.',
    ),
  ),
  hint: t(swipeDirections),
  yes: t(swipeLabel),
});
