/*
 * Describes the n4 network: the Ginza Line, which is ridden, and the Marunouchi Line, which is
 * only scenery behind it. The scenery line runs through g-05 and g-09 by naming the same ids in
 * its route, so those stations have one row each and belong to both lines. `roadOf` and
 * `stationGraph` pass over the scenery.
 */
import type { NetworkText } from '../network-text';

/**
 * The legs of both lines must meet at the shared stations. From [6, 26] the Ginza Line reaches
 * g-05 at [14, 20] and g-09 at [22, 18]. The other starts at [2, 16], goes 4e to [6, 16], then
 * 4se+4e to [14, 20]; 2se and 4ne+2e bring it to [22, 18]. Whoever moves an anchor or a leg before
 * these points has to adjust the other line too.
 */
export const ginza: NetworkText = {
  key: 'ginza',
  level: 'n4',
  titleJa: '銀座線',
  titleEn: 'Ginza Line',
  lines: [
    {
      code: 'G',
      rail: 'g',
      nameJa: '銀座線',
      nameEn: 'Ginza Line',
      anchor: [6, 26],
      route:
        'g-01 g-02 g-03 g-04 g-05 g-06 g-07 g-08 g-09 g-10 g-11 g-12 g-13 g-14 g-15 g-16 g-17 g-18 g-19',
      legs: '2ne×3, 2e×4, 2ne×2, 2n×6, 2e×3',
    },
    {
      code: 'M',
      rail: 'm',
      nameJa: '丸ノ内線',
      nameEn: 'Marunouchi Line',
      isScenery: true,
      anchor: [2, 16],
      route:
        'mc-shinjuku mc-yotsuya g-05 mc-kasumigaseki g-09 mc-tokyo mc-otemachi mc-korakuen mc-ikebukuro',
      legs: '4e, 4se+4e, 2se, 4ne+2e, 2n×2, 4nw×2',
    },
  ],
  stations: `
    g-01 | 渋谷 | しぶや | Shibuya | 01
    g-02 | 表参道 | おもてさんどう | Omote-sando | 02
    g-03 | 外苑前 | がいえんまえ | Gaiemmae | 03
    g-04 | 青山一丁目 | あおやまいっちょうめ | Aoyama-itchome | 04
    g-05 | 赤坂見附 | あかさかみつけ | Akasaka-mitsuke | 05
    g-06 | 溜池山王 | ためいけさんのう | Tameike-sanno | 06
    g-07 | 虎ノ門 | とらのもん | Toranomon | 07
    g-08 | 新橋 | しんばし | Shimbashi | 08
    g-09 | 銀座 | ぎんざ | Ginza | 09
    g-10 | 京橋 | きょうばし | Kyobashi | 10
    g-11 | 日本橋 | にほんばし | Nihombashi | 11
    g-12 | 三越前 | みつこしまえ | Mitsukoshimae | 12
    g-13 | 神田 | かんだ | Kanda | 13
    g-14 | 末広町 | すえひろちょう | Suehirocho | 14
    g-15 | 上野広小路 | うえのひろこうじ | Ueno-hirokoji | 15
    g-16 | 上野 | うえの | Ueno | 16
    g-17 | 稲荷町 | いなりちょう | Inaricho | 17
    g-18 | 田原町 | たわらまち | Tawaramachi | 18
    g-19 | 浅草 | あさくさ | Asakusa | 19
    mc-shinjuku | 新宿 | しんじゅく | Shinjuku | 08
    mc-yotsuya | 四ツ谷 | よつや | Yotsuya | 12
    mc-kasumigaseki | 霞ケ関 | かすみがせき | Kasumigaseki | 15
    mc-tokyo | 東京 | とうきょう | Tokyo | 17
    mc-otemachi | 大手町 | おおてまち | Otemachi | 18
    mc-korakuen | 後楽園 | こうらくえん | Korakuen | 22
    mc-ikebukuro | 池袋 | いけぶくろ | Ikebukuro | 25
  `,
  major: 'g-01 g-05 g-09 g-11 g-16 g-19',
  landmarks: [
    {
      id: 'yamanote-ghost',
      position: [2, 6],
      path: 'M52 0H260Q312 0 312 52V468Q312 520 260 520H52Q0 520 0 468V52Q0 0 52 0Z',
    },
    {
      id: 'kaminarimon',
      position: [30.5, 1.2],
      path: 'M2 22V6M22 22V6M0 6H24M2 6Q12 -2 22 6M8 22V12H16V22',
    },
    { id: 'skytree', position: [33.5, 0], path: 'M8 46L11 8M14 46L11 8M11 8V0M6 30H16M8 18H14' },
    { id: 'nihombashi-zero', position: [26.5, 13.2], path: 'M0 8Q6 0 12 8M2 8V12M10 8V12' },
  ],
};
