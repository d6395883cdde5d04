import { Chapter, idOf } from './example';
import { choices, useLook, type Look } from './look';
import { Actions } from './sections/actions';
import { Answers } from './sections/answers';
import { Cards } from './sections/cards';
import { Celebrations } from './sections/celebrations';
import { Choices } from './sections/choices';
import { Colors } from './sections/colors';
import { Drawings } from './sections/drawings';
import { Fields } from './sections/fields';
import { Hardship } from './sections/hardship';
import { Japanese } from './sections/japanese';
import { LongLists } from './sections/long-list';
import { Marks } from './sections/marks';
import { Mascots } from './sections/mascots';
import { Motion } from './sections/motion';
import { Numbers } from './sections/numbers';
import { Ornaments } from './sections/ornaments';
import { Overlays } from './sections/overlays';
import { Pages } from './sections/pages';
import { People } from './sections/people';
import { Places } from './sections/places';
import { Practice } from './sections/practice';
import { States } from './sections/states';
import { Study } from './sections/study';

import styles from './gallery.module.css';

const chapters = {
  Actions,
  Fields,
  'Choices and settings': Choices,
  'Cards and rows': Cards,
  'Places and notes': Places,
  'Japanese text': Japanese,
  'Study sheets': Study,
  Answers,
  Numbers,
  'Badges and filters': Marks,
  Practice,
  States,
  Ornaments,
  Drawings,
  Celebrations,
  Mascots,
  Motion,
  Overlays,
  Pages,
  People,
  Colours: Colors,
  'Hard cases': Hardship,
  'Long list': LongLists,
};

/** Every component in all its states. */
export function Gallery() {
  return (
    <main className={styles.gallery}>
      <h1>The design system</h1>
      <p>One main action in view, one ornament, and room around what is to be learned.</p>
      <Switches />
      <nav className={styles.contents}>
        {Object.keys(chapters).map((title) => (
          <a key={title} href={`#${idOf(title)}`}>
            {title}
          </a>
        ))}
      </nav>
      {Object.entries(chapters).map(([title, Content]) => (
        <Chapter key={title} title={title}>
          <Content />
        </Chapter>
      ))}
    </main>
  );
}

function Switches() {
  const [look, change] = useLook();
  return (
    <div className={styles.switches}>
      {Object.entries(choices).map(([name, values]) => (
        <label key={name}>
          {name}
          <select
            value={look[name as keyof Look]}
            onChange={(event) => change({ [name]: event.target.value })}
          >
            {values.map((value) => (
              <option key={value}>{value}</option>
            ))}
          </select>
        </label>
      ))}
    </div>
  );
}
