/**
 * Problems that a slide may have when it is read from its files, but that no edit may bring in: too many copies, too many
 * cells, words that move in a way in which they can't.
 */
import type { Issue } from '@velmora/core/issues/issue';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { MAX_DERIVED_OBJECTS } from '@velmora/core/objects/geometry/derived-limit';
import { worsenedIssue } from '@velmora/core/edits/worsened-issues';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { pathDeliveryIssues } from '@velmora/core/render/readiness';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import { MAX_TABLE_CELLS } from '@velmora/core/words/markdown/limits';
import { readSharedSettings } from '../../../shared/document/read-presentation.ts';
import type { SlideEditContext } from '../slide-edit-context.ts';

const REFUSED: ReadonlySet<string> = new Set([
  'text-motion',
  'object-count-limit',
  'ignored-override-value',
  'generation-with-source',
  'built-from-without-source',
  'table-cell-limit',
]);

/** @param before absent for a new slide, which may have what its layout alone brings */
export function refuseNewIssues(before: SlideEditContext | undefined, after: SlideEditContext): void {
  const found = refusedIssues(after.resolution);
  if (found.length === 0) return;
  const known = refusedIssues(before ? before.resolution : bareSlide(after));
  const issue = worsenedIssue(found, known);
  if (issue) throw new PresentationOperationRefusedError(messageOf(issue));
}

type Resolution = SlideEditContext['resolution'];

function refusedIssues({ slide, issues }: Resolution): readonly Issue[] {
  return [...pathDeliveryIssues(slide), ...issues.filter(({ code }) => REFUSED.has(code))];
}

function bareSlide({ run, context, record }: SlideEditContext): Resolution {
  const { id, layout, skipped } = record;
  return resolveSlide(readSharedSettings(run.handles), { id, layout, skipped, objects: {}, text: {} }, context.theme);
}

function messageOf({ code, authorMessage }: Issue): AuthorMessage {
  if (code === 'object-count-limit')
    return { code: 'scene.object-count-limit', values: { limit: MAX_DERIVED_OBJECTS } };
  if (code === 'table-cell-limit') return { code: 'table.too-many-cells', values: { maximum: MAX_TABLE_CELLS } };
  return authorMessage!;
}
