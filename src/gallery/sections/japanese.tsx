import { FuriganaScope } from '../../core/design/components/furigana';
import { JpText } from '../../core/design/components/jp-text';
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

export function Japanese() {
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
        name="JpText, answer"
        use="Where the learner must know the reading: it never shows."
        row
      >
        <JpText text="約束" reading="やくそく" slot="answer" face="teach" size={48} />
      </Example>
      <Example name="FuriganaScope" use="Carries the learner's choice; here it is off.">
        <FuriganaScope preference="off">
          <JpText segments={sentence} slot="carrier" />
        </FuriganaScope>
      </Example>
      <Example name="JpText, display" use="Kanji alone, or romaji where the text has one.">
        <JpText text="勉強" reading="べんきょう" romaji="benkyō" display="kanji" slot="isolated" />
        <JpText text="勉強" reading="べんきょう" romaji="benkyō" display="romaji" slot="isolated" />
      </Example>
    </>
  );
}
