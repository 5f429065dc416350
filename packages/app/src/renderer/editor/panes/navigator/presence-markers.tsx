/** Who else is on a slide, beside its picture. */
import type { RoomPerson } from '../../../../shared/contracts/presence.ts';
import { PersonMark } from '../../controls/person-mark.tsx';

/**
 * Up to three people get a mark each. A fourth turns them all into one marker that says 4.
 */
const MOST_PEOPLE = 3;

/**
 * Both forms are hidden from assistive technology, and with nobody there not even the wrapper is
 * drawn.
 */
export function PresenceMarkers({ people }: { readonly people: readonly RoomPerson[] }) {
  if (people.length === 0) return null;
  if (people.length <= MOST_PEOPLE) {
    return (
      <span className="scene-thumbnail-people" aria-hidden>
        {people.map(({ id, name, color }) => (
          <PersonMark key={id} name={name} color={color} data-vq-presence-person={id}>
            <span className="scene-presence-hover-label author-words">{name}</span>
          </PersonMark>
        ))}
      </span>
    );
  }
  // The summary's hover label lists everyone, one name to a line, so nobody is lost behind the
  // number.
  return (
    <span className="scene-thumbnail-people" aria-hidden>
      <i className="scene-thumbnail-presence-marker is-summary" data-vq-presence-count={people.length}>
        {people.length}
        <span className="scene-presence-hover-label author-words">{people.map(({ name }) => name).join('\n')}</span>
      </i>
    </span>
  );
}
