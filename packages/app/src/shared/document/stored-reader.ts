/** How somebody reads the shared document: as it stands, or with changes that are planned and not written yet. */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import type { FormatReading } from '@velmora/core/values/format-reading';
import type { SharedDocument } from './crdt.ts';
import type { ElementRecord } from './element-registry.ts';
import type { Entity, EntityMap } from './layout.ts';
import type { OrderReading, Registry } from './navigation.ts';

export interface StoredReader {
  /** The document of a slide that isn't in it yet. */
  readonly doc?: SharedDocument;
  readonly values?: (entity: Entity) => PlainRecord;
  readonly entries?: (registry: Registry) => Iterable<readonly [id: string, entity: Entity]>;
  readonly isMade?: (entity: Entity) => boolean;
  readonly markdown?: (block: ElementRecord) => string | undefined;
  readonly notes?: (slide: EntityMap) => string | undefined;
  /** The slide is a page of a theme. */
  readonly isTheme?: boolean;
  /** The presentation has a newer minor format. */
  readonly reading?: FormatReading;
  /** Own objects of the slide that only a newer format knows. */
  readonly unreadObjects?: (slideId: string) => readonly string[];
}

/** The registries as the reader sees them. */
export function orderReading({ values, entries, isMade: stands }: StoredReader): OrderReading {
  return {
    ...(values && { value: (entity, key) => values(entity)[key] }),
    ...(entries && { entries }),
    ...(stands && { isMade: stands }),
  };
}
