/** An open presentation as programs look at it: with what stands in its files now, and in the sizes of its words. */
import { setTimeout as pause } from 'node:timers/promises';
import { agentIssue } from '@velmora/core/issues/agent-issue';
import type { Issue } from '@velmora/core/issues/issue';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { CompositeRender } from '@velmora/core/render/join';
import { renderFiles } from '@velmora/storage/resources/render-files';
import type { DocumentHost } from '../../documents/document-host.ts';
import { editorFileAddressing } from '../../output/file-addresses.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import { measuredJoin } from '../../runtime/text-sizes/measure-join.ts';
import type { MeasuringPage } from '../../runtime/text-sizes/measuring-page.ts';

/** How long a program may take that is still writing the files, in milliseconds. */
const PATIENCE = 2000;
const LOOK_AGAIN = 50;

/** Files that can't be taken in as they stand. */
export interface UnreadFiles {
  readonly message: string;
  readonly issues?: readonly Issue[];
}

/**
 * Takes in what other programs wrote: the one that asks may have done so itself just now. Where that can't be read it is
 * refused, since the presentation still says what stood there before.
 */
export async function takeInFiles(host: DocumentHost): Promise<void> {
  const unread = await unreadFiles(host);
  if (!unread) return;
  const { message, issues = [] } = unread;
  const slides = new Set(issues.flatMap(({ slideId }) => slideId ?? []));
  const place = slides.size > 0 ? ` See ${[...slides].map((id) => `slide "${id}"`).join(', ')}.` : '';
  throw new AgentError('unavailable', message + place, issues.length > 0 ? { issues: issues.map(agentIssue) } : {});
}

/** The same for whoever tells of both: the files, and what stood there before. */
export async function unreadFiles(host: DocumentHost): Promise<UnreadFiles | undefined> {
  const start = performance.now();
  await host.refreshExternalFromDisk();
  while ((host.awaitsRest || host.isHeldUp) && performance.now() - start < PATIENCE) {
    await pause(LOOK_AGAIN); // words without a last line break may be half a file
    await host.refreshExternalFromDisk();
  }
  return host.persistence.stall ?? (host.isHeldUp ? HELD_UP : undefined);
}

const HELD_UP: UnreadFiles = {
  message: 'Another program is using the presentation’s files, so they can’t be read. Try again when it is done.',
};

export function unknownSlide(slideId: string): AgentError {
  return new AgentError('unknown-target', `The presentation has no slide "${slideId}".`);
}

export async function drawnNow(
  runtime: PresentationRuntime,
  page: Pick<MeasuringPage, 'measure'>,
  signal: AbortSignal,
): Promise<CompositeRender> {
  const join = await runtime.joinNow(signal);
  if (join.status === 'refused') return join;
  const addressing = editorFileAddressing(runtime.fileKey);
  return measuredJoin(join, { page, sizes: runtime.textSizes, addressing, files: renderFiles, signal });
}
