/*
 * Puts the components under strain with content they rarely meet: very long texts, words without a
 * place to break, readings far wider than their word, and empty strings. The samples are built
 * once by repeating short pieces, and the same ones go to many components, so their behaviour can
 * be compared. There is no state, and handlers are empty.
 */
import { AnswerOptionTile } from '../../core/design/components/answer-option-tile';
import { Pill } from '../../core/design/components/badges';
import { Button } from '../../core/design/components/button';
import { Card, ListRow } from '../../core/design/components/card';
import { JpText } from '../../core/design/components/jp-text';
import { NorenBanner } from '../../core/design/components/noren-banner';
import { PageHeader } from '../../core/design/components/page-frame';
import { StatTile } from '../../core/design/components/stat-tile';
import { EmptyStateView } from '../../core/design/components/states';
import { TextField } from '../../core/design/components/text-field';
import { schoolIcon } from '../../core/design/icons/catalogue';
import { Example } from '../example';

/**
 * 41 characters, with a space at the end so that repeated copies stay separate words and a line
 * can break between them.
 */
const words = 'Mempertanggungjawabkan ketidakberpihakan ';
/**
 * 12 × 41 = 492 characters, close to the 500 that the example names.
 */
const long = words.repeat(12);
/**
 * 4 × 25 = 100 letters without a space, so a line can break only inside the word.
 */
const unbroken = 'ketidakbertanggungjawaban'.repeat(4);
/**
 * 36 × 14 = 504 characters. Japanese has no spaces, yet lines may break between most characters,
 * so this tests another kind of wrapping than the long word does.
 */
const japanese = '毎日図書館で勉強しています。'.repeat(36);

/** Nothing may reach over the edge, whatever the content. */
export function Hardship() {
  // The reading of 80 characters over a single kanji is the extreme case of a reading wider than
  // its word. Among the empty texts, StatTile also gets no value at all.
  return (
    <>
      <Example
        name="Texts of 500 characters"
        use="Wrap, or end in an ellipsis where one line is the rule."
      >
        <PageHeader title={words.repeat(3)} caption="学ぶ" subtitle={long} />
        <NorenBanner title={long} subtitle="Bab 1" trailing="40%" />
        <ListRow icon={schoolIcon} title={long} trailing={<Pill>18</Pill>} onTap={() => {}} />
        <AnswerOptionTile state="idle" index={0} caption={long} onTap={() => {}}>
          {long}
        </AnswerOptionTile>
        <Button wide>{words.repeat(3)}</Button>
        <Button look="line">{unbroken}</Button>
        <Card>{unbroken}</Card>
        <StatTile label={long} value={123_456_789_012} size="large" />
        <EmptyStateView title={long} body={unbroken} />
        <TextField label={words} hint={long} value={long} onChange={() => {}} />
        <JpText text={japanese} slot="carrier" />
      </Example>
      <Example name="Readings that do not fit" use="Stand over the whole word.">
        <JpText text="行く" reading="いった" slot="isolated" size={30} />
        <JpText text="山" reading={'やま'.repeat(40)} slot="isolated" size={30} />
        <JpText text={japanese} reading="べつのよみかた" slot="isolated" />
        <JpText text="山" reading="yama" slot="isolated" size={30} />
      </Example>
      <Example name="Empty texts" use="Leave no broken shapes behind.">
        <JpText text="" slot="isolated" />
        <AnswerOptionTile state="idle">{''}</AnswerOptionTile>
        <StatTile label="" />
        <NorenBanner title="" />
      </Example>
    </>
  );
}
