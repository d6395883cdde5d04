import { expect, test } from 'vitest';

import { textWords } from '../text-words';
import { meaningsIn } from './meanings-in-context';

test.each([
  ['鍵がかかっている。心配をかけて、電源を切って', 'terkunci / membuat khawatir / mematikan'],
  ['一歩下がって目薬をさしてください', 'mundur / meneteskan (obat mata)'],
  // Other particles, words between, and none at all
  ['電気はもう切りました。鍵をちゃんとかけといて', 'mematikan / mengunci'],
  ['でんきつけっぱなしだよ。電話出て', 'menyalakan / mengangkat (telepon)'],
  // The noun comes later, or has been named
  ['切れた電球。電話が鳴っても誰も出ない', 'putus / berbunyi / mengangkat (telepon)'],
  [
    '時計が止まったせいで時間に遅れた。味を見て、薄かったら',
    'berhenti / terlambat / mencicipi / hambar',
  ],
  ['エアコンがつかない。高くて届かない', 'menyala / mahal / menjangkau'],
  // It belongs to another verb.
  ['夏休みは混むから、切符は取る。お金を使う人もいる', 'mengambil / ada (orang, hewan)'],
  ['電気を消して家を出る。鍵を持って電話をかける', 'mematikan / keluar / memegang / menelepon'],
  [
    '母の電話を切る。音を小さくする。先生を尊敬する',
    'menutup (telepon) / pelan / membuat jadi / melakukan',
  ],
  ['事故のため中止になった', 'karena / menjadi'],
  // Adjectives do so, too, and belong to the noun behind them.
  ['袋はいいです。ここで食べてもいい？孫に甘い', 'tidak usah / makan / boleh / terlalu lunak'],
  ['私は暗い道を歩く。妹は性格が暗い', 'gelap / berjalan kaki / murung'],
])('in %s the verbs and adjectives mean %s', async (text, expected) => {
  const words = (await meantIn(text)).filter(({ baseForm }) => /[いくすつるめ]$/.test(baseForm));
  expect(words.map(({ meaning }) => meaning).join(' / ')).toBe(expected);
});

test.each([
  ['もう', 'もう食べた。もう一つください。もう行かない', 'sudah / lagi / tidak lagi'],
  // Another clause denies nothing here.
  ['もう', 'もう高校生だから、一人で行けない所はない。もう子供じゃない', 'sudah / tidak lagi'],
  ['まだ', 'まだ時間がある。まだ一度も来ない。まだです', 'masih / belum / belum'],
  ['よく', 'よく川で泳ぐ。昨日はよく眠れた。よく見てください', 'sering / nyenyak / baik-baik'],
  [
    'ちょっと',
    'ちょっと待って。ちょっと辛くない？今日はちょっと…',
    'sebentar / agak / kurang bisa (menolak halus)',
  ],
  // Alone they answer what was said.
  [
    'いい',
    '「手伝いましょうか。」「いいよ、一人でできる。」「ペン、借りてもいい？」「うん、いいよ。」',
    'tidak usah / boleh / boleh',
  ],
  [
    '悪い',
    '悪い、遅れる。悪い人だ。この牛乳、悪くなってない？悪いかも。',
    'maaf / jahat / basi / buruk',
  ],
  ['きれい', 'きれいな人。手をきれいに洗う。母のきれいな庭', 'cantik / bersih / indah'],
  [
    '前',
    '店の前で会う。寝る前に読む。食事の前。五分前に着いた',
    'depan / sebelum / sebelum / yang lalu',
  ],
  ['前', '前に見せた写真。前に立つ。前に頼んだ', 'dulu / depan / dulu'],
  [
    '左手',
    '左手に海が見えます。左手で書く。左手にけがをした',
    'sebelah kiri / tangan kiri / tangan kiri',
  ],
  ['電気', '電気をつけて。電気つけて。電気が止まった', 'lampu / lampu / listrik'],
  ['後', 'あと五分で着く。あと少しだ。仕事の後', 'lagi / lagi / setelah'],
  ['何年', '何年もかかった。何年かかりますか', 'bertahun-tahun / berapa tahun'],
  // The next sentence tells nothing, nor does the next line, unless the sentence goes on there.
  ['いい', 'ここがいい。もう帰る', 'bagus'],
  ['暇', '今日は暇\n店に行く。暇な店', 'senggang / sepi'],
  ['もう', 'もう\n一つ買う', 'lagi'],
  ['ちょっと', 'ちょっと下げてくれない？ちょっと高くない', 'sedikit / kurang'],
  ['～度', '週に三度走る。今日は35度です', 'kali / derajat'],
  ['～日', '3月14日に会う。14日かかる', 'tanggal / hari'],
  ['みんな', '本をみんな読んだ。みんなが読んだ', 'semua / semua orang'],
  ['それで', 'それで休んだ。それでいいよ', 'karena itu / begitu'],
  ['会う', '大雨にあった。友達にあった。自分にあっている', 'terkena / bertemu / cocok'],
  [
    '会う',
    '彼にいつ会いましたか。時間があったら会いに来て。事故に会う',
    'bertemu / bertemu / mengalami',
  ],
  ['合う', 'おくちにあいますか。お口にあいませんか', 'sesuai selera / sesuai selera'],
  ['帰る', '一時間後に帰る。二時間後にかえる。二時間早くかえった', 'pulang / pulang / pulang'],
  ['帰る', '予定を一時間後にかえる', 'mengganti'],
  ['とても', 'この道はとても危ない。とてもできない', 'sangat / sama sekali'],
  ['できる', '友達は何もできない。彼女もできる。彼氏はできた？', 'bisa / bisa / mendapat'],
  ['いる', 'ここに一時間いた。時間がいる', 'ada (orang, hewan) / perlu'],
  ['所', '痛いところはどこ。静かなところに住む', 'bagian / tempat'],
  ['頃', 'この店は子供のころ来た。この頃忙しい', 'waktu / akhir-akhir ini'],
  ['荷物', '荷物はまだ届かない。荷物を持つ', 'paket / barang bawaan'],
  ['～そうです', '明日は雨だそうです', 'katanya'],
  // Particles that say something
  ['ばかり', '今着いたばかりだ。漫画ばかり読む。遊んでばかりいる', 'baru saja / melulu / melulu'],
  ['ばかり', '一日中ゲームばかりしていた。三日ばかり休む', 'melulu / kira-kira'],
  // What stands before them tells, and not that the sentence ends in た or ない.
  [
    'ため',
    '勉強するために日本へ来た。家族のために働いた。熱があったために休んだ。用事があるため、休む',
    'untuk / untuk / karena / karena',
  ],
  ['ため', '忘れないために書いた。電車が来ないため、遅れた', 'untuk / karena'],
  [
    'ため',
    '雨が降るため休む。忙しいために休んだ。嵐のために遅れた。何のために働く？',
    'karena / karena / karena / untuk',
  ],
  [
    'のに',
    '待っていたのに来ない。静かなのに眠れない。赤いのにします。切るのに使う。話せたらいいのに。頭がいいのに',
    'padahal / padahal / andai saja begitu / padahal',
  ],
  ['場合', '遅れる場合は電話する。雨の場合は休みだ。その場合は', 'kalau / kalau / kasus'],
  [
    '通り',
    'この通りで会った。次の通りを曲がる。言った通りにした。次の通りです。その通りです',
    'jalan / jalan / sesuai / sesuai / benar',
  ],
  ['つく', '口に何かついてるよ。電気をつけたのにつかない', 'menempel / menyala'],
  ['いい', '電話でもいいですか。何でもいい。雨でもいいことがある', 'boleh / boleh / baik'],
  [
    'もう',
    'もう来なくてもいいよ。もう行かなくちゃ。もう一枚出さなくてもいい',
    'tidak lagi / sudah / lagi',
  ],
  [
    'もう',
    'もう三日も寝ていない。もう一分も待てない。もう三十分待って。もう三十分待ったほうがいい',
    'sudah / tidak lagi / lagi / lagi',
  ],
  ['～でも', 'お茶でも飲もう。子供でも分かる。お茶でもいい', 'atau semacamnya / bahkan / juga'],
  ['ほど', '一万円ほどかかる。死ぬほど疲れた。昨日ほど寒くない', 'kira-kira / sampai / se- … itu'],
  ['ほう', '早く寝たほうがいい。赤いほうにする', 'sebaiknya / yang (dari dua pilihan)'],
  [
    'ほう',
    'こっちのほうが安い。買うほうが安い。あっちのほうへ行った',
    'yang (dari dua pilihan) / yang (dari dua pilihan) / arah',
  ],
  // A title tells nothing of the verb.
  ['かかる', '歯医者さんにかかる。三時間かかる', 'berobat (ke dokter) / memakan (waktu, biaya)'],
  ['定期', '定期演奏会。定期を忘れた', 'berkala / kartu langganan (kereta, bus)'],
  // 合う has people of its own, and what is written in kana may be another word.
  ['合う', 'この服は私に合わない。サイズが合わない', 'cocok (dengan) / cocok'],
  ['暗い', 'くらくなってきた。暗くなる前に帰る', 'gelap / gelap'],
  ['なる', 'スマホが重くなった。スマホがなった', 'menjadi / berbunyi'],
  ['以上', '三人以上で行く。ご注文は以上ですか', 'atau lebih / itu saja'],
  ['家', 'うちの子は五歳です。うちに来て', 'saya / rumah (saya)'],
  ['番', '次は私の番だ。三番です', 'giliran'],
  [
    'かける',
    'おかけください。お掛けになってお待ちください。ここに掛けて待つ。お電話をおかけください。コートをここに掛けて',
    'duduk / duduk / duduk / menelepon / menggantungkan',
  ],
  [
    '思う',
    '免許を取ろうと思っています。買おうかなと思って。落ちたと思ってた。いいと思う。来るだろうと思う',
    'berniat / berniat / mengira / berpendapat / berpendapat',
  ],
  [
    '見る',
    'お店で見てもらう。パソコン、ちょっと見てくれない？歯を見てもらった。写真を見てもらう。見てくれてありがとう',
    'memeriksa / memeriksa / memeriksa / melihat / melihat',
  ],
  ['ちょっと', 'ちょっと飲み物買ってくる。ちょっと寒くなってきた', 'sebentar / agak'],
  ['荷物', '荷物は今日届く。荷物、受け取って。荷物が重い', 'paket / paket / barang bawaan'],
  [
    '休む',
    '明日は休むね。今日は家で休む。少し休もう。一時間休もう。学校を一時間休む',
    'tidak masuk / beristirahat / beristirahat / beristirahat / tidak masuk',
  ],
  ['話', '結婚するって話、聞いた？話が違う。祖母の話が好きだ', 'kabar / perkataan / cerita'],
  [
    '三日',
    '京都には三日いました。三日に家にいる。三日に一度走る',
    'tiga hari / tanggal tiga / tiga hari',
  ],
  ['出る', '母に電話したけど、出なかった。電話して、家を出た', 'mengangkat (telepon) / keluar'],
  ['早い', '店を早く閉める。早くドアを閉めて', 'lebih awal / cepat'],
  ['気分', '気分が悪い。楽しい気分だ', 'kondisi badan / suasana hati'],
  ['よく', '野菜をよく炒める', 'dengan baik'],
  [
    'なる',
    '困ったときに力になる。雨のために中止になる。ためになる',
    'menjadi / menjadi / bermanfaat',
  ],
  [
    '持つ',
    'シャツを二着持っている。傘を持って出る。カメラを持っている',
    'punya / membawa / memegang',
  ],
])('%s in %s means %s', async (name, text, expected) => {
  const words = (await meantIn(text)).filter(({ writing }) => writing === name);
  expect(words.map(({ meaning }) => meaning).join(' / ')).toBe(expected);
});

/** The words that the dictionary has, with their first meaning there. */
async function meantIn(text: string) {
  const words = await textWords(text);
  const meanings = meaningsIn(words);
  return words.flatMap(({ baseForm, word }, at) => {
    const [meaning] = (meanings[at] ?? word?.senses[0]?.glosses)?.id ?? [];
    return word ? [{ baseForm, writing: word.writing, meaning }] : [];
  });
}
