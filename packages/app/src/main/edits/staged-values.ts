/** What entities will hold: what the document says of them, with everything over it that is planned. */
import { namedRecord, NO_NAMES, ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import type { Entity } from '../../shared/document/layout.ts';
import { readKnownProperties, writeProperties } from '../../shared/document/properties.ts';

/** One property of an entity and its new value; absent, the property is removed. */
export type StagedWrite = readonly [entity: Entity, key: string, value: unknown];

export class StagedValues {
  /** Entities that are planned themselves. Whoever makes them writes their values. */
  readonly #created: Pick<ReadonlyMap<Entity, unknown>, 'has'>;
  readonly #writes = new Map<Entity, Map<string, unknown>>();
  readonly #stored = new Map<Entity, PlainRecord>();
  readonly #values = new Map<Entity, PlainRecord>();

  constructor(created: Pick<ReadonlyMap<Entity, unknown>, 'has'>) {
    this.#created = created;
  }

  of(entity: Entity): PlainRecord {
    let values = this.#values.get(entity);
    if (values) return values;
    const staged = this.#writes.get(entity);
    const stored = this.#storedOf(entity);
    values = staged
      ? namedRecord(
          Object.entries({ ...stored, ...Object.fromEntries(staged) }).filter(([, value]) => value !== undefined),
        )
      : stored;
    this.#values.set(entity, values);
    return values;
  }

  /** What the document holds, whatever is planned. */
  #storedOf(entity: Entity): PlainRecord {
    let stored = this.#stored.get(entity);
    if (!stored) {
      const isNew = this.#created.has(entity) || entity.doc === null;
      this.#stored.set(entity, (stored = isNew ? NO_NAMES : readKnownProperties(entity)));
    }
    return stored;
  }

  stage([entity, key, value]: StagedWrite): void {
    const staged = this.#writes.get(entity);
    if (staged) staged.set(key, value);
    else this.#writes.set(entity, new Map([[key, value]]));
    this.#values.delete(entity);
  }

  /** Whether what stands will hold what it holds. */
  get changeNothing(): boolean {
    const isSame = (values: ReadonlyMap<string, unknown>, entity: Entity): boolean => {
      const stored = this.#storedOf(entity);
      return Array.from(values).every(([key, value]) => sameData(value, ownEntry(stored, key)));
    };
    return Array.from(this.#writes).every(([entity, values]) => this.#created.has(entity) || isSame(values, entity));
  }

  /** Writes what is planned for entities that stand. */
  commit(): void {
    for (const [entity, writes] of this.#writes) {
      if (!this.#created.has(entity) && entity.doc !== null) writeProperties(entity, writes);
    }
  }
}
