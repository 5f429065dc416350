/**
 * What earlier saves said. People who edit together get each other's files late and in any order, and other programs
 * write into older ones. Whoever merges such files needs the presentation as it was before they were changed.
 */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';

/** An older one has long reached everybody. */
const MOST_SAVES = 100;

export class KnownSaves {
  readonly #records = new Map<string, PresentationRecord>();

  /** @param id as the shared document calls the save */
  note(id: string, record: PresentationRecord): void {
    this.#records.delete(id);
    this.#records.set(id, record);
    const [oldest] = this.#records.keys();
    if (this.#records.size > MOST_SAVES) this.#records.delete(oldest!);
  }

  of(id: string | undefined): PresentationRecord | undefined {
    return id === undefined ? undefined : this.#records.get(id);
  }

  latest(isWanted: (id: string) => boolean): PresentationRecord | undefined {
    return [...this.#records].findLast(([id]) => isWanted(id))?.[1];
  }
}

/** In which save a presentation was last is no edit of it. */
export function unstamped({ saveId: _saveId, mdSaveId: _mdSaveId, ...record }: PresentationRecord): PresentationRecord {
  return record;
}
