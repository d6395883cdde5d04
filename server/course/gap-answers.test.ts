import { expect, test } from 'vitest';

import { typedFor } from './gap-answers';

test.each([
  ['貸[か]してください', '貸していただけませんか', true],
  ['貸[か]してください', 'かして下さい', true],
  ['渡[わた]って', '渡ってくれませんか', false],
  ['忘[わす]れないでください', '忘れないでくれませんか', false],
  ['座[すわ]ってもいいですか', '座っても大丈夫ですか', true],
  ['座[すわ]ってもいいですか', 'すわってもだいじょうぶですか', true],
  ['泳[およ]いではいけません', '泳いじゃだめです', true],
  ['登[のぼ]ったことがありません', 'のぼったことはないです', true],
  ['することがないとき', 'することはない時', false],
  ['食[た]べに行[い]きましょう', '食べにいきましょう', true],
  ['来[き]ています', '来てます', true],
  ['います', 'ます', false],
  ['コーヒー', 'こーひー', true],
])('where %s is right, so is %s: %s', (answer, typed, isRight) => {
  expect(typedFor(answer).includes(typed)).toBe(isRight);
});
