/** What windows call the states of a document, and whether an edit was meant for the one that stands. */
import type { DocumentHost } from '../../documents/document-host.ts';
import type { OperationRequest } from '../../../shared/contracts/runtime-edits.ts';

/** Another one for each ordinal. */
export function revisionOf(ordinal: number, sessionId: string): string {
  return `${ordinal} ${sessionId}`;
}

/** Whether something has changed that the edit was made for. */
export function isStale(
  {
    expectSlides,
    expectTheme,
    unchangedSince,
  }: Pick<OperationRequest, 'expectSlides' | 'expectTheme' | 'unchangedSince'>,
  { core, theme }: Pick<DocumentHost, 'core' | 'theme'>,
  sessionId: string,
): boolean {
  if (expectTheme !== undefined && expectTheme !== theme.revision) return true;
  if (expectSlides && !core.slidesAsExpected(expectSlides)) return true;
  if (!unchangedSince) return false;
  const ordinal = ordinalOf(unchangedSince.revision, sessionId);
  return ordinal === undefined || unchangedSince.slides.some((id) => core.slideRevision(id) > ordinal);
}

function ordinalOf(revision: string, sessionId: string): number | undefined {
  const ordinal = Number.parseInt(revision, 10);
  return revision === revisionOf(ordinal, sessionId) ? ordinal : undefined;
}
