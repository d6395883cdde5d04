import { useState } from 'react';

import { TextField } from '../../core/design/components/text-field';
import { useText } from '../../core/text/language';
import { Example } from '../example';

export function Fields() {
  const t = useText();
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('rahasia');
  return (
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
  );
}
