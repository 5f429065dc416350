import { kebabCaseKey } from '@velmora/core/base/text/keys';
import { CONTENT_KEYS } from '@velmora/core/edits/landing/landed-slides';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

/** Whether the slide differs from its layout in something else than its content. */
export function differsFromLayout({ provenance }: ResolvedSlide): boolean {
  const { schemeOverridden, reordered, removed, objects } = provenance;
  if (schemeOverridden || reordered || removed.length > 0) return true;
  return Object.values(objects).some(
    ({ level, overridden, kept }) =>
      level !== 'slide' && !kept && overridden.some((property) => !CONTENT_KEYS.has(kebabCaseKey(property))),
  );
}
