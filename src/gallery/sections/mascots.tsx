import { Button } from '../../core/design/components/button';
import { MascotView } from '../../core/mascot/mascot-view';
import { MascotCharacter } from '../../core/models/mascot';
import { useRouter } from '../../core/router/context';
import { Example } from '../example';

export function Mascots() {
  const router = useRouter();
  return (
    <>
      <Example name="MascotView" use="One at a time, never beside an error or a form." row>
        {MascotCharacter.members.map((character) => (
          <MascotView key={character} character={character} state="ambientIdle" size="sm" />
        ))}
      </Example>
      <Button look="line" onTap={() => void router.push('/mascots')}>
        Every pose and face
      </Button>
    </>
  );
}
