/*
 * Lays out the components for actions in their looks and conditions, one example for each kind.
 * Nothing here keeps state, and the handlers that are passed are empty, so a press shows only what
 * the component does by itself. Visible texts and spoken labels go through t as an English and
 * Indonesian pair, except the plain words inside two of the Pressables.
 */
import { ActionMenu } from '../../core/design/components/action-menu';
import { Button, IconButton } from '../../core/design/components/button';
import { FloatingButton } from '../../core/design/components/floating-button';
import { Pressable } from '../../core/design/components/pressable';
import {
  closeIcon,
  editIcon,
  playArrowIcon,
  undoIcon,
  volumeUpIcon,
} from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useText } from '../../core/text/language';
import { Example } from '../example';

/**
 * Controls that show only an icon get their name in words: IconButton and ActionMenu through
 * label, the Pressable with an icon through aria-label. Without it a screen reader would have no
 * text to read for that Pressable.
 */
export function Actions() {
  const t = useText();
  // The box around FloatingButton has layout containment, which makes it the containing block even
  // for descendants with a fixed position, so such a button stays inside the example instead of
  // going to the corner of the window. The height is set because a child taken out of the flow
  // would add none.
  return (
    <>
      <Example name="Button" use="fill once in a view, for what to do next; plain for the way out.">
        <Button wide icon={playArrowIcon}>
          {t('Resume', 'Lanjutkan')}
        </Button>
        <Button wide look="tonal">
          {t('Sign in', 'Masuk')}
        </Button>
        <Button wide look="line">
          {t('Continue with Google', 'Lanjut dengan Google')}
        </Button>
        <Button wide look="plain">
          {t('Forgot password?', 'Lupa kata sandi?')}
        </Button>
        <Button wide look="danger">
          {t('Delete account', 'Hapus akun')}
        </Button>
      </Example>
      <Example
        name="Button, busy and disabled"
        use="busy keeps its colour: the press has arrived."
        row
      >
        <Button busy>{t('Saving', 'Menyimpan')}</Button>
        <Button disabled>{t('Continue', 'Lanjut')}</Button>
        <Button look="tonal" disabled>
          {t('Continue', 'Lanjut')}
        </Button>
        <Button look="line" busy>
          {t('Checking', 'Memeriksa')}
        </Button>
      </Example>
      <Example
        name="IconButton"
        use="For what everybody knows by its sign. Its label is read aloud."
        row
      >
        <IconButton icon={closeIcon} label={t('Close', 'Tutup')} />
        <IconButton icon={undoIcon} label={t('Undo', 'Urungkan')} />
        <IconButton icon={volumeUpIcon} label={t('Play', 'Putar')} disabled />
      </Example>
      <Example name="FloatingButton" use="The main action of a list, always in reach.">
        <div style={{ contain: 'layout', height: 80 }}>
          <FloatingButton icon={editIcon} onTap={() => {}}>
            {t('Send feedback', 'Kirim masukan')}
          </FloatingButton>
        </div>
      </Example>
      <Example name="ActionMenu" use="The three dots of a row, with what can be done to it." row>
        <ActionMenu
          label={t('Card actions', 'Aksi kartu')}
          actions={[
            { label: t('Play', 'Putar'), icon: volumeUpIcon, onTap: () => {} },
            { label: t('Close', 'Tutup'), icon: closeIcon, dangerous: true, onTap: () => {} },
          ]}
        />
      </Example>
      <Example
        name="Pressable"
        use="Under everything else that can be pressed: it gives a little."
        row
      >
        <Pressable feel="control">control</Pressable>
        <Pressable feel="chip">chip</Pressable>
        <Pressable feel="card" aria-label={t('Play', 'Putar')}>
          <Icon of={volumeUpIcon} />
        </Pressable>
      </Example>
    </>
  );
}
