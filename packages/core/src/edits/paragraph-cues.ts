/**
 * Texts that a step shows paragraph by paragraph, while their words are edited. A paragraph that is new between others
 * comes with them, or has a click of its own; the cue of one that is gone goes, too.
 */
import type { PresentationStep } from '../animation/records.ts';
import { appendTo } from '../base/data/lists.ts';
import { mintId } from '../base/text/stable-ids.ts';
import {
  motionParagraphsForTree,
  motionTextParagraphs,
  type NumberedParagraph,
} from '../words/rich-text/numbered-paragraphs.ts';
import { readRichText, withParagraphIds } from '../words/rich-text/paragraph-id-spelling.ts';

/** A cue that brings a paragraph in. */
export interface CuedParagraph {
  readonly stepId: string;
  readonly cueId: string;
  readonly time: number;
}

/** New paragraphs that want cues: beside those of their neighbours, or after everything else. */
export type ParagraphClick =
  | {
      readonly kind: 'beside';
      readonly above?: CuedParagraph;
      readonly below?: CuedParagraph;
      readonly paragraphs: readonly string[];
    }
  | { readonly kind: 'last'; readonly paragraphs: readonly string[] };

export interface ParagraphCueChanges {
  /** The new words with ids for new paragraphs; absent when they stay as they are. */
  readonly words?: string;
  /** Cues whose paragraph is gone, by the id of their step. */
  readonly gone: ReadonlyMap<string, readonly string[]>;
  readonly clicks: readonly ParagraphClick[];
}

export interface EditedWords {
  readonly before: string;
  readonly after: string;
  /** The text comes in by paragraph, whether it has cues by now or not. */
  readonly delivered?: boolean;
}

/** Null when nothing of the text is cued. */
export function paragraphCueChanges(
  steps: readonly Pick<PresentationStep, 'id' | 'cues'>[],
  objectId: string,
  { before, after, delivered = false }: EditedWords,
): ParagraphCueChanges | null {
  const cues = steps.flatMap(({ id: stepId, cues: all = [] }) =>
    all.flatMap(({ id: cueId, time, cue }) =>
      cue.type === 'paragraph' && cue.object === objectId ? [{ stepId, cueId, time, paragraph: cue.paragraph }] : [],
    ),
  );
  if (cues.length === 0 && !delivered) return null;

  const old = motionTextParagraphs(before);
  const { words, paragraphs, added } = identifiedParagraphs(after, old);
  const present = new Set(paragraphs.flatMap(({ id }) => id ?? []));
  const gone = new Map<string, string[]>();
  const cued = new Map<string, CuedParagraph>();
  for (const { paragraph, ...cue } of cues) {
    if (!present.has(paragraph)) appendTo(gone, cue.stepId, cue.cueId);
    else if (!cued.has(paragraph)) cued.set(paragraph, cue);
  }

  // The first paragraph of such a text is there from the start. What is put above it takes that place.
  const first = old[0]?.id;
  const opensUncued = delivered && (first === undefined || !cued.has(first));
  const isNew = ({ id }: NumberedParagraph) =>
    id !== undefined && !cued.has(id) && (added.has(id) || (opensUncued && id === first));
  const runs = runsOf(paragraphs, (paragraph, place) => isNew(paragraph) && !(opensUncued && place === 0));
  const clicks =
    delivered && cued.size === 0
      ? clicksAtTheEnd(runs)
      : runs.flatMap((run) => besideNeighbours(run, paragraphs, cued, opensUncued) ?? []);
  return { ...(words !== undefined && { words }), gone, clicks };
}

interface IdentifiedParagraphs {
  readonly words?: string;
  readonly paragraphs: readonly NumberedParagraph[];
  /** The ids of paragraphs that the old words lack. */
  readonly added: ReadonlySet<string>;
}

function identifiedParagraphs(after: string, old: readonly NumberedParagraph[]): IdentifiedParagraphs {
  const text = readRichText(after);
  const paragraphs = motionParagraphsForTree(text.tree);
  const known = new Set(old.flatMap(({ id }) => id ?? []));
  const used = new Set([...known, ...paragraphs.flatMap(({ id }) => id ?? [])]);
  const unnamed = old.filter(({ id }) => id === undefined).map((paragraph) => paragraph.text);
  const added = new Set<string>();
  const minted = new Map<unknown, string>();
  const identified = paragraphs.map((paragraph): NumberedParagraph => {
    const { id, idNode } = paragraph;
    if (id === undefined ? !idNode : known.has(id)) return paragraph;
    const same = unnamed.indexOf(paragraph.text);
    if (same >= 0) {
      unnamed.splice(same, 1); // it was there before, without an id
      return paragraph;
    }
    if (id !== undefined) {
      added.add(id);
      return paragraph;
    }
    const newId = mintId('paragraph', used);
    used.add(newId);
    added.add(newId);
    minted.set(idNode, newId);
    return { ...paragraph, id: newId };
  });
  if (minted.size === 0) return { paragraphs, added };
  const words = withParagraphIds(
    text,
    text.blocks.map(({ id, node }) => minted.get(node) ?? id),
  );
  return { words, paragraphs: identified, added };
}

/** Paragraphs that follow one another, by their places. */
interface Run {
  readonly start: number;
  readonly ids: string[];
}

function runsOf(
  paragraphs: readonly NumberedParagraph[],
  belongs: (paragraph: NumberedParagraph, place: number) => boolean,
): readonly Run[] {
  const runs: Run[] = [];
  paragraphs.forEach((paragraph, place) => {
    if (!belongs(paragraph, place)) return;
    const last = runs.at(-1);
    if (last && last.start + last.ids.length === place) last.ids.push(paragraph.id!);
    else runs.push({ start: place, ids: [paragraph.id!] });
  });
  return runs;
}

function clicksAtTheEnd(runs: readonly Run[]): readonly ParagraphClick[] {
  const paragraphs = runs.flatMap(({ ids }) => ids);
  return paragraphs.length > 0 ? [{ kind: 'last', paragraphs }] : [];
}

function besideNeighbours(
  { start, ids }: Run,
  paragraphs: readonly NumberedParagraph[],
  cued: ReadonlyMap<string, CuedParagraph>,
  opensUncued: boolean,
): ParagraphClick | undefined {
  const cueOf = (place: number) => cued.get(paragraphs[place]?.id ?? '');
  const above = start > 0 ? cueOf(start - 1) : undefined;
  const below = above || start === 0 || opensUncued ? cueOf(start + ids.length) : undefined;
  if (!above && !below) return undefined;
  return { kind: 'beside', ...(above && { above }), ...(below && { below }), paragraphs: ids };
}
