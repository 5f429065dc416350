/** Objects that take no edit on a slide, because words of an earlier layout are kept under their id. */
import { Memo } from '@velmora/core/base/caches/carried';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

type Slide = Pick<ResolvedSlide, 'objects' | 'provenance'>;

const known = new Memo<Slide['provenance'], ReadonlySet<string>>();

/** With everything in their groups. */
export function objectsBesideKeptWords({ objects, provenance }: Slide): ReadonlySet<string> {
  return known.get<[Slide['objects']]>(
    provenance,
    () => {
      const names = new Set(
        Object.entries(provenance.objects).flatMap(([id, { kept }]) => (kept && kept.words !== id ? [kept.words] : [])),
      );
      if (names.size === 0) return new Set<string>();
      const held = new ObjectHierarchy(objects).expand(names);
      return new Set(
        held.flatMap(({ id }) => (ownEntry(provenance.objects, id)?.level === 'slide' ? [] : [id])), //
      );
    },
    objects,
  );
}
