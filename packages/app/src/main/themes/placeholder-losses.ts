/**
 * Placeholders that a layout is about to lose. Slides keep what they filled them with, but it stands there without its
 * place from then on, so the author hears of it first.
 */
import { slideFills } from '@velmora/core/edits/landing/fills';
import { text } from '@velmora/core/interface/text/current-text';
import type { FilledPlaceholder } from '@velmora/core/interface/text/en/welcome';
import type { Question } from '@velmora/shell/desktop-shell';
import type { PlaceholderLoss } from '../../shared/contracts/themes.ts';
import type { DocumentHost } from '../documents/document-host.ts';

/** Nothing while no slide fills any of them. */
export function lossQuestion(
  host: DocumentHost,
  { layout, loss, placeholders }: PlaceholderLoss,
): Question | undefined {
  const fills = fillsOf(host, layout);
  const filled = placeholders.flatMap(({ id, name }): FilledPlaceholder[] => {
    const kept = fills.filter((fill) => fill.id === id).map(({ fill }) => fill as FilledPlaceholder['kept'][number]);
    return kept.length > 0 ? [{ name, slides: kept.length, kept: [...new Set(kept)] }] : [];
  });
  const [first] = filled;
  if (!first) return undefined;
  const { deletePlaceholders, stopPlaceholder } = text.app;
  const kind = fills.find(({ id }) => id === placeholders[0]!.id)?.type ?? '';
  const [message, detail, { confirm }] =
    loss === 'delete'
      ? [
          deletePlaceholders.message(placeholders.map(({ name }) => name)),
          deletePlaceholders.detail(filled),
          deletePlaceholders,
        ]
      : [stopPlaceholder.message(first.name), stopPlaceholder.detail(kind, first), stopPlaceholder];
  const buttons = [confirm, text.dialog.cancel];
  return loss === 'delete'
    ? { type: 'warning', message, detail, buttons, defaultId: 1, cancelId: 1, losesId: 0 }
    : { type: 'question', message, detail, buttons, defaultId: 0, cancelId: 1 };
}

function fillsOf({ core, theme: { resolved } }: DocumentHost, key: string) {
  const layout = resolved.layouts.get(key);
  return core.document.slides.flatMap((slide) => (slide.layout === key ? slideFills(slide, layout, resolved) : []));
}
