/*
 * Describes the n1 network, the largest of them, as a chain of lines that grows from one anchor at
 * Tokyo. Of the five lines only the first has an anchor; the others begin at the last or first
 * station of an earlier one, so their order in the list matters. No row has a number, so
 * `readStations` gives null for each. Ids carry the prefix of their line, which keeps apart
 * ky-sendai and th-sendai, whose reading and romaji are the same. Three landmarks have no path and
 * end up with null.
 */
import type { NetworkText } from '../network-text';

/**
 * Each branch takes its place from the line before it, so a changed leg shifts whatever hangs on
 * it. From [52, 18] the first line's 16 legs reach Shin-Osaka at [20, 22]; the next 18 lead to
 * Hakata at [-14, 36], and 11 more to Kagoshima-Chuo at [-14, 58]. Northwards, 21 legs from Tokyo
 * reach Shin-Aomori at [50, -24], and three more end at [56, -30]. Cells may thus be negative.
 * Landmarks have positions of their own and do not move along. A station at which a line branches
 * off is not repeated in the branch's route.
 */
export const shinkansen: NetworkText = {
  key: 'shinkansen',
  level: 'n1',
  titleJa: '新幹線',
  titleEn: 'Shinkansen',
  lines: [
    {
      code: 'TK',
      rail: 'skTokaido',
      nameJa: '東海道新幹線',
      nameEn: 'Tokaido Shinkansen',
      anchor: [52, 18],
      route:
        'tk-tokyo tk-shinagawa tk-shinyokohama tk-odawara tk-atami tk-mishima tk-shinfuji tk-shizuoka tk-kakegawa tk-hamamatsu tk-toyohashi tk-mikawaanjo tk-nagoya tk-gifuhashima tk-maibara tk-kyoto tk-shinosaka',
      legs: '2sw, 2w×5, 2sw, 2w×4, 2nw, 2w×3, 2sw',
    },
    {
      code: 'SY',
      rail: 'skSanyo',
      nameJa: '山陽新幹線',
      nameEn: 'Sanyo Shinkansen',
      startAt: 'tk-shinosaka',
      route:
        'sy-shinkobe sy-nishiakashi sy-himeji sy-aioi sy-okayama sy-shinkurashiki sy-fukuyama sy-shinonomichi sy-mihara sy-higashihiroshima sy-hiroshima sy-shiniwakuni sy-tokuyama sy-shinyamaguchi sy-asa sy-shinshimonoseki sy-kokura sy-hakata',
      legs: '2sw, 2w×5, 2sw, 2w×2, 2sw, 2w, 2sw, 2w×3, 2sw, 2s, 2sw',
    },
    {
      code: 'KY',
      rail: 'skKyushu',
      nameJa: '九州新幹線',
      nameEn: 'Kyushu Shinkansen',
      startAt: 'sy-hakata',
      route:
        'ky-shintosu ky-kurume ky-chikugofunagoya ky-shinomuta ky-shintamana ky-kumamoto ky-shinyatsushiro ky-shinminamata ky-izumi ky-sendai ky-kagoshimachuo',
      legs: '2s×11',
    },
    {
      code: 'TH',
      rail: 'skTohoku',
      nameJa: '東北新幹線',
      nameEn: 'Tohoku Shinkansen',
      startAt: 'tk-tokyo',
      route:
        'th-ueno th-omiya th-oyama th-utsunomiya th-nasushiobara th-shinshirakawa th-koriyama th-fukushima th-shiroishizao th-sendai th-furukawa th-kurikomakogen th-ichinoseki th-mizusawaesashi th-shinhanamaki th-morioka th-iwatenumakunai th-ninohe th-hachinohe th-shichinohetowada th-shinaomori',
      legs: '2n×5, 2nw×2, 2n×2, 2ne, 2n×8, 2ne, 2n, 2nw',
    },
    {
      code: 'HK',
      rail: 'skHokkaido',
      nameJa: '北海道新幹線',
      nameEn: 'Hokkaido Shinkansen',
      startAt: 'th-shinaomori',
      route: 'hk-okutsugaruimabetsu hk-kikonai hk-shinhakodatehokuto',
      legs: '2ne×3',
    },
  ],
  stations: `
    tk-tokyo | 東京 | とうきょう | Tokyo
    tk-shinagawa | 品川 | しながわ | Shinagawa
    tk-shinyokohama | 新横浜 | しんよこはま | Shin-Yokohama
    tk-odawara | 小田原 | おだわら | Odawara
    tk-atami | 熱海 | あたみ | Atami
    tk-mishima | 三島 | みしま | Mishima
    tk-shinfuji | 新富士 | しんふじ | Shin-Fuji
    tk-shizuoka | 静岡 | しずおか | Shizuoka
    tk-kakegawa | 掛川 | かけがわ | Kakegawa
    tk-hamamatsu | 浜松 | はままつ | Hamamatsu
    tk-toyohashi | 豊橋 | とよはし | Toyohashi
    tk-mikawaanjo | 三河安城 | みかわあんじょう | Mikawa-Anjo
    tk-nagoya | 名古屋 | なごや | Nagoya
    tk-gifuhashima | 岐阜羽島 | ぎふはしま | Gifu-Hashima
    tk-maibara | 米原 | まいばら | Maibara
    tk-kyoto | 京都 | きょうと | Kyoto
    tk-shinosaka | 新大阪 | しんおおさか | Shin-Osaka
    sy-shinkobe | 新神戸 | しんこうべ | Shin-Kobe
    sy-nishiakashi | 西明石 | にしあかし | Nishi-Akashi
    sy-himeji | 姫路 | ひめじ | Himeji
    sy-aioi | 相生 | あいおい | Aioi
    sy-okayama | 岡山 | おかやま | Okayama
    sy-shinkurashiki | 新倉敷 | しんくらしき | Shin-Kurashiki
    sy-fukuyama | 福山 | ふくやま | Fukuyama
    sy-shinonomichi | 新尾道 | しんおのみち | Shin-Onomichi
    sy-mihara | 三原 | みはら | Mihara
    sy-higashihiroshima | 東広島 | ひがしひろしま | Higashi-Hiroshima
    sy-hiroshima | 広島 | ひろしま | Hiroshima
    sy-shiniwakuni | 新岩国 | しんいわくに | Shin-Iwakuni
    sy-tokuyama | 徳山 | とくやま | Tokuyama
    sy-shinyamaguchi | 新山口 | しんやまぐち | Shin-Yamaguchi
    sy-asa | 厚狭 | あさ | Asa
    sy-shinshimonoseki | 新下関 | しんしものせき | Shin-Shimonoseki
    sy-kokura | 小倉 | こくら | Kokura
    sy-hakata | 博多 | はかた | Hakata
    ky-shintosu | 新鳥栖 | しんとす | Shin-Tosu
    ky-kurume | 久留米 | くるめ | Kurume
    ky-chikugofunagoya | 筑後船小屋 | ちくごふなごや | Chikugo-Funagoya
    ky-shinomuta | 新大牟田 | しんおおむた | Shin-Omuta
    ky-shintamana | 新玉名 | しんたまな | Shin-Tamana
    ky-kumamoto | 熊本 | くまもと | Kumamoto
    ky-shinyatsushiro | 新八代 | しんやつしろ | Shin-Yatsushiro
    ky-shinminamata | 新水俣 | しんみなまた | Shin-Minamata
    ky-izumi | 出水 | いずみ | Izumi
    ky-sendai | 川内 | せんだい | Sendai
    ky-kagoshimachuo | 鹿児島中央 | かごしまちゅうおう | Kagoshima-Chuo
    th-ueno | 上野 | うえの | Ueno
    th-omiya | 大宮 | おおみや | Omiya
    th-oyama | 小山 | おやま | Oyama
    th-utsunomiya | 宇都宮 | うつのみや | Utsunomiya
    th-nasushiobara | 那須塩原 | なすしおばら | Nasushiobara
    th-shinshirakawa | 新白河 | しんしらかわ | Shin-Shirakawa
    th-koriyama | 郡山 | こおりやま | Koriyama
    th-fukushima | 福島 | ふくしま | Fukushima
    th-shiroishizao | 白石蔵王 | しろいしざおう | Shiroishi-Zao
    th-sendai | 仙台 | せんだい | Sendai
    th-furukawa | 古川 | ふるかわ | Furukawa
    th-kurikomakogen | くりこま高原 | くりこまこうげん | Kurikoma-Kogen
    th-ichinoseki | 一ノ関 | いちのせき | Ichinoseki
    th-mizusawaesashi | 水沢江刺 | みずさわえさし | Mizusawa-Esashi
    th-shinhanamaki | 新花巻 | しんはなまき | Shin-Hanamaki
    th-morioka | 盛岡 | もりおか | Morioka
    th-iwatenumakunai | いわて沼宮内 | いわてぬまくない | Iwate-Numakunai
    th-ninohe | 二戸 | にのへ | Ninohe
    th-hachinohe | 八戸 | はちのへ | Hachinohe
    th-shichinohetowada | 七戸十和田 | しちのへとわだ | Shichinohe-Towada
    th-shinaomori | 新青森 | しんあおもり | Shin-Aomori
    hk-okutsugaruimabetsu | 奥津軽いまべつ | おくつがるいまべつ | Okutsugaru-Imabetsu
    hk-kikonai | 木古内 | きこない | Kikonai
    hk-shinhakodatehokuto | 新函館北斗 | しんはこだてほくと | Shin-Hakodate-Hokuto
  `,
  major:
    'tk-tokyo tk-nagoya tk-kyoto tk-shinosaka sy-himeji sy-okayama sy-hiroshima sy-hakata ky-kumamoto ky-kagoshimachuo th-sendai th-morioka th-shinaomori hk-shinhakodatehokuto',
  landmarks: [
    {
      id: 'fuji',
      position: [39, 14.5],
      path: 'M0 22L14 2L18 6L22 2L36 22ZM10 10L14 13L18 10L22 13L26 10',
    },
    {
      id: 'itsukushima',
      position: [-4.6, 30.8],
      path: 'M2 16V4M14 16V4M0 4H16M1 4Q8 -2 15 4M4 9H12',
    },
    {
      id: 'sakurajima',
      position: [-11.5, 57.5],
      path: 'M0 16L8 4L11 7L14 4L22 16ZM9 2Q11 -2 13 1',
    },
    { id: 'seikan', position: [52.5, -27.5], path: 'M0 6Q4 3 8 6T16 6T24 6' },
    { id: 'kyushu-mark', position: [-19, 46] },
    { id: 'honshu-mark', position: [28, 27] },
    { id: 'hokkaido-mark', position: [56, -34] },
  ],
};
