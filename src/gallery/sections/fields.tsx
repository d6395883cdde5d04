/*
 * Shows the fields for typing, from a single line to a message composer. The fields are
 * controlled: the text lives in state here and comes back through value or text, so what is typed
 * appears only because the change handler stores it. Nothing is sent or looked up.
 */
import { useState } from 'react';

import { Composer } from '../../core/design/components/composer';
import { RuledText } from '../../core/design/components/ruled-text';
import { SearchField } from '../../core/design/components/search-field';
import { TextArea } from '../../core/design/components/text-area';
import { TextField } from '../../core/design/components/text-field';
import { useText } from '../../core/text/language';
import { Example } from '../example';

export function Fields() {
  const t = useText();
  // Email and password can be edited. The username and region have a constant value and an empty
  // onChange, so they keep showing the error and the disabled look whatever is typed.
  const [email, setEmail] = useState('');
  // Starts filled, so the field is seen with content. These are 7 characters where the hint asks
  // for 8; the hint is plain text and does not depend on the value.
  const [password, setPassword] = useState('rahasia');
  return (
    <>
      <Example
        name="TextField"
        use="A name above, one line below, and a note that says what helps or what is wrong."
      >
        <TextField
          label="Email"
          type="email"
          placeholder="name@example.com"
          value={email}
          onChange={setEmail}
        />
        <TextField
          label={t('Password', 'Kata sandi')}
          type="password"
          hint={t('At least 8 characters', 'Minimal 8 karakter')}
          value={password}
          onChange={setPassword}
        />
        <TextField
          label={t('Username', 'Nama pengguna')}
          error={t('This name is taken', 'Nama ini sudah dipakai')}
          value="dewi"
          onChange={() => {}}
        />
        <TextField label={t('Region', 'Wilayah')} disabled value="Indonesia" onChange={() => {}} />
      </Example>
      <LongerTexts />
    </>
  );
}

/**
 * Keeps its state apart from the fields above, so typing here does not render those again.
 */
function LongerTexts() {
  const t = useText();
  // Shared by all three search fields: a word typed in one appears in the others, which lets their
  // looks be compared with the same text. The first has no submit label or handler, for a search
  // that follows each change; the other two have both.
  const [words, setWords] = useState('');
  const [reading, setReading] = useState('');
  // Sending only empties this text, as a real composer would after a message has gone. busy is
  // fixed to false, so the state of waiting is not shown here.
  const [message, writeMessage] = useState('');
  return (
    <>
      <Example
        name="SearchField"
        use="Looks while one types, or when it is sent. main: what the page is for."
      >
        <SearchField
          hint={t('Search settings', 'Cari pengaturan')}
          value={words}
          onChange={setWords}
        />
        <SearchField
          hint={t('e.g. 食べる, taberu', 'mis. 食べる, taberu')}
          value={words}
          onChange={setWords}
          submitLabel={t('Search', 'Cari')}
          onSubmit={() => {}}
        />
        <SearchField
          main
          hint={t('e.g. 食べる, taberu', 'mis. 食べる, taberu')}
          value={words}
          onChange={setWords}
          submitLabel={t('Search', 'Cari')}
          onSubmit={() => {}}
        />
      </Example>
      <Example name="TextArea" use="As TextField, for several lines.">
        <TextArea
          label={t('Type the reading in romaji', 'Ketik cara bacanya dalam romaji')}
          placeholder="watashi wa gakusei desu …"
          value={reading}
          onChange={setReading}
        />
      </Example>
      <Example name="Composer" use="Messages, comments and announcements.">
        <Composer
          hint={t('Write to the team', 'Tulis ke tim')}
          text={message}
          busy={false}
          onWrite={writeMessage}
          onSend={() => writeMessage('')}
        />
      </Example>
      <Example name="RuledText" use="What a person wrote, or the place to write.">
        <RuledText lines={3}>
          {t(
            'Almost there! Say it out loud at a real stall.',
            'Hampir! Ucapkan di warung sungguhan.',
          )}
        </RuledText>
      </Example>
    </>
  );
}
