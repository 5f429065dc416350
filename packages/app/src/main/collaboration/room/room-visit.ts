/**
 * One connection to the room. The window listens first: only when its document goes on from the same state as the
 * writer's does it share it with everybody. Otherwise it asks the writer for his document, and the host moves onto that
 * one what was done here.
 */
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { decodeStateVector, encodeStateVector, isAsBuilt, readUpdate } from '../../../shared/document/crdt.ts';
import type { RelayRoomConnection } from '../relay-room.ts';
import type { RebasePlan, RoomLink } from '../room-link.ts';
import { areSameBytes } from '../wire-bytes.ts';
import { documentState, HeardMembers, notesMove } from './heard-members.ts';
import { RoomPeers } from './room-peers.ts';
import { placeIn, type RoomPlace } from './roster.ts';

/** The document here, and what its line is called. */
export interface OwnDocument {
  readonly link: RoomLink;
  readonly line: Uint8Array;
}

/** What a visit tells the room. */
export interface VisitRecord {
  /** Peer ids of earlier connections of this window. */
  readonly lost: ReadonlySet<string>;
  /** Of this window's saves. */
  key(): string;
  /** None while the host still builds it. */
  document(): OwnDocument | null;
  /**
   * The document was made from somebody else's.
   *
   * @param known how much of each writer's changes he has; null when he has all
   */
  moved(line: Uint8Array, known: ReadonlyMap<number, number> | null): void;
  /** @param before the role until then; null when there was none on this connection */
  becomesWriter(before: RoomPlace['role'] | null): void;
  changed(): void;
  /** Somebody who shares the document has sent something, and his saves have this key. */
  heard(key: string): void;
  /** The room must be left, and may be tried again. */
  failed(): void;
  /** This document and the room's never fit. */
  refused(): void;
}

export class RoomVisit {
  readonly start = performance.now();
  readonly signal = new AbortController();
  readonly #record: VisitRecord;
  readonly #heard = new HeardMembers();
  #connection: RelayRoomConnection | null = null;
  #peers: RoomPeers | null = null;
  #role: RoomPlace['role'] | null = null;
  #writer: string | null = null;
  /** The writer whose document this one is known to go on from. */
  #source: string | null = null;
  /** Changes from here were moved onto the writer's document, and he hasn't been asked since. */
  #brought: BroughtChanges | null = null;
  #isMoving = false;
  #isOver = false;

  constructor(record: VisitRecord) {
    this.#record = record;
  }

  get isConnected(): boolean {
    return this.#connection !== null;
  }

  /** Null while the document isn't shared. */
  get peers(): RoomPeers | null {
    return this.#peers;
  }

  get role(): RoomPlace['role'] | null {
    return this.#peers && this.#role;
  }

  /** The host changes its document for the writer's. */
  get isMoving(): boolean {
    return this.#isMoving;
  }

  get hasAsked(): boolean {
    return this.#heard.hasAsked;
  }

  get place(): RoomPlace | null {
    return this.#connection && placeIn(this.#connection.roster, this.#record.lost);
  }

  /** All that the writer had is here. */
  get isSynced(): boolean {
    return this.#writer === null || (this.#peers?.isSynced(this.#writer) ?? false);
  }

  enter(connection: RelayRoomConnection): void {
    this.#connection = connection;
    this.look();
  }

  hear(peer: string, frame: Uint8Array): void {
    const isNews = this.#heard.hear(peer, frame);
    this.#peers?.receive(peer, frame);
    if (isNews) this.look();
  }

  /** Takes the place that the roster and the members' documents allow. */
  look(): void {
    const { place } = this;
    const own = this.#record.document();
    if (place && own && !this.#isMoving) {
      if (this.#canShare(place, own)) this.#share(place, own);
      else this.#stepBack();
    }
    if (!this.#isOver) this.#record.changed();
  }

  /** The host has another document, which this visit knows nothing of. */
  restart(): void {
    this.#stepBack();
    this.#source = null;
    this.look();
  }

  /** Answers the peer id that the connection had. */
  leave(): string | undefined {
    this.#isOver = true;
    this.#stepBack();
    this.signal.abort();
    this.#connection?.close();
    return this.#connection?.roster.you;
  }

  #canShare({ role, isProving, writer, others }: RoomPlace, { link, line }: OwnDocument): boolean {
    const [heard, peers] = [this.#heard, this.#peers];
    if (isProving && !peers) return false;
    if (role === 'writer') {
      // Somebody else has the last writer's document. When this window goes, he is the next.
      const isHeir = (peer: string) => heard.hasAskedFor(peer) || (this.#brought && heard.isOn(line, peer));
      const hasHeir = !peers && others.some(({ peer, readOnly }) => !readOnly && isHeir(peer));
      if (hasHeir) this.#record.failed();
      return !hasHeir;
    }
    // Between two writers, members stay together. A viewer may also be alone.
    if (writer === null) return peers !== null || others.every(({ readOnly }) => readOnly);
    const isKnown = this.#source === writer;
    const [theirLine, theirs] = [heard.lineOf(writer), heard.documentOf(writer)];
    if (!theirLine || !theirs) return peers !== null && isKnown; // otherwise he has just come
    const isSameLine = areSameBytes(theirLine, line);
    // What a viewer has and a new writer lacks would stay here for good, since nobody takes it from him.
    const mayKeepMore = role === 'viewer' && !isAsBuilt(link.handles.doc);
    // Whoever was here under the last writer goes on from him, as this window does.
    const goesOn = () =>
      isSameLine && !mayKeepMore && (peers !== null || heard.documentOf(writer)!.merges === documentState(link).merges);
    if (isSameLine && isKnown && this.#brought === null) return true;
    // Somebody else may be bringing what this window has, too. The writer then answers later.
    if (goesOn() && (peers !== null || !heard.lacksSomething(writer, link))) return true;

    const answer = heard.documentFrom(writer, link, (frame) => this.#connection!.send(writer, frame));
    if (!answer) return false;
    if (goesOn()) return true;
    const { merges } = heard.documentOf(writer)!;
    if (isKnown && this.#brought && !mayHoldThem({ merges, ...answer }, this.#brought)) return true;
    void this.#move(link, { ...answer, isViewed: role === 'viewer' }, { writer, line: theirLine, merges });
    return false;
  }

  async #move(link: RoomLink, plan: RebasePlan, { writer, line, merges }: WritersDocument): Promise<void> {
    const isWanted = () => {
      const now = this.#heard.lineOf(writer);
      return !this.#isOver && this.place?.writer === writer && now !== undefined && areSameBytes(now, line);
    };
    const [here, known] = [decodeStateVector(encodeStateVector(link.handles.doc)), clocksOf(plan)];
    const isFromElsewhere = plan.onto !== undefined || (this.#brought?.isFromElsewhere ?? false);
    const finish = (changed: boolean): void => {
      this.#isMoving = false;
      this.#source = writer;
      this.#brought = changed ? { merges, here, known, isFromElsewhere } : null;
      this.#heard.asksAnew();
      this.#record.moved(line, changed ? known : null);
      if (changed) notesMove(this.#record.document()!.link.handles);
      this.look();
    };
    this.#isMoving = true;
    const answer = await link.rebase(isWanted, plan, finish).catch((error: unknown) => {
      reportUnexpectedError(error);
      return false;
    });
    if (answer === true || this.#isOver) return;
    this.#isMoving = false;
    this.#heard.asksAnew();
    if (answer === 'refused') this.#record.refused();
    else if (isWanted()) this.#record.failed();
    else this.look();
  }

  #share({ role, isProving, writer, others }: RoomPlace, { link, line }: OwnDocument): void {
    if (!this.#peers) {
      this.#heard.asksAnew();
      this.#peers = new RoomPeers({
        link,
        line,
        key: this.#record.key(),
        isWriter: () => this.#role === 'writer',
        send: (peer, frame) => this.#connection!.send(peer, frame),
        changed: () => this.#record.changed(),
        heard: (key) => this.#record.heard(key),
      });
    }
    const peers = this.#peers;
    const before = this.#role;
    this.#role = role;
    this.#writer = writer;
    this.#source = writer ?? this.#source;
    this.#brought = null;
    if (role === 'writer' && before !== 'writer') this.#record.becomesWriter(before);

    const gone = peers.members.filter((peer) => others.every((member) => member.peer !== peer));
    for (const peer of gone) {
      peers.leave(peer);
      this.#heard.forget(peer);
    }
    const proving = new Set(this.#connection!.roster.proving);
    for (const member of isProving ? [] : others) {
      if (!proving.has(member.peer)) peers.meet(member, this.#heard.framesOf(member.peer, line));
    }
    peers.letIn();
    // Whoever is gone may have told his last words to some of the others only.
    if (role === 'writer' && (before !== 'writer' || gone.length > 0)) peers.ask();
  }

  /** No longer shares the document, but stays in the room and listens. */
  #stepBack(): void {
    this.#peers?.close();
    this.#peers = null;
  }
}

interface BroughtChanges {
  /** What the writer had merged until then. */
  readonly merges: string;
  /** How much of each writer's changes the document here had, and the writer's. */
  readonly here: ReadonlyMap<number, number>;
  readonly known: ReadonlyMap<number, number>;
  /** They come from a document that started from other files, where the same words have other writers. */
  readonly isFromElsewhere: boolean;
}

/**
 * Whether the writer may have got the same changes meanwhile, from files or from somebody else who had them. They would
 * then stand there twice.
 */
function mayHoldThem(
  { merges, update }: { readonly merges: string; readonly update: Uint8Array },
  brought: BroughtChanges,
) {
  const { here, known, isFromElsewhere } = brought;
  const isNew = ([writer, end]: [number, number]) => {
    const before = known.get(writer) ?? 0;
    return end > before && ((here.get(writer) ?? 0) > before || (isFromElsewhere && before === 0));
  };
  return merges !== brought.merges || Array.from(readUpdate(update).ends).some(isNew);
}

interface WritersDocument {
  readonly writer: string;
  readonly line: Uint8Array;
  readonly merges: string;
}

/** How much of each writer's changes the other document has. */
function clocksOf({ asked, update }: RebasePlan): Map<number, number> {
  return new Map([...decodeStateVector(asked), ...readUpdate(update).ends]);
}
