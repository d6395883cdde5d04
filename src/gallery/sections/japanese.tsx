import { QuestionScope } from '../../core/design/components/furigana';
import { FuriganaScope } from '../../core/design/components/furigana-scope';
import { JpText } from '../../core/design/components/jp-text';
import { MixedText } from '../../core/design/components/mixed-text';
import { useText } from '../../core/text/language';
import { Example } from '../example';

const sentence = [
  { text: '毎日', reading: 'まいにち' },
  { text: '図書館', reading: 'としょかん' },
  { text: 'で' },
  { text: '勉強', reading: 'べんきょう', isTarget: true },
  { text: 'します。' },
  { text: '友', reading: 'とも' },
  { text: 'だちは「' },
  { text: '家', reading: 'いえ' },
  { text: '」で' },
  { text: '勉強', reading: 'べんきょう' },
  { text: 'するそうです。' },
];

const passage = [
  { text: '牛乳', reading: 'ぎゅうにゅう' },
  { text: 'と' },
  { text: '卵', reading: 'たまご' },
  { text: 'を' },
  { text: '買', reading: 'か' },
  { text: 'って、' },
  { text: '男', reading: 'おとこ' },
  { text: 'の' },
  { text: '人', reading: 'ひと' },
  { text: 'が' },
  { text: '承', reading: 'うけたまわ' },
  { text: 'りました。' },
];

export function Japanese() {
  const t = useText();
  return (
    <>
      <Example
        name="JpText, isolated"
        use="A word on its own. Each part of the reading stands over its kanji."
        row
      >
        <JpText text="食べる" reading="たべる" slot="isolated" size={30} />
        <JpText text="引き出し" reading="ひきだし" slot="isolated" size={30} />
        <JpText text="お茶" reading="おちゃ" slot="isolated" size={30} />
        <JpText text="カメラ" reading="かめら" slot="isolated" size={30} />
      </Example>
      <Example
        name="JpText, carrier"
        use="Running text. Lines with and without readings are as high."
      >
        <JpText segments={sentence} slot="carrier" />
        <JpText segments={sentence} slot="carrier" face="teach" size={20} />
      </Example>
      <Example
        name="JpText, long readings and gaps"
        use="A reading hangs over its neighbours, and a gap never breaks."
      >
        <JpText segments={passage} slot="carrier" size={18} />
        <JpText
          segments={[
            { text: 'わたしは毎朝六時にJRのN5番線で' },
            { text: '＿＿＿', isTarget: true },
            { text: 'を待ちます。' },
          ]}
          slot="carrier"
          size={20}
        />
        <JpText text="Tシャツを3枚ください" slot="carrier" face="teach" size={24} />
      </Example>
      <Example name="MixedText" use="Japanese inside a sentence, in lines of one height.">
        <p>
          <MixedText
            text={t(
              'A person 人 leaning on a tree 木 is taking a rest: 休. The polite ending is ～ます, as in 休みます.',
              'Orang 人 bersandar di pohon 木 sedang istirahat: 休. Akhiran sopannya ～ます, seperti 休みます.',
            )}
          />
        </p>
      </Example>
      <Example
        name="JpText, answer"
        use="Where the learner must know the reading: it never shows."
        row
      >
        <JpText text="約束" reading="やくそく" slot="answer" face="teach" size={48} />
      </Example>
      <Example
        name="QuestionScope"
        use="Until the answer, readings wait for the mouse or a finger, or keep only their place."
      >
        <QuestionScope isAnswered={false}>
          <FuriganaScope preference="hover">
            <JpText segments={sentence} slot="carrier" />
          </FuriganaScope>
          <FuriganaScope preference="off">
            <JpText segments={sentence} slot="carrier" />
          </FuriganaScope>
        </QuestionScope>
      </Example>
      <Example name="JpText, display" use="Kanji alone, or romaji where the text has one.">
        <JpText text="勉強" reading="べんきょう" romaji="benkyō" display="kanji" slot="isolated" />
        <JpText text="勉強" reading="べんきょう" romaji="benkyō" display="romaji" slot="isolated" />
      </Example>
    </>
  );
}
