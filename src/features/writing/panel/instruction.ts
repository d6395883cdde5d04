import { both } from '../../../core/text/language';

export const instruction = both(
  'Draw each stroke in order. A finger and a stylus are marked the same way.',
  'Tarik tiap goresan sesuai urutan. Jari dan stylus dinilai sama.',
);
