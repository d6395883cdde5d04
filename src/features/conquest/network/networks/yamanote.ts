/*
 * Describes the n5 network: a single ring of 30 stations with no branch, transfer or scenery. The
 * route begins at jy-01, so `roadOf` does too, and `closeLeg` leads from jy-30 back to it. The
 * tests also take this network as the sound one from which they make broken copies.
 */
import type { NetworkText } from '../network-text';

/**
 * The 29 legs and the closing one must add up to nothing. From [24, 20] the ring goes north to
 * jy-07 at [24, 8], west to jy-12 at [14, 6], down to jy-20 at [10, 22], and round to jy-30 at
 * [24, 22]; 2n closes it. A leg made longer on one side needs the same on the opposite side.
 */
export const yamanote: NetworkText = {
  key: 'yamanote',
  level: 'n5',
  titleJa: '山手線',
  titleEn: 'Yamanote Line',
  lines: [
    {
      code: 'JY',
      rail: 'jy',
      nameJa: '山手線',
      nameEn: 'Yamanote Line',
      anchor: [24, 20],
      route:
        'jy-01 jy-02 jy-03 jy-04 jy-05 jy-06 jy-07 jy-08 jy-09 jy-10 jy-11 jy-12 jy-13 jy-14 jy-15 jy-16 jy-17 jy-18 jy-19 jy-20 jy-21 jy-22 jy-23 jy-24 jy-25 jy-26 jy-27 jy-28 jy-29 jy-30',
      legs: '2n×6, 2nw, 2w×4, 2sw×2, 2s×6, 2se×4, 2e×2, 2ne, 2n×3',
      closeLeg: '2n',
    },
  ],
  stations: `
    jy-01 | 東京 | とうきょう | Tokyo | 01
    jy-02 | 神田 | かんだ | Kanda | 02
    jy-03 | 秋葉原 | あきはばら | Akihabara | 03
    jy-04 | 御徒町 | おかちまち | Okachimachi | 04
    jy-05 | 上野 | うえの | Ueno | 05
    jy-06 | 鶯谷 | うぐいすだに | Uguisudani | 06
    jy-07 | 日暮里 | にっぽり | Nippori | 07
    jy-08 | 西日暮里 | にしにっぽり | Nishi-Nippori | 08
    jy-09 | 田端 | たばた | Tabata | 09
    jy-10 | 駒込 | こまごめ | Komagome | 10
    jy-11 | 巣鴨 | すがも | Sugamo | 11
    jy-12 | 大塚 | おおつか | Otsuka | 12
    jy-13 | 池袋 | いけぶくろ | Ikebukuro | 13
    jy-14 | 目白 | めじろ | Mejiro | 14
    jy-15 | 高田馬場 | たかだのばば | Takadanobaba | 15
    jy-16 | 新大久保 | しんおおくぼ | Shin-Okubo | 16
    jy-17 | 新宿 | しんじゅく | Shinjuku | 17
    jy-18 | 代々木 | よよぎ | Yoyogi | 18
    jy-19 | 原宿 | はらじゅく | Harajuku | 19
    jy-20 | 渋谷 | しぶや | Shibuya | 20
    jy-21 | 恵比寿 | えびす | Ebisu | 21
    jy-22 | 目黒 | めぐろ | Meguro | 22
    jy-23 | 五反田 | ごたんだ | Gotanda | 23
    jy-24 | 大崎 | おおさき | Osaki | 24
    jy-25 | 品川 | しながわ | Shinagawa | 25
    jy-26 | 高輪ゲートウェイ | たかなわゲートウェイ | Takanawa Gateway | 26
    jy-27 | 田町 | たまち | Tamachi | 27
    jy-28 | 浜松町 | はままつちょう | Hamamatsucho | 28
    jy-29 | 新橋 | しんばし | Shimbashi | 29
    jy-30 | 有楽町 | ゆうらくちょう | Yurakucho | 30
  `,
  major: 'jy-01 jy-03 jy-05 jy-13 jy-17 jy-20 jy-25',
  landmarks: [
    {
      id: 'kokyo',
      position: [16, 17],
      path: 'M14 22C4 20 -2 12 4 5C10 -2 26 -3 32 4C39 11 33 21 22 23C19 23 17 23 14 22Z',
    },
    {
      id: 'tokyo-tower',
      position: [20.5, 25],
      path: 'M9 0L15 22M9 0L3 22M3 22H15M4.8 14H13.2M6.4 8H11.6',
    },
    { id: 'tokyo-bay', position: [27, 29], path: 'M0 8Q5 4 10 8T20 8T30 8' },
  ],
};
