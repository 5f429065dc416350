/** What windows call the states of a document, and whether an edit was meant for the one that stands. */
import { batchMembers, type OperationRecord } from '@velmora/core/edits/operations';
import type { DocumentHost } from '../../documents/document-host.ts';
import type { OperationRequest } from '../../../shared/contracts/runtime-edits.ts';
import { elementRegistry, isLive } from '../../../shared/document/element-registry.ts';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import type { SlideChanges } from './slide-changes.ts';

/** Another one for each ordinal. */
export function revisionOf(ordinal: number, sessionId: string): string {
  return `${ordinal} ${sessionId}`;
}

/** Whether something has changed that the edit was made for. */
export function isStale(
  {
    operation,
    expectSlides,
    expectTheme,
    unchangedSince,
  }: Pick<OperationRequest, 'operation' | 'expectSlides' | 'expectTheme' | 'unchangedSince'>,
  { core, theme }: Pick<DocumentHost, 'core' | 'theme'>,
  changes: SlideChanges,
  sessionId: string,
): boolean {
  if (expectTheme !== undefined && expectTheme !== theme.revision) return true;
  if (expectSlides && !core.slidesAsExpected(expectSlides)) return true;
  if (!unchangedSince) return false;
  const ordinal = ordinalOf(unchangedSince.revision, sessionId);
  return ordinal === undefined || changes.concern(operation, unchangedSince.slides, ordinal);
}

function ordinalOf(revision: string, sessionId: string): number | undefined {
  const ordinal = Number.parseInt(revision, 10);
  return revision === revisionOf(ordinal, sessionId) ? ordinal : undefined;
}

/** What operations are about. */
interface Named {
  readonly slideId?: string;
  readonly slideIds?: readonly string[];
  readonly objectId?: string;
  readonly objectIds?: readonly string[];
  readonly transforms?: readonly { readonly objectId: string }[];
}

/** Whether somebody has deleted a slide or an object that the operation is about. */
export function isAboutGone({ doc, slides }: SharedDocumentHandles, operation: OperationRecord): boolean {
  const isGone = (slideId: string, objectIds: readonly string[]): boolean => {
    if (!isLive(slides.get(slideId))) return true;
    const registry = elementRegistry(doc, slideId);
    return objectIds.map((id) => registry.own(id)).some((own) => own !== undefined && !isLive(own));
  };
  return batchMembers(operation).some((member) => {
    if (member.type === 'insertSlide') return false; // its slide is new
    const { slideId, slideIds = [], objectId, objectIds = [], transforms = [] } = member as Named;
    const objects = [...objectIds, ...transforms.map((each) => each.objectId)];
    if (objectId !== undefined) objects.push(objectId);
    return slideIds.some((id) => isGone(id, [])) || (slideId !== undefined && isGone(slideId, objects));
  });
}
