/*
 * Lets one try the components for answering, listening and sound. The choice groups, the typed
 * answer and the listening example are tied together by one revealed flag: the check button
 * toggles it, submitting the typed answer sets it, and all of them show their solution by it.
 * Speech and sound cues come from a hook and a provider, and are started by presses.
 */
import { useState } from 'react';

import { AnswerChoiceGroup } from '../../core/design/components/answer-choice-group';
import { AnswerOptionTile } from '../../core/design/components/answer-option-tile';
import { AudioReplayButton } from '../../core/design/components/audio-replay-button';
import { Button } from '../../core/design/components/button';
import { JapaneseInputField } from '../../core/design/components/japanese-input-field';
import { PlayButton } from '../../core/design/components/play-button';
import { useSpeech } from '../../core/design/use-speech';
import { AnswerOptionState } from '../../core/models/design';
import { SfxName } from '../../core/models/senses';
import { soundCuesProvider } from '../../core/senses/sound-cues';
import { useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { Example } from '../example';

/**
 * The particle is both value and label, so the correct prop in Answers has to be one of these very
 * strings.
 */
const particles = ['を', 'が', 'に', 'で'].map((label) => ({
  value: label,
  label,
  isJapanese: true,
}));

export function Answers() {
  const t = useText();
  // Shared by both choice groups, so a choice in one is also selected in the other. It is null
  // until the first choice, and the check button stays disabled as long.
  const [chosen, choose] = useState<string | null>(null);
  // Going back to false hides the solutions but leaves the chosen and typed answers as they were.
  // While it is false, expected and reveal are passed as null, so the solution texts are not
  // handed to the components early.
  const [revealed, reveal] = useState(false);
  const [typed, type] = useState('');
  // isPlaying sets both the label and the look of the replay button, so the two change together.
  // The result of play is dropped with void, as nothing here waits for it.
  const speech = useSpeech();
  // playCues takes a list; each button passes a list of one, to let a single cue be heard. The
  // buttons come from SfxName.members, so a new member gets its button without a change here.
  const sounds = useWatch(soundCuesProvider);
  return (
    <>
      <Example name="AnswerChoiceGroup" use="One answer out of several. Try it: を is right.">
        <AnswerChoiceGroup
          label={t('Answer choices', 'Pilihan jawaban')}
          choices={particles}
          selected={chosen}
          correct="を"
          revealed={revealed}
          onSelect={choose}
        />
        <AnswerChoiceGroup
          label={t('Short answers', 'Jawaban pendek')}
          columns={2}
          choices={particles}
          selected={chosen}
          correct="を"
          revealed={revealed}
          onSelect={choose}
        />
        <Button look="tonal" disabled={chosen === null} onTap={() => reveal(!revealed)}>
          {revealed ? t('Again', 'Ulangi') : t('Check', 'Periksa')}
        </Button>
      </Example>
      <Example name="AnswerOptionTile" use="What became of an answer.">
        {AnswerOptionState.members.map((state, index) => (
          <AnswerOptionTile key={state} state={state} index={index} onTap={() => {}}>
            {state}
          </AnswerOptionTile>
        ))}
        <AnswerOptionTile state="idle" index={7} size="large" caption={t('noun', 'kata benda')}>
          {t('agreement', 'kesepakatan')}
        </AnswerOptionTile>
      </Example>
      <Example name="JapaneseInputField" use="A typed answer; Enter checks it.">
        <JapaneseInputField
          value={typed}
          onChange={type}
          hint={t('Type the reading', 'Ketik cara bacanya')}
          onSubmitted={() => reveal(true)}
          expected={revealed ? 'やくそく' : null}
          expectedCaption={t('Expected', 'Yang diharapkan')}
        />
      </Example>
      <Example name="AudioReplayButton" use="A question to listen to.">
        <AudioReplayButton
          label={speech.isPlaying ? t('Playing…', 'Memutar...') : t('Play', 'Putar')}
          playing={speech.isPlaying}
          onTap={() => void speech.play('約束します')}
          reveal={revealed ? '約束します' : null}
        />
      </Example>
      <Example name="PlayButton" use="Reads a text aloud.">
        <PlayButton text="約束" />
      </Example>
      <Example name="SoundCues" use="What a learner hears in a session.">
        {SfxName.members.map((cue) => (
          <Button key={cue} look="line" onTap={() => sounds.playCues([cue])}>
            {cue}
          </Button>
        ))}
      </Example>
    </>
  );
}
