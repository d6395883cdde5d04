import { LabelChip } from '../../core/design/components/badges';
import { ListRow } from '../../core/design/components/card';
import { JpText } from '../../core/design/components/jp-text';
import { LoadMoreRow } from '../../core/design/components/load-more-row';
import { LongList } from '../../core/design/components/long-list';
import { Example } from '../example';

const words = [
  ['食べる', 'たべる', 'to eat'],
  ['図書館', 'としょかん', 'library'],
  ['引き出し', 'ひきだし', 'drawer'],
  ['約束', 'やくそく', 'promise'],
  ['新しい', 'あたらしい', 'new'],
] as const;

const more = { items: [], hasMore: true, isLoadingMore: false, failure: null };

export const LongLists = () => (
  <>
    <Example
      name="LoadMoreRow"
      use="Ends a list that has more pages: asked for, on its way, or failed."
    >
      <LoadMoreRow of={more} onMore={() => {}} />
      <LoadMoreRow of={{ ...more, isLoadingMore: true }} onMore={() => {}} />
      <LoadMoreRow of={{ ...more, failure: true }} onMore={() => {}} />
      <LoadMoreRow of={more} onMore={() => {}} automatic />
    </Example>
    <Example name="LongList" use="500 words with readings, as smooth to scroll as 10.">
      <LongList>
        {Array.from({ length: 500 }, (_, index) => {
          const [text, reading, meaning] = words[index % words.length] ?? words[0];
          return (
            <ListRow
              key={index}
              title={
                <JpText text={text} reading={reading} slot="isolated" size={20} maxLines={1} />
              }
              caption={`${index + 1}. ${meaning}`}
              trailing={<LabelChip level="n5" />}
              onTap={() => {}}
            />
          );
        })}
      </LongList>
    </Example>
  </>
);
