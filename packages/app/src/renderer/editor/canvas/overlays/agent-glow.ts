/** Ember around what the agent has just changed, for as long as it works. It covers the blue line of a selected object. */
import type { Mark } from './marks.ts';
import { placeOf, type SelectionView } from './selection.ts';

export function agentGlowMarks(
  view: Pick<SelectionView, 'objects' | 'seenBox'>,
  objectIds: readonly string[],
): readonly Mark[] {
  return objectIds.flatMap((id): readonly Mark[] => {
    const object = view.objects.get(id);
    const place = object && view.objects.isVisible(id) && placeOf(view, object);
    if (!place) return [];
    return [{ key: id, className: 'materialized-agent-glow', data: { vqAgentGlowObject: id }, ...place }];
  });
}
