/**
 * Saves that people who edit together recognise.
 *
 * One of them writes the files, and the others get these later through their cloud drive. So the shared document lists
 * every save with the digests of its files and with what of the document it held. By this list each of them can tell
 * whether files are a known save, one that is still arriving, or another program's work.
 */
import { randomUUID } from 'node:crypto';
import { groupedBy, partitionPoint } from '@velmora/core/base/data/lists';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { normalizePresentationSource } from '@velmora/core/base/text/lines';
import { withoutByteOrderMark } from '@velmora/core/base/text/utf8';
import { readIssues } from '@velmora/core/issues/issue-list';
import { markdownLocator } from '@velmora/core/issues/issue-places';
import { readFrontMatter } from '@velmora/core/presentation/file/front-matter';
import type { MemberText } from '@velmora/storage/store/types';
import {
  decodeDeleteSet,
  decodeStateVector,
  deletedIn,
  type DeleteSet,
  emptyDeleteSet,
  encodeDeleteSet,
  encodeStateVector,
  earlierDocument,
  mergeDeleteSets,
  type SharedDocument,
  type Transaction,
} from '../../shared/document/crdt.ts';
import { type SharedDocumentHandles, sharedDocumentHandles } from '../../shared/document/layout.ts';

export interface SaveEntry {
  /** The save's place among all of them. */
  readonly n: number;
  /** SHA-256 of the two files as the save wrote them, or left them. */
  readonly json: string;
  readonly markdown: string;
  /** What the save held of the document: for each writer, up to which clock. */
  readonly covers?: Readonly<Record<string, number>>;
  /** What was deleted since the save before it of the same chain. */
  readonly deletes?: Uint8Array;
  /** The number of that save; -1 for the first. */
  readonly after?: number;
}

// Ids

/** A save's id ends with the key of the member who made it, so that all saves of one member form a chain. */
const KEY_LENGTH = 12;

export function newChainKey(): string {
  return randomUUID().slice(-KEY_LENGTH);
}

export function newSaveId(chainKey: string): string {
  return randomUUID().slice(0, -KEY_LENGTH) + chainKey;
}

export function chainKeyOf(saveId: string): string {
  return saveId.slice(-KEY_LENGTH);
}

export function savesIn({ saves }: Pick<SharedDocumentHandles, 'saves'>): [id: string, entry: SaveEntry][] {
  return Array.from(saves.entries()).flatMap(([id, value]): [string, SaveEntry][] =>
    isSaveEntry(value) ? [[id, value]] : [],
  );
}

/** Anybody in the room may write anything there. */
function isSaveEntry(value: unknown): value is SaveEntry {
  if (!isRecord(value) || !Number.isSafeInteger(value.n)) return false;
  const { covers = {} } = value;
  const isClock = ([writer, clock]: [string, unknown]) =>
    Number.isSafeInteger(Number(writer)) && Number.isSafeInteger(clock);
  return isRecord(covers) && Object.entries(covers).every(isClock);
}

/** What was deleted until the save; nothing where that can't be read. */
export function deletesIn({ deletes }: Pick<SaveEntry, 'deletes'>): DeleteSet | undefined {
  try {
    return deletes instanceof Uint8Array ? decodeDeleteSet(deletes) : undefined;
  } catch {
    return undefined;
  }
}

/** The number of a new save: above every other. */
export function nextSaveNumber(handles: Pick<SharedDocumentHandles, 'saves'>): number {
  return savesIn(handles).reduce((highest, [, { n }]) => Math.max(highest, n), -1) + 1;
}

export interface MadeSave {
  readonly id: string;
  /** Its files were written. Otherwise whoever made it may have gone before. */
  readonly isWritten: boolean;
}

/** Of those made in the room: what the document began with, or took in from files, was written before by others. */
export function latestSave(handles: Pick<SharedDocumentHandles, 'saves'>): MadeSave | undefined {
  const made = savesIn(handles).filter(([, { n, covers }]) => n > 0 && covers);
  const [latest] = made.sort(([, a], [, b]) => b.n - a.n);
  return latest && { id: latest[0], isWritten: Object.keys(latest[1].covers!).length > 0 };
}

/** Whether one of the saves wrote this file so, or the one that is named. */
export function isSaveOf(
  handles: Pick<SharedDocumentHandles, 'saves'>,
  file: 'json' | 'markdown',
  sha256: string,
  saveId?: string,
): boolean {
  return savesIn(handles).some(([id, entry]) => entry[file] === sha256 && (saveId ?? id) === id);
}

// What was deleted between saves

export class DeleteSetLog {
  #merged = emptyDeleteSet();
  #pending: DeleteSet[];
  #after: number;

  /** @param after the number of the save that the next one continues */
  constructor(doc: SharedDocument, after = -1) {
    this.#after = after;
    this.#pending = [deletedIn(doc)];
    doc.on('afterTransaction', ({ deleteSet }: Transaction) => {
      if (deleteSet.clients.size > 0) this.#pending.push(deleteSet);
    });
  }

  take(): { readonly deletes: Uint8Array; readonly after: number } {
    this.#merged = mergeDeleteSets([this.#merged, ...this.#pending]);
    this.#pending = [];
    return { deletes: encodeDeleteSet(this.#merged), after: this.#after };
  }

  /** The save with this number landed. What was deleted since `take` goes into the next one. */
  given(n: number): void {
    this.#merged = emptyDeleteSet();
    this.#after = n;
  }
}

// What a document holds

interface ChainedSave extends Required<Pick<SaveEntry, 'n' | 'deletes' | 'after'>> {
  readonly id: string;
}

export interface SaveChainIndex {
  readonly doc: SharedDocument;
  readonly vector: ReadonlyMap<number, number>;
  /** The saves of the same chain up to this one, in their order. */
  chain(saveId: string, entry: SaveEntry): readonly ChainedSave[];
}

export function saveChainIndex(handles: Pick<SharedDocumentHandles, 'doc' | 'saves'>): SaveChainIndex {
  let chains: ReadonlyMap<string, readonly ChainedSave[]> | undefined;
  const readChains = () => {
    const complete = savesIn(handles).flatMap(([id, { n, covers, deletes, after }]) =>
      covers && deletes && after !== undefined ? [{ id, n, deletes, after }] : [],
    );
    return groupedBy(
      complete.sort((a, b) => a.n - b.n),
      ({ id }) => chainKeyOf(id),
    );
  };
  return {
    doc: handles.doc,
    vector: decodeStateVector(encodeStateVector(handles.doc)),
    chain(saveId, { n }) {
      chains ??= readChains();
      return (chains.get(chainKeyOf(saveId)) ?? []).filter((save) => save.n <= n);
    },
  };
}

/** Saves whose deletions are known to be in the document: what is deleted stays so. */
const verified = new WeakMap<SharedDocument, Set<string>>();

/** Whether the document has everything that a save held. */
export function saveChainHolds(index: SaveChainIndex, saveId: string, entry: SaveEntry): boolean {
  const { covers, deletes } = entry;
  if (!covers || !deletes) return false;
  if (Object.entries(covers).some(([client, clock]) => (index.vector.get(Number(client)) ?? 0) < clock)) return false;

  const known = verified.get(index.doc) ?? new Set<string>();
  verified.set(index.doc, known);
  let deleted: DeleteSet | undefined;
  let last = -1;
  for (const save of index.chain(saveId, entry)) {
    if (save.after !== last) return false;
    last = save.n;
    if (known.has(save.id)) continue;
    deleted ??= deletedIn(index.doc);
    const deletes = deletesIn(save);
    if (!deletes || !holdsAll(deleted, deletes)) return false;
    known.add(save.id);
  }
  return last === entry.n;
}

export function holdsAll(set: DeleteSet, wanted: DeleteSet): boolean {
  return Array.from(wanted.clients).every(([client, runs]) => {
    const held = set.clients.get(client) ?? []; // in the order of their clocks, and no two touch
    return runs.every(({ clock, len }) => {
      const run = held[partitionPoint(0, held.length, (index) => held[index]!.clock <= clock) - 1];
      return run !== undefined && clock + len <= run.clock + run.len;
    });
  });
}

/**
 * The document as it was with all that these saves held, and without what came later. Nothing when it doesn't hold any of
 * them.
 */
export function commonSaveGround(
  handles: Pick<SharedDocumentHandles, 'doc' | 'saves'>,
  isShared: (saveId: string) => boolean,
): SharedDocumentHandles | undefined {
  const newest = new Map<string, [id: string, entry: SaveEntry]>();
  for (const save of savesIn(handles)) {
    const [id, { n, covers }] = save;
    const chain = chainKeyOf(id);
    if (covers && isShared(id) && n > (newest.get(chain)?.[1].n ?? -1)) newest.set(chain, save);
  }
  const index = saveChainIndex(handles);
  const held = Array.from(newest.values()).filter(([id, entry]) => saveChainHolds(index, id, entry));
  if (held.length === 0) return undefined;

  const vector = new Map<number, number>();
  for (const [writer, clock] of held.flatMap(([, { covers }]) => Object.entries(covers!))) {
    vector.set(Number(writer), Math.max(clock, vector.get(Number(writer)) ?? 0));
  }
  const deletes = held.flatMap(([id, entry]) => index.chain(id, entry).flatMap((save) => deletesIn(save) ?? []));
  return sharedDocumentHandles(earlierDocument(handles.doc, vector, mergeDeleteSets(deletes)));
}

// What the files on disk are

export type PairIdentity =
  | { readonly kind: 'save'; readonly id: string; readonly n: number }
  | { readonly kind: 'outside' }
  /** A save of somebody whose document this one hasn't met. */
  | { readonly kind: 'unknown'; readonly id: string }
  /** The files are of two saves: one is still on its way. */
  | { readonly kind: 'arriving' };

/** @param roomKey the chain of this window; absent outside of a room */
export function identifyPairOnDisk(
  handles: Pick<SharedDocumentHandles, 'saves'>,
  { json, markdown }: { readonly json: MemberText; readonly markdown: MemberText },
  roomKey?: string,
): PairIdentity {
  const saves = savesIn(handles);
  const known = new Set(saves.map(([id]) => id));
  const latest = (matches: (entry: SaveEntry) => boolean) =>
    saves.reduce<{ readonly id: string; readonly n: number } | undefined>(
      (best, [id, entry]) => (matches(entry) && entry.n > (best?.n ?? -1) ? { id, n: entry.n } : best),
      undefined,
    );
  const both = latest((entry) => entry.json === json.sha256 && entry.markdown === markdown.sha256);
  if (both) return { kind: 'save', ...both };
  const ofJson = latest((entry) => entry.json === json.sha256);
  const ofMarkdown = latest((entry) => entry.markdown === markdown.sha256);
  if (ofJson && ofMarkdown && roomKey !== undefined) {
    const later = ofJson.n > ofMarkdown.n ? ofJson : ofMarkdown;
    if (chainKeyOf(later.id) === roomKey) return { kind: 'outside' };
  }

  const stamps = stampsOf(json.text, markdown.text);
  const namesPartner = stamps.partner !== undefined && stamps.partner === stamps.markdown;
  const isNew = (stamp: string | undefined): stamp is string => stamp !== undefined && !known.has(stamp);
  if (ofJson && isNew(stamps.json) && stamps.json !== ofJson.id && namesPartner) {
    return { kind: 'unknown', id: stamps.json };
  }
  const jsonId = ofJson?.id ?? (isNew(stamps.json) ? stamps.json : undefined);
  const markdownId = ofMarkdown?.id ?? (isNew(stamps.markdown) ? stamps.markdown : undefined);
  if (jsonId === undefined || markdownId === undefined) return { kind: 'outside' };
  if (jsonId === markdownId || (!ofJson && namesPartner)) return { kind: 'unknown', id: jsonId };
  return { kind: 'arriving' };
}

interface Stamps {
  readonly json: string | undefined;
  /** The save of `slides.md`, as `presentation.velc` names it. */
  readonly partner: string | undefined;
  readonly markdown: string | undefined;
}

function stampsOf(jsonText: string, markdownText: string): Stamps {
  const text = normalizePresentationSource(markdownText);
  const markdown = readFrontMatter(text, readIssues(), markdownLocator(text)).own?.saveId;
  try {
    const value: unknown = JSON.parse(withoutByteOrderMark(jsonText));
    const stamp = (key: string) => (isRecord(value) && typeof value[key] === 'string' ? value[key] : undefined);
    return { json: stamp('save-id'), partner: stamp('md-save-id') ?? stamp('save-id'), markdown };
  } catch {
    return { json: undefined, partner: undefined, markdown };
  }
}
