/**
 * Who else has a presentation open, on which slide they are, what they have selected and where they point; and the same of
 * this window, for them. Whatever others send is read field by field: it may be damaged, or made to harm.
 */
import { isRecord, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { validStableId } from '@velmora/core/base/text/stable-ids';
import {
  isFraction,
  type RoomPeer,
  type RoomPerson,
  type RoomPointer,
  type SlidePointer,
} from '../../shared/contracts/presence.ts';
import { personColor } from '../../shared/person-colors.ts';
import { memberDisplayName } from './member-name.ts';
import { PRESENCE_CLIENT, readAwarenessUpdate } from './messages.ts';
import type { RelayMember } from './relay-room.ts';
import type { RoomPresence } from './room-link.ts';

/** What this window shows. */
export interface OwnPlace {
  readonly slide: string | null;
  readonly objects: readonly string[];
}

type Pointed = Pick<SlidePointer, 'x' | 'y'>;

/** Also how it is sent. */
interface Presence extends OwnPlace {
  readonly pointer: Pointed | null;
}

/** Nobody sees more outlines, and with each move of the pointer all of them are sent. */
const MOST_OBJECTS = 100;

export class PresenceBook implements RoomPresence {
  #own: Presence | null = null;
  #send: ((state: PlainRecord) => void) | undefined;
  #members: readonly RelayMember[] = [];
  /** By peer, as is the next one. */
  #people: ReadonlyMap<string, RoomPerson> = new Map();
  readonly #heard = new Map<string, Presence>();
  readonly #listeners = new Set<() => void>();
  readonly #pointerListeners = new Set<() => void>();
  #isDisposed = false;

  // This window

  get own(): PlainRecord | null {
    return this.#own && { ...this.#own };
  }

  bind(send: (state: PlainRecord) => void): void {
    if (!this.#isDisposed) this.#send = send;
  }

  /** The window shows another slide, or something else is selected there. */
  stands({ slide, objects }: OwnPlace): void {
    if (this.#isDisposed) return;
    const before = this.#own;
    const pointer = before?.slide === slide ? before.pointer : null;
    this.#tell({ slide, objects: objects.slice(0, MOST_OBJECTS), pointer });
  }

  /** Null when the pointer has left the slide. Nobody is told while nobody is there. */
  point(pointer: SlidePointer | null): void {
    const own = this.#own;
    if (!own || this.#members.length === 0 || (pointer && pointer.slide !== own.slide)) return;
    this.#tell({ ...own, pointer: pointer && { x: pointer.x, y: pointer.y } });
  }

  #tell(own: Presence): void {
    if (sameData(own, this.#own)) return;
    this.#own = own;
    this.#send?.({ ...own });
  }

  // The others

  /** In the order of the room. */
  get peers(): readonly RoomPeer[] {
    return this.#members.map(({ peer }) => {
      const { slide = null, objects = [] } = this.#heard.get(peer) ?? {};
      return { peer, user: this.#people.get(peer)!, slide, objects };
    });
  }

  get pointers(): readonly RoomPointer[] {
    return this.#members.flatMap(({ peer }) => {
      const { slide, pointer } = this.#heard.get(peer) ?? {};
      return slide && pointer ? [{ peer, user: this.#people.get(peer)!, slide, ...pointer }] : [];
    });
  }

  members(members: readonly RelayMember[]): void {
    if (this.#isDisposed || sameData(members, this.#members)) return;
    this.#members = structuredClone(members);
    this.#people = peopleOf(members, this.#people);
    for (const peer of this.#heard.keys()) if (!this.#people.has(peer)) this.#heard.delete(peer);
    if (members.length === 0 && this.#own) this.#own = { ...this.#own, pointer: null };
    notify(this.#listeners);
    notify(this.#pointerListeners);
  }

  heard(peer: string, update: Uint8Array): void {
    if (!this.#people.has(peer)) return;
    const presence = readPresence(update);
    if (!presence) return;
    const before = this.#heard.get(peer);
    this.#heard.set(peer, presence);
    const isMoved = before?.slide !== presence.slide;
    if (isMoved || !sameData(before.objects, presence.objects)) notify(this.#listeners);
    if (isMoved || !sameData(before.pointer, presence.pointer)) notify(this.#pointerListeners);
  }

  /** What they sent no longer holds. */
  forget(peers: Iterable<string>): void {
    const forgotten: Presence[] = [];
    for (const peer of peers) {
      const presence = this.#heard.get(peer);
      if (presence) forgotten.push(presence);
      this.#heard.delete(peer);
    }
    if (forgotten.length > 0) notify(this.#listeners);
    if (forgotten.some(({ pointer }) => pointer)) notify(this.#pointerListeners);
  }

  /** Told when `peers` is another list. */
  subscribe(listener: () => void): () => void {
    return subscribed(this.#listeners, listener);
  }

  /** Told when `pointers` is another list. */
  subscribePointers(listener: () => void): () => void {
    return subscribed(this.#pointerListeners, listener);
  }

  dispose(): void {
    this.#isDisposed = true;
    this.#own = null;
    this.#send = undefined;
    this.#members = [];
    this.#people = new Map();
    this.#heard.clear();
    this.#listeners.clear();
    this.#pointerListeners.clear();
  }
}

/** Whoever stays keeps his colour, whoever else comes or goes. Two windows of one person have the same. */
function peopleOf(
  members: readonly RelayMember[],
  before: ReadonlyMap<string, RoomPerson>,
): ReadonlyMap<string, RoomPerson> {
  const colors = new Map(
    members.flatMap(({ peer }) => {
      const person = before.get(peer);
      return person ? [[person.name, person.color]] : [];
    }),
  );
  return new Map(
    members.map((member) => {
      const { peer } = member;
      const name = memberDisplayName(member) ?? '';
      const color = colors.get(name) ?? personColor(name, new Set(colors.values()));
      colors.set(name, color);
      return [peer, { id: peer, name, color }];
    }),
  );
}

/** Nothing when somebody sent nothing about where he is, or nothing that can be read. */
function readPresence(update: Uint8Array): Presence | undefined {
  let state: PlainRecord | null | undefined;
  try {
    state = readAwarenessUpdate(update).find(({ client }) => client === PRESENCE_CLIENT)?.state;
  } catch {
    return undefined;
  }
  if (!state) return undefined;
  const { slide, objects, pointer } = state;
  return {
    slide: validStableId(slide) ? slide : null,
    objects: Array.isArray(objects) ? objects.slice(0, MOST_OBJECTS).filter(validStableId) : [],
    pointer:
      isRecord(pointer) && isFraction(pointer.x) && isFraction(pointer.y) ? { x: pointer.x, y: pointer.y } : null,
  };
}

function notify(listeners: ReadonlySet<() => void>): void {
  for (const listener of listeners) listener();
}

function subscribed(listeners: Set<() => void>, listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
