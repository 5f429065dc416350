/**
 * Why a program gets no export. It asks for thirty of them, and nobody looks at one before it is sent: what would lack
 * something is refused, by the slide on which to mend it.
 */
import { basename } from 'node:path';
import type { MovieExportOptions } from '@velmora/core/automation/movie-options';
import { groupedBy } from '@velmora/core/base/data/lists';
import { listWords } from '@velmora/core/base/locales/list-words';
import { text } from '@velmora/core/interface/text/current-text';
import { agentIssue } from '@velmora/core/issues/agent-issue';
import { authorMessageOf } from '@velmora/core/messages/author-message';
import { errorMessage } from '@velmora/core/messages/caught-errors';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { LeftOut } from '@velmora/core/render/left-out';
import type { HiddenWords } from '../../exports/png-folder.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';

/** A colleague is changing a figure: what he has typed may be half of it, and what stood there is no longer meant. */
export async function refuseAmidFigure(
  runtime: PresentationRuntime,
  range?: MovieExportOptions['slides'],
): Promise<void> {
  const cell = await runtime.session.openCell();
  const { slides } = runtime.session.presentation;
  const index = slides.findIndex(({ id, skipped }) => id === cell?.slideId && !skipped);
  if (!cell || index < 0 || (range && (index + 1 < range.first || range.last <= index))) return;
  const words = `Slide ${index + 1}: somebody is typing in a cell of "${cell.objectId}" in VelMora’s window.`;
  throw new AgentError('busy', `${words} Nothing was exported. Try again when the cell is finished.`);
}

/** The page that draws the slides tells only the name of a picture that it couldn't load. */
export async function unloadedPicture(error: unknown, runtime: PresentationRuntime): Promise<AgentError | undefined> {
  const message = authorMessageOf(error);
  if (message?.code !== 'file.unavailable') return undefined;
  const joined = await runtime.joinNow(new AbortController().signal);
  if (joined.status === 'refused') return undefined;
  const { records } = joined.dependencies;
  const uses = records.filter(({ reference }) => basename(reference.path) === message.values.path);
  const shown = new Set(uses.flatMap(({ occurrences }) => occurrences.map((use) => 'slideId' in use && use.slideId)));
  const slides = (joined.pair.presentation?.slides ?? []).flatMap(({ id }, index) => (shown.has(id) ? index + 1 : []));
  return slides.length > 0 ? new AgentError('refused', onSlides(slides, errorMessage(error))) : undefined;
}

/** Whoever looks at no slide himself would send what lacks a photo or a month's figures. */
export function refuseIncomplete(leftOut: readonly LeftOut[], mayHideText = false): void {
  const isRefused = ({ what }: LeftOut) => what !== 'told' && !(mayHideText && HIDDEN_TEXT.has(what));
  const refused = leftOut.filter(isRefused);
  if (refused.length === 0) return;
  // The theme's own are on many slides.
  const found = Array.from(
    groupedBy(refused, ({ issue }) => issue.message),
    ([message, places]) => {
      const slides = places.map(({ slide }) => slide);
      return onSlides(slides, message);
    },
  );
  const isHidden = refused.every(({ what }) => HIDDEN_TEXT.has(what));
  const advice = isHidden ? EXPORT_HIDDEN : 'Nothing was exported. Mend these, or skip the slides.';
  const issues = refused.map(({ issue }) => agentIssue(issue));
  throw new AgentError('refused', [...found, advice].join(' '), { issues });
}

/** Figures without room, and words under a table. */
const HIDDEN_TEXT: ReadonlySet<LeftOut['what']> = new Set(['values', 'covered']);

const EXPORT_HIDDEN = 'To export them as they are, set "confirmHiddenText" to true.';

export async function refuseHiddenWords(slides: readonly HiddenWords[] | null): Promise<void> {
  const { hiddenAt, unchecked } = text.agent.textOverflow;
  const found = slides ? slides.map(({ slide, objectIds }) => hiddenAt(slide, null, objectIds)) : [unchecked];
  if (found.length === 0) return;
  throw new AgentError('refused', [...found, EXPORT_HIDDEN].join(' '));
}

function onSlides(given: readonly number[], sentence: string): string {
  const slides = [...new Set(given)];
  return `${slides.length > 1 ? 'Slides' : 'Slide'} ${listWords(slides.map(String), 'en')}: ${sentence}`;
}
