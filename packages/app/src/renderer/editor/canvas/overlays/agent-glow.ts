/** Ember around what the agent has just changed, for as long as it works. It covers the blue line of a selected object. */
import type { CanvasContext } from '../canvas-context.ts';
import { isSeen, seenPlace } from '../seen-places.ts';
import type { Mark } from './marks.ts';

export function agentGlowMarks(context: CanvasContext, objectIds: readonly string[]): readonly Mark[] {
  return objectIds.flatMap((id): readonly Mark[] => {
    const seen = isSeen(context, id) ? seenPlace(context, id) : undefined;
    if (!seen) return [];
    const { isIcon, isProjected, ...place } = seen;
    const data = { vqAgentGlowObject: id, ...(isProjected && { vqProjected: '' }) };
    return [{ key: id, className: `materialized-agent-glow${isIcon ? ' is-round' : ''}`, data, ...place }];
  });
}
