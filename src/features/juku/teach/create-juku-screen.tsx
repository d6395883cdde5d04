import { draft } from '../../../core/data/draft';
import { BackLink } from '../../../core/design/components/back-link';
import { Button } from '../../../core/design/components/button';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { RadioList } from '../../../core/design/components/radio-list';
import { TextArea } from '../../../core/design/components/text-area';
import { TextField } from '../../../core/design/components/text-field';
import { runCommand, useIsBusy } from '../../../core/design/overlay/command';
import type { ApiFailure } from '../../../core/network/failure';
import { to } from '../../../core/places';
import { textOrNull } from '../../../core/records/json/values';
import { useRouter } from '../../../core/router/context';
import { useStillInFront } from '../../../core/router/page-in-front';
import { useNotifier, useScope } from '../../../core/state/react';
import { both, useText, type Both } from '../../../core/text/language';
import { ClassJoinPolicy } from '../data/joining';
import { jukuRepositoryProvider, type NewClass } from '../data/juku-repository';
import { jukuEntryProvider } from '../data/readings';
import { classroomErrorCodeOf } from '../data/refusal';

import styles from './teach.module.css';

const command = 'juku:create';

const classDraft = draft('class', ({ name, description, joinPolicy }): NewClass => ({
  name: textOrNull(name) ?? '',
  description: textOrNull(description) ?? '',
  joinPolicy: ClassJoinPolicy.members.find((one) => one === joinPolicy) ?? 'codeApproval',
}))('');

/** A Sensei opens a class. */
export function CreateJukuScreen() {
  const t = useText();
  const [given, writing] = useNotifier(classDraft);
  const isBusy = useIsBusy(command);
  const submitCreateJuku = useCreating();
  const isComplete = given.name.trim().length >= 2;
  return (
    <PageFrame width="narrow">
      <BackLink fallback={to('/juku')} />
      <PageHeader
        title={t('Create Juku', 'Buat Juku')}
        subtitle={t(
          'Name the class and choose how students join',
          'Beri nama kelas dan pilih cara murid bergabung',
        )}
      />
      <form
        className={styles.form}
        onSubmit={(event) => {
          event.preventDefault();
          if (isComplete && !isBusy) void submitCreateJuku();
        }}
      >
        <TextField
          label={t('Class name', 'Nama kelas')}
          placeholder={t('e.g. Morning N5 Class', 'mis. Kelas N5 Pagi')}
          maxLength={80}
          value={given.name}
          onChange={(name) => writing.write({ name })}
        />
        <TextArea
          label={t('Description (optional)', 'Deskripsi (opsional)')}
          rows={2}
          maxLength={500}
          value={given.description}
          onChange={(description) => writing.write({ description })}
        />
        <RadioList
          title={t('How students join', 'Cara murid bergabung')}
          options={policies.map(({ value, label, caption }) => ({
            value,
            label: t(label),
            caption: t(caption),
          }))}
          value={given.joinPolicy}
          onSelect={(joinPolicy) => writing.write({ joinPolicy })}
        />
        <Button wide type="submit" busy={isBusy} disabled={!isComplete}>
          {isBusy ? t('Creating...', 'Membuat...') : t('Create Juku', 'Buat Juku')}
        </Button>
        {given.joinPolicy !== 'inviteOnly' && (
          <p className={styles.footnote}>
            {t('The class code is created for you.', 'Kode kelas dibuat otomatis.')}
          </p>
        )}
      </form>
    </PageFrame>
  );
}

function useCreating(): () => Promise<void> {
  const scope = useScope();
  const router = useRouter();
  const isStillHere = useStillInFront();
  return async () => {
    const sent = scope.control(classDraft).seal();
    const answer = await runCommand(scope, command, {
      send: () => scope.read(jukuRepositoryProvider).createClass(sent),
      failed: createClassErrorText,
    });
    if (answer?.is !== 'Ok') return;
    scope.control(classDraft).clear(sent);
    scope.invalidate(jukuEntryProvider);
    if (!isStillHere()) return;
    const made = answer.value;
    router.go(made ? to('/juku/:classId', { classId: made.id }) : to('/juku'));
  };
}

function createClassErrorText(failure: ApiFailure): Both {
  return classroomErrorCodeOf(failure) === 'notVerifiedGuru'
    ? both(
        'Only a verified Sensei can create a class. Apply from the Juku page.',
        'Hanya Sensei terverifikasi yang bisa membuat kelas. Ajukan diri lewat halaman Juku.',
      )
    : both('Could not create class', 'Gagal membuat kelas');
}

const policies: readonly {
  readonly value: ClassJoinPolicy;
  readonly label: Both;
  readonly caption: Both;
}[] = [
  {
    value: 'codeApproval',
    label: both('Code + approval', 'Kode + persetujuan'),
    caption: both(
      'Students ask to join and you approve each one',
      'Murid minta gabung, kamu setujui',
    ),
  },
  {
    value: 'codeOpen',
    label: both('Open code', 'Kode terbuka'),
    caption: both('Anyone with the code joins instantly', 'Siapa pun dengan kode langsung masuk'),
  },
  {
    value: 'inviteOnly',
    label: both('Invite only', 'Khusus undangan'),
    caption: both(
      'Joining by code is off. Students come in by invite.',
      'Gabung lewat kode dimatikan. Murid masuk lewat undangan.',
    ),
  },
];
