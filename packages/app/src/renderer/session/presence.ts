/**
 * The other people who have the presentation open, as the host tells it: all of them each time, and anew for each
 * presentation that the window opens. Nobody is there where a presentation is edited alone.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { createStore } from 'zustand/vanilla';
import type { RoomPeer, RoomPerson, RoomPointer } from '../../shared/contracts/presence.ts';
import type { SessionPort } from './session-port.ts';

export interface OtherPeople {
  /** In the order of the room. */
  readonly peers: readonly RoomPeer[];
  readonly pointers: readonly RoomPointer[];
}

const NOBODY: OtherPeople = { peers: [], pointers: [] };

export const otherPeople = createStore<OtherPeople>(() => NOBODY);

export function watchOtherPeople(port: Pick<SessionPort, 'onRuntimePresence' | 'onRuntimePointers'>): () => void {
  const ends = [
    port.onRuntimePresence(({ peers }) => otherPeople.setState({ peers })),
    port.onRuntimePointers(({ pointers }) => otherPeople.setState({ pointers })),
    () => otherPeople.setState(NOBODY),
  ];
  return () => {
    for (const end of ends) end();
  };
}

let known: { readonly peers: OtherPeople['peers']; readonly bySlide: ReadonlyMap<string, readonly RoomPerson[]> } = {
  peers: [],
  bySlide: new Map(),
};

/** Who is on which slide. The people of a slide stay the same list while nobody comes or goes there. */
export function slidePresence({ peers }: OtherPeople): ReadonlyMap<string, readonly RoomPerson[]> {
  if (known.peers === peers) return known.bySlide;
  const bySlide = new Map<string, readonly RoomPerson[]>();
  for (const { slide, user } of peers) if (slide !== null) bySlide.set(slide, [...(bySlide.get(slide) ?? []), user]);
  for (const [slide, people] of bySlide) {
    const before = known.bySlide.get(slide);
    if (before && sameData(before, people)) bySlide.set(slide, before);
  }
  known = { peers, bySlide };
  return bySlide;
}
