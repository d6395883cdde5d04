/*
 * Describes the n3 network: a ring, and a line that crosses it from north to south. The two share
 * no station id; where one can change on foot, `transfers` names a pair, and `stationGraph` joins
 * the two as neighbours. The ring is closed by its `closeLeg`, which is not among its `legs`.
 * Tennoji has a row on each line, told apart by the ids o-01 and m-23.
 */
import type { NetworkText } from '../network-text';

/**
 * The ring must end where it began, or `compileNetwork` throws: from [10, 6] its 18 legs lead to
 * o-12 at [8, 8], and 2ne returns to [10, 6]. The other line runs down x = 11, while the ring's
 * stations lie on even cells, so its two legs of 4s cross the ring between stations, at y = 6 and
 * y = 16. Then 3e+2ne takes it to m-23 at [16, 18], two cells below o-01 at [16, 16].
 */
export const kansai: NetworkText = {
  key: 'kansai',
  level: 'n3',
  titleJa: '関西',
  titleEn: 'Kansai',
  lines: [
    {
      code: 'O',
      rail: 'o',
      nameJa: '大阪環状線',
      nameEn: 'Osaka Loop Line',
      anchor: [10, 6],
      route:
        'o-11 o-10 o-09 o-08 o-07 o-06 o-05 o-04 o-03 o-02 o-01 o-19 o-18 o-17 o-16 o-15 o-14 o-13 o-12',
      legs: '2e×4, 2s×5, 2w×5, 2n×4',
      closeLeg: '2ne',
    },
    {
      code: 'M',
      rail: 'mido',
      nameJa: '御堂筋線',
      nameEn: 'Midosuji Line',
      anchor: [11, -6],
      route:
        'm-11 m-12 m-13 m-14 m-15 m-16 m-17 m-18 m-19 m-20 m-21 m-22 m-23 m-24 m-25 m-26 m-27 m-28 m-29 m-30',
      legs: '2s×5, 4s, 2s×3, 4s, 2s, 3e+2ne, 2s×7',
    },
  ],
  stations: `
    o-11 | 大阪 | おおさか | Osaka | 11
    o-10 | 天満 | てんま | Temma | 10
    o-09 | 桜ノ宮 | さくらのみや | Sakuranomiya | 09
    o-08 | 京橋 | きょうばし | Kyobashi | 08
    o-07 | 大阪城公園 | おおさかじょうこうえん | Osakajokoen | 07
    o-06 | 森ノ宮 | もりのみや | Morinomiya | 06
    o-05 | 玉造 | たまつくり | Tamatsukuri | 05
    o-04 | 鶴橋 | つるはし | Tsuruhashi | 04
    o-03 | 桃谷 | ももだに | Momodani | 03
    o-02 | 寺田町 | てらだちょう | Teradacho | 02
    o-01 | 天王寺 | てんのうじ | Tennoji | 01
    o-19 | 新今宮 | しんいまみや | Shin-Imamiya | 19
    o-18 | 今宮 | いまみや | Imamiya | 18
    o-17 | 芦原橋 | あしはらばし | Ashiharabashi | 17
    o-16 | 大正 | たいしょう | Taisho | 16
    o-15 | 弁天町 | べんてんちょう | Bentencho | 15
    o-14 | 西九条 | にしくじょう | Nishikujo | 14
    o-13 | 野田 | のだ | Noda | 13
    o-12 | 福島 | ふくしま | Fukushima | 12
    m-11 | 江坂 | えさか | Esaka | 11
    m-12 | 東三国 | ひがしみくに | Higashi-Mikuni | 12
    m-13 | 新大阪 | しんおおさか | Shin-Osaka | 13
    m-14 | 西中島南方 | にしなかじまみなみがた | Nishinakajima-Minamigata | 14
    m-15 | 中津 | なかつ | Nakatsu | 15
    m-16 | 梅田 | うめだ | Umeda | 16
    m-17 | 淀屋橋 | よどやばし | Yodoyabashi | 17
    m-18 | 本町 | ほんまち | Honmachi | 18
    m-19 | 心斎橋 | しんさいばし | Shinsaibashi | 19
    m-20 | なんば | なんば | Namba | 20
    m-21 | 大国町 | だいこくちょう | Daikokucho | 21
    m-22 | 動物園前 | どうぶつえんまえ | Dobutsuen-mae | 22
    m-23 | 天王寺 | てんのうじ | Tennoji | 23
    m-24 | 昭和町 | しょうわちょう | Showacho | 24
    m-25 | 西田辺 | にしたなべ | Nishitanabe | 25
    m-26 | 長居 | ながい | Nagai | 26
    m-27 | 我孫子 | あびこ | Abiko | 27
    m-28 | 北花田 | きたはなだ | Kitahanada | 28
    m-29 | 新金岡 | しんかなおか | Shinkanaoka | 29
    m-30 | なかもず | なかもず | Nakamozu | 30
  `,
  major: 'o-11 o-08 o-04 o-01 m-13 m-16 m-19 m-20 m-23 m-30',
  landmarks: [
    {
      id: 'osakajo',
      position: [21, 7.5],
      path: 'M2 22H26M6 22V16L10 12H18L22 16V22M10 12V8L14 4L18 8V12M12 8H16',
    },
    {
      id: 'tsutenkaku',
      position: [7.5, 18.5],
      path: 'M6 28L10 6M14 28L10 6M10 6V0M4 20H16M7 12H13',
    },
    { id: 'yodogawa', position: [2, 2], path: 'M0 10Q6 6 12 10T24 10T36 10' },
  ],
  transfers: [
    ['o-11', 'm-16'],
    ['o-01', 'm-23'],
  ],
};
