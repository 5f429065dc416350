/** What the agent changed, as its author reads it: a card for each change, with the slides and objects that it touched. */
import { randomUUID } from 'node:crypto';
import { type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { AgentBlock, AgentChange, AgentChangeLine } from '../../shared/contracts/agent-chat.ts';
import { SlideNames } from './slide-names.ts';

type Slides = Pick<ResolvedPresentation, 'slides'>;

export interface EditedFiles {
  readonly intent: string | undefined;
  /** Those that the edits touched. */
  readonly slideIds: readonly string[];
}

/** The card of one call that edited the files. */
export function chatEditRecord({ intent, slideIds }: EditedFiles, before: Slides, now: Slides): AgentChange {
  const names = new SlideNames(now);
  const slides = labelled(slideIds, names);
  const known = new Map(before.slides.map((slide) => [slide.id, slide]));
  const play = slides.map(({ slideId }) => changedStep(slideId, known, now)).find((step) => step !== undefined);
  return {
    id: `edit-${randomUUID()}`,
    slides,
    created: slides.flatMap(({ slideId }) => (known.has(slideId) ? [] : [slideId])),
    lines: [{ said: intent?.trim() || text.agent.steps.changed, objects: [] }],
    ...(play && { play }),
  };
}

function changedStep(
  slideId: string,
  known: ReadonlyMap<string, ResolvedSlide>,
  { slides }: Slides,
): AgentChange['play'] {
  const before = new Map(known.get(slideId)?.steps.map((step) => [step.id, step]));
  const steps = slides.find(({ id }) => id === slideId)?.steps ?? [];
  const changed = steps.find((step) => !sameData(step, before.get(step.id)));
  return changed && { slideId, stepId: changed.id };
}

export interface LandedChange {
  readonly said: string;
  readonly slideIds: readonly string[];
  /** Those that the method named. */
  readonly objectIds: readonly string[];
}

/**
 * The turn's blocks with what a method did. It joins the newest card when that is about the same slides.
 *
 * @param before names what is gone by now
 */
export function withLandedChange(
  blocks: readonly AgentBlock[],
  { said, slideIds, objectIds }: LandedChange,
  before: Slides,
  now: Slides,
): readonly AgentBlock[] {
  const slides = labelled(slideIds, new SlideNames(now));
  const [only, ...others] = slideIds;
  // What stood on a slide that is gone needs no telling.
  const objects =
    only !== undefined && others.length === 0 && slides.length > 0 ? touchedObjects(only, objectIds, before, now) : [];
  const line: AgentChangeLine = { said, objects };
  const index = blocks.findLastIndex((block) => block.kind === 'change');
  const newest = blocks[index];
  const covers = ({ slides: covered }: AgentChange) =>
    slides.length > 0 && slides.every(({ slideId }) => covered.some((slide) => slide.slideId === slideId));
  if (newest?.kind !== 'change' || !covers(newest.change)) {
    const change: AgentChange = { id: `landed-${randomUUID()}`, slides, created: [], lines: [line] };
    return [...blocks, { kind: 'change', change }];
  }
  const change = { ...newest.change, lines: [...newest.change.lines, line] };
  return blocks.with(index, { kind: 'change', change });
}

/** The named objects, and those that came or went. */
function touchedObjects(slideId: string, named: readonly string[], before: Slides, now: Slides) {
  const [old, names] = [new SlideNames(before), new SlideNames(now)];
  const idsOf = ({ slides }: Slides) => new Set(slides.find(({ id }) => id === slideId)?.objects.map(({ id }) => id));
  const [was, is] = [idsOf(before), idsOf(now)];
  const changed = [...is, ...was].filter((id) => !is.has(id) || !was.has(id));
  return [...new Set([...named, ...changed])].flatMap((id) => {
    const label = names.object(slideId, id) ?? old.object(slideId, id);
    if (label === undefined) return [];
    return [{ slideId, objectId: id, label, ...(!is.has(id) && { gone: true as const }) }];
  });
}

function labelled(slideIds: readonly string[], names: SlideNames): AgentChange['slides'] {
  return slideIds.flatMap((slideId) => {
    const label = names.label(slideId);
    return label === undefined ? [] : [{ slideId, label }];
  });
}

/** The slides that a method names, or else those that it changed. */
export function concernedSlides({ slideIds, slideId }: PlainRecord, before: Slides, now: Slides): readonly string[] {
  const named = idsIn(slideIds ?? slideId);
  const known = new Set(before.slides);
  return named.length > 0 ? named : now.slides.filter((slide) => !known.has(slide)).map(({ id }) => id);
}

export function idsIn(value: unknown): readonly string[] {
  const ids: readonly unknown[] = Array.isArray(value) ? value : [value];
  return ids.filter((id) => typeof id === 'string');
}

/** What looks otherwise than before on slides that were there. */
export function changedObjects(before: Slides, now: Slides): readonly { slideId: string; objectId: string }[] {
  const known = new Map(before.slides.map((slide) => [slide.id, slide]));
  return now.slides.flatMap((slide) => {
    const was = known.get(slide.id);
    if (!was || was === slide) return [];
    const same = new Map(was.objects.map((object) => [object.id, object]));
    const changed = slide.objects.filter((object) => !sameData(object, same.get(object.id)));
    return changed.map(({ id }) => ({ slideId: slide.id, objectId: id }));
  });
}
