/** What the agent changed, as its author reads it: a card for each change, with the slides and objects that it touched. */
import { randomUUID } from 'node:crypto';
import { sameData } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { labelInSentence } from '@velmora/core/interface/text/phrases';
import { capitalize } from '@velmora/core/messages/english/words';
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
  /** The name of its step in the history. */
  readonly name: string | undefined;
  readonly params: Readonly<Record<string, unknown>>;
}

/**
 * The turn's blocks with what a command did. It joins the newest card that is about the same slides.
 *
 * @param before names what is gone by now
 */
export function withLandedChange(
  blocks: readonly AgentBlock[],
  { name, params }: LandedChange,
  before: Slides,
  now: Slides,
): readonly AgentBlock[] {
  const names = new SlideNames(now);
  const slides = labelled(idsIn(params.slideIds ?? params.slideId), names);
  const said = capitalize(labelInSentence(name ?? text.agent.steps.changed));
  const line: AgentChangeLine = { said, objects: touchedObjects(params, before, now) };
  const concerned = slides.map(({ slideId }) => slideId);
  const index = blocks.findLastIndex((block) => block.kind === 'change');
  const newest = blocks[index];
  const isCovered =
    newest?.kind === 'change' &&
    concerned.length > 0 &&
    concerned.every((id) => newest.change.slides.some(({ slideId }) => slideId === id));
  if (!isCovered) {
    const change: AgentChange = { id: `landed-${randomUUID()}`, slides, created: [], lines: [line] };
    return [...blocks, { kind: 'change', change }];
  }
  const change = { ...newest.change, lines: [...newest.change.lines, line] };
  return blocks.with(index, { kind: 'change', change });
}

/** The named objects, and those that came or went. */
function touchedObjects({ slideId, objectId, objectIds }: LandedChange['params'], before: Slides, now: Slides) {
  if (typeof slideId !== 'string') return [];
  const [old, names] = [new SlideNames(before), new SlideNames(now)];
  const idsOf = ({ slides }: Slides) => new Set(slides.find(({ id }) => id === slideId)?.objects.map(({ id }) => id));
  const [was, is] = [idsOf(before), idsOf(now)];
  const named = [...idsIn(objectIds), ...idsIn(objectId)];
  const changed = [...is, ...was].filter((id) => !is.has(id) || !was.has(id));
  const touched = new Set([...named, ...changed]);
  return [...touched].flatMap((id) => {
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

function idsIn(value: unknown): readonly string[] {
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
