/**
 * Changes of the two files, made in what another program has just written there. A program that writes many times a second
 * is always done with its next word before the last one is merged. Where it writes in another place, both needn't wait
 * for each other: the save then stands as if it had come first.
 */
import { changedStretch } from '@velmora/core/base/text/changed-stretch';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import type { ObservationView } from '@velmora/storage/store/types';
import type { PairChanges } from './pair-state.ts';

/**
 * @param known the files as they were when the changes were made
 * @returns nothing when both changed the same place, or when a file is gone
 */
export function carriedChanges(
  known: PresentationPair,
  { jsonText, markdownText }: PairChanges,
  { json, markdown }: Pick<ObservationView, 'json' | 'markdown'>,
): { readonly jsonText?: string; readonly markdownText?: string } | undefined {
  if (json.status !== 'present' || markdown.status !== 'present') return undefined;
  const nextJson = jsonText && carried(known.jsonText, String(jsonText), json.text);
  const nextMarkdown = markdownText && carried(known.markdownText, String(markdownText), markdown.text);
  if ((jsonText && nextJson === undefined) || (markdownText && nextMarkdown === undefined)) return undefined;
  return {
    ...(nextJson !== undefined && { jsonText: nextJson }),
    ...(nextMarkdown !== undefined && { markdownText: nextMarkdown }),
  };
}

function carried(known: string, ours: string, theirs: string): string | undefined {
  if (known === theirs) return ours;
  const [our, their] = [changedStretch(known, ours), changedStretch(known, theirs)];
  const isFirst = our.end <= their.start;
  const between = isFirst ? known.slice(our.end, their.start) : known.slice(their.end, our.start);
  if (!WHOLE_LINES.test(between)) return undefined;
  const words = ours.slice(our.start, ours.length - (known.length - our.end));
  const shift = isFirst ? 0 : theirs.length - known.length;
  return theirs.slice(0, our.start + shift) + words + theirs.slice(our.end + shift);
}

/** A line that says something, which both left as it was. */
const WHOLE_LINES = /\n[^\n]*\S[^\n]*\n/;
