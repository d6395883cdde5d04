/*
 * Describes the n2 network: four lines that set out from anchors close together near the middle of
 * the map, and a fifth that branches off one of them. `readNetwork` parses the text, and the order
 * of the lines is also the order in which `roadOf` lists their stations. The branch has to stand
 * after the line that holds its `startAt`. Rows without a last column, such as Enzan, get null for
 * a number.
 */
import type { NetworkText } from '../network-text';

/**
 * A line with an anchor has one leg fewer than stations: nine stations, eight legs. The branch has
 * as many legs as stations, since its first leg leads from `startAt`: two for two. A diagonal cell
 * moves by one on both axes, so the Nikko Kaido goes from [28, 20] six times two north to
 * Utsunomiya at [28, 8], then to Nikko at [24, 4]. The branch goes from [28, 8] to [30, 6] and
 * [32, 4], away from it. An added station needs its id in a route, a row and a leg.
 */
export const dedevoz: NetworkText = {
  key: 'dedevoz',
  level: 'n2',
  titleJa: '五街道',
  titleEn: 'Dedevoz',
  lines: [
    {
      code: 'JT',
      rail: 'jt',
      nameJa: '東海道',
      nameEn: 'Tokaido',
      anchor: [24, 24],
      route: 'jt-02 jt-03 jt-04 jt-05 jt-06 jt-08 jt-11 jt-16 jt-21',
      legs: '2sw×8',
    },
    {
      code: 'JC',
      rail: 'jc',
      nameJa: '甲州街道',
      nameEn: 'Koshu Kaido',
      anchor: [24, 22],
      route: 'jc-05 jc-06 jc-12 jc-19 jc-22 jc-24 jc-32 jc-enzan jc-kofu',
      legs: '3w×8',
    },
    {
      code: 'JU',
      rail: 'ju',
      nameJa: '中山道',
      nameEn: 'Nakasendo',
      anchor: [24, 20],
      route: 'ju-04 ju-05 ju-07 ju-ageo ju-konosu ju-kumagaya ju-fukaya ju-honjo ju-takasaki',
      legs: '2nw×8',
    },
    {
      code: 'NK',
      rail: 'nikko',
      nameJa: '日光街道',
      nameEn: 'Nikko Kaido',
      anchor: [28, 20],
      route:
        'nk-kitasenju nk-soka nk-koshigaya nk-kasukabe nk-koga nk-oyama nk-utsunomiya nk-imaichi nk-nikko',
      legs: '2n×6, 2nw×2',
    },
    {
      code: 'OS',
      rail: 'oshu',
      nameJa: '奥州街道',
      nameEn: 'Oshu Kaido',
      startAt: 'nk-utsunomiya',
      route: 'os-otawara os-shirakawa',
      legs: '2ne×2',
    },
  ],
  stations: `
    jt-02 | 新橋 | しんばし | Shimbashi | 02
    jt-03 | 品川 | しながわ | Shinagawa | 03
    jt-04 | 川崎 | かわさき | Kawasaki | 04
    jt-05 | 横浜 | よこはま | Yokohama | 05
    jt-06 | 戸塚 | とつか | Totsuka | 06
    jt-08 | 藤沢 | ふじさわ | Fujisawa | 08
    jt-11 | 平塚 | ひらつか | Hiratsuka | 11
    jt-16 | 小田原 | おだわら | Odawara | 16
    jt-21 | 熱海 | あたみ | Atami | 21
    jc-05 | 新宿 | しんじゅく | Shinjuku | 05
    jc-06 | 中野 | なかの | Nakano | 06
    jc-12 | 三鷹 | みたか | Mitaka | 12
    jc-19 | 立川 | たちかわ | Tachikawa | 19
    jc-22 | 八王子 | はちおうじ | Hachioji | 22
    jc-24 | 高尾 | たかお | Takao | 24
    jc-32 | 大月 | おおつき | Otsuki | 32
    jc-enzan | 塩山 | えんざん | Enzan
    jc-kofu | 甲府 | こうふ | Kofu
    ju-04 | 赤羽 | あかばね | Akabane | 04
    ju-05 | 浦和 | うらわ | Urawa | 05
    ju-07 | 大宮 | おおみや | Omiya | 07
    ju-ageo | 上尾 | あげお | Ageo
    ju-konosu | 鴻巣 | こうのす | Konosu
    ju-kumagaya | 熊谷 | くまがや | Kumagaya
    ju-fukaya | 深谷 | ふかや | Fukaya
    ju-honjo | 本庄 | ほんじょう | Honjo
    ju-takasaki | 高崎 | たかさき | Takasaki
    nk-kitasenju | 北千住 | きたせんじゅ | Kita-Senju
    nk-soka | 草加 | そうか | Soka
    nk-koshigaya | 越谷 | こしがや | Koshigaya
    nk-kasukabe | 春日部 | かすかべ | Kasukabe
    nk-koga | 古河 | こが | Koga
    nk-oyama | 小山 | おやま | Oyama
    nk-utsunomiya | 宇都宮 | うつのみや | Utsunomiya
    nk-imaichi | 今市 | いまいち | Imaichi
    nk-nikko | 日光 | にっこう | Nikko
    os-otawara | 大田原 | おおたわら | Otawara
    os-shirakawa | 白河 | しらかわ | Shirakawa
  `,
  major:
    'jt-02 jt-05 jt-21 jc-05 jc-kofu ju-07 ju-takasaki nk-kitasenju nk-utsunomiya nk-nikko os-shirakawa',
  landmarks: [
    { id: 'nihombashi', position: [25.2, 21.2], path: 'M0 10Q8 0 16 10M2 10V14M14 10V14M-2 14H18' },
    {
      id: 'fuji',
      position: [12, 30],
      path: 'M0 22L14 2L18 6L22 2L36 22ZM10 10L14 13L18 10L22 13L26 10',
    },
    {
      id: 'toshogu',
      position: [21.5, 1],
      path: 'M2 20V8M18 20V8M0 8H20M2 8Q10 0 18 8M6 20V13H14V20',
    },
    { id: 'tsukuba', position: [32.5, 9.5], path: 'M0 14L8 4L11 7L14 4L22 14Z' },
    {
      id: 'tokyo-ghost',
      position: [24.4, 20.6],
      path: 'M2 0H6Q8 0 8 2V6Q8 8 6 8H2Q0 8 0 6V2Q0 0 2 0Z',
    },
  ],
};
