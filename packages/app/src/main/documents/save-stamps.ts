/**
 * Saves that others recognise. While people edit together, each save has an id, which stands in both files, and the
 * shared document lists the saves with what they held of it. See `save-chain.ts`.
 */
import { sha256 } from '@velmora/storage/files/digests';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import {
  awaitsChanges,
  decodeStateVector,
  encodeStateVector,
  type SharedDocument,
} from '../../shared/document/crdt.ts';
import { ORIGINS } from '../../shared/document/origins.ts';
import { chainKeyOf, DeleteSetLog, nextSaveNumber, type SaveEntry, savesIn } from '../collaboration/save-chain.ts';
import type { HostContext } from './host-context.ts';

export interface SaveStamp {
  readonly id: string;
  /** None while the document itself lacks something. */
  readonly holds: Pick<SaveEntry, 'covers' | 'deletes' | 'after'> | undefined;
}

export class SaveStamps {
  readonly #host: Pick<HostContext, 'handles' | 'room'>;
  /** Another program has changed the files, which still have the id of an earlier save. */
  #isNeeded = false;
  #log: { readonly doc: SharedDocument; readonly deletions: DeleteSetLog } | undefined;

  constructor(host: Pick<HostContext, 'handles' | 'room'>) {
    this.#host = host;
  }

  get isNeeded(): boolean {
    return this.#isNeeded;
  }

  need(): void {
    this.#isNeeded = true;
  }

  /**
   * Gives the document the id of the save that holds it as it is now.
   *
   * @param keepsMarkdown `slides.md` stays as an earlier save wrote it, with that one's id
   */
  begin(keepsMarkdown: boolean): SaveStamp {
    const { doc, meta } = this.#host.handles;
    const id = this.#host.room.newStamp();
    const ofMarkdown = meta.get('md-save-id') ?? meta.get('save-id');
    doc.transact(() => {
      meta.set('save-id', id);
      if (keepsMarkdown && !this.#isNeeded && ofMarkdown !== undefined) meta.set('md-save-id', ofMarkdown);
      else meta.delete('md-save-id');
    }, ORIGINS.pairWriter);
    if (awaitsChanges(doc)) return { id, holds: undefined };
    const covers = Object.fromEntries(Array.from(decodeStateVector(encodeStateVector(doc))));
    return { id, holds: { covers, ...this.#deletions.take() } };
  }

  /** Lists the save before its files are written: others may see them at once. Until then it holds nothing. */
  announce({ id }: SaveStamp, { jsonText, markdownText }: PresentationPair): SaveEntry {
    const { handles } = this.#host;
    const files = { json: sha256(jsonText), markdown: sha256(markdownText) };
    const entry = { n: nextSaveNumber(handles), ...files, covers: {} };
    this.#write(id, entry);
    return entry;
  }

  landed({ id, holds }: SaveStamp, entry: SaveEntry): void {
    this.#isNeeded = false;
    if (!holds) return;
    this.#write(id, { ...entry, ...holds });
    this.#deletions.given(entry.n);
  }

  /** The files weren't written. */
  failed({ id }: SaveStamp): void {
    const { doc, saves } = this.#host.handles;
    doc.transact(() => saves.delete(id), ORIGINS.pairWriter);
  }

  /** The document has taken in files that somebody else wrote, and nobody does so again. */
  takenIn(id: string, { json, markdown }: Pick<SaveEntry, 'json' | 'markdown'>): void {
    this.#write(id, { n: nextSaveNumber(this.#host.handles), json, markdown });
  }

  #write(id: string, entry: SaveEntry): void {
    const { doc, saves } = this.#host.handles;
    doc.transact(() => saves.set(id, entry), ORIGINS.pairWriter);
  }

  get #deletions(): DeleteSetLog {
    const { handles, room } = this.#host;
    if (this.#log?.doc !== handles.doc) {
      const own = savesIn(handles).filter(([id, { covers }]) => covers && chainKeyOf(id) === room.key);
      const after = Math.max(-1, ...own.map(([, { n }]) => n));
      this.#log = { doc: handles.doc, deletions: new DeleteSetLog(handles.doc, after) };
    }
    return this.#log!.deletions;
  }
}
