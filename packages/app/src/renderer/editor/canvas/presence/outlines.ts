/** Outlines around the objects that others have selected, in their colours. Their names show under the pointer. */
import { frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import { text } from '@velmora/core/interface/text/current-text';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { RoomPerson } from '../../../../shared/contracts/presence.ts';
import type { Mark } from '../overlays/marks.ts';
import type { SeenPlace } from '../seen-places.ts';

export interface PresencePerson extends RoomPerson {
  /** What this person has selected. */
  readonly objectIds: readonly string[];
}

/** One outline: a person's, or that of all who have no room for their own. */
export interface PresenceEntry {
  readonly key: string;
  readonly objectId: string;
  readonly personId: string | null;
  readonly color: string;
  readonly title: string;
  /** 0 for the first person who has selected the object. */
  readonly stackIndex: number;
  /** How many people it stands for, when they are several. */
  readonly more: number | null;
}

const MOST_OBJECTS = 50;
const MOST_PEOPLE = 3;
const MOST_NAMES = 3;

export function presenceEntries(
  people: readonly PresencePerson[],
  isSeen: (objectId: string) => boolean,
): readonly PresenceEntry[] {
  const selecting = new Map<string, PresencePerson[]>();
  for (const person of people) {
    for (const id of person.objectIds) {
      const others = selecting.get(id);
      if (others) others.push(person);
      else if (selecting.size < MOST_OBJECTS && isSeen(id)) selecting.set(id, [person]);
    }
  }
  return [...selecting].flatMap(([id, selectedBy]) => objectEntries(id, selectedBy));
}

function objectEntries(objectId: string, people: readonly PresencePerson[]): readonly PresenceEntry[] {
  const entries = people.slice(0, MOST_PEOPLE).map(({ id, name, color }, stackIndex): PresenceEntry => {
    return { key: `person:${id}`, objectId, personId: id, color, title: name, stackIndex, more: null };
  });
  const folded = people.slice(MOST_PEOPLE);
  const [first] = folded;
  if (!first) return entries;
  const names = folded.slice(0, MOST_NAMES).map(({ name }) => name);
  const title = text.canvas.morePeople(folded.length, names, folded.length - names.length);
  const rest = { key: 'summary', objectId, personId: null, color: first.color, title, more: folded.length };
  return [...entries, { ...rest, stackIndex: MOST_PEOPLE }];
}

/** In pixels: from one person's outline to the next one's, and from one name to the next one's. */
const OUTLINE_STEP = 2;
const LABEL_GAP = 4;
const LABEL_STEP = 18;

interface PresenceView {
  readonly placeOf: (objectId: string) => SeenPlace | undefined;
  readonly scale: number;
  /** The pointer: the names of whoever has selected what lies there are shown. */
  readonly at: Point | null;
}

export function presenceMarks(
  entries: readonly PresenceEntry[],
  { placeOf, scale, at }: PresenceView,
): readonly Mark[] {
  const placed = entries.flatMap((entry) => {
    const seen = placeOf(entry.objectId);
    return seen ? [{ entry, frame: seen.place, rotation: seen.rotation ?? 0, isProjected: seen.isProjected }] : [];
  });
  const labelled = at && placed.findLast(({ frame, rotation }) => holds(frame, rotation, at))?.entry.objectId;
  return placed.map(({ entry, frame, rotation, isProjected }) => {
    const { key, objectId, personId, color, title, stackIndex, more } = entry;
    const offset = (OUTLINE_STEP * stackIndex) / scale;
    return {
      key: `${objectId} ${key}`,
      className: `materialized-presence-outline${objectId === labelled ? ' is-label-visible' : ''}`,
      place: grown(frame, offset),
      rotation,
      color,
      data: {
        vqPresenceObject: objectId,
        vqPresenceMark: key,
        vqPresenceOffset: String(offset),
        ...(isProjected && { vqProjected: '' }),
        ...(personId !== null && { vqPresencePerson: personId }),
        ...(more !== null && { vqPresenceMore: String(more) }),
      },
      marks: [
        {
          key: 'label',
          className: `scene-presence-hover-label${personId === null ? '' : ' author-words'}`,
          lengths: { lift: (LABEL_GAP + LABEL_STEP * stackIndex) / scale },
          text: title,
        },
      ],
    };
  });
}

function grown({ x, y, width, height }: Frame, by: number): Frame {
  return { x: x - by, y: y - by, width: width + 2 * by, height: height + 2 * by };
}

function holds(frame: Frame, rotation: number, point: Point): boolean {
  const { x, y } = turnedPoint(point, -rotation, frameCenter(frame));
  return x >= frame.x && y >= frame.y && x <= frame.x + frame.width && y <= frame.y + frame.height;
}
