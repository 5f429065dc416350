/**
 * Texts that come in paragraph by paragraph, after somebody has changed their words: a new paragraph gets a cue of its
 * own, and the cue of one that is gone goes with it, until the paragraph comes back.
 */
import { isEmptyStep } from '@velmora/core/animation/checks/fit-to-objects';
import { stepEntranceCurves } from '@velmora/core/animation/effects/entrances';
import type { PresentationStep, StepCue } from '@velmora/core/animation/records';
import { presentationStepJoinsClick } from '@velmora/core/animation/steps/clicks';
import { deliveryOnPath } from '@velmora/core/animation/steps/step-reach';
import { presentationAnimationKeyframeOrder } from '@velmora/core/animation/targets';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { idStem, mintId } from '@velmora/core/base/text/stable-ids';
import { type CuedParagraph, type ParagraphClick, paragraphCueChanges } from '@velmora/core/edits/paragraph-cues';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { motionTextParagraphs } from '@velmora/core/words/rich-text/numbered-paragraphs';
import { prepareWords } from '../../../shared/document/block-words.ts';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { animationWrites, writtenAnimation } from '../animation-writes.ts';
import { addSteps, usedStepIds } from '../new-entries.ts';
import type { OperationContext, OperationRun } from '../operation-run.ts';
import { slideAsPlanned, type SlideEditContext } from '../slide-edit-context.ts';
import { OperationStaging } from '../staging.ts';
import { removeSteps } from '../step-removal.ts';
import { type LostCue, lostCues, rememberCues } from './lost-cues.ts';

/**
 * Plans what follows from new words that are already planned.
 *
 * @param before the words of the object until now
 * @returns the ids of new steps
 */
export function followWords(earlier: SlideEditContext, objectId: string, before: string): readonly string[] {
  const { run, slideId, staged } = earlier;
  const delivered = isDelivered(earlier, objectId);
  const lost = lostCues(run.handles, slideId, objectId);
  if (!delivered && lost.size === 0 && !isCued(writtenAnimation(earlier).steps, objectId)) return [];
  const block = earlier.textEntry(objectId);
  if (!block) return [];
  const after = staged.markdown(block);
  const returned = lost.size > 0 ? returnCues(earlier, lost, { before, after }) : [];
  const { steps } = writtenAnimation(slideAsPlanned(run, slideId));
  const changes = paragraphCueChanges(steps, objectId, { before, after, delivered });
  if (!changes) return returned;
  rememberCues(lost, steps, changes.gone);
  if (changes.words !== undefined) staged.stageWords(block, prepareWords(changes.words, 'rich-text'));

  const view = slideAsPlanned(run, slideId);
  const plan = new CuePlan(view, objectId, delivered);
  for (const click of changes.clicks) plan.add(click);
  const emptied = changeCues(view, changes.gone, plan.joining);
  const created = plan.steps.flatMap(({ steps: made, after: place }) =>
    addSteps(slideAsPlanned(run, slideId), made, place),
  );
  if (emptied.length > 0) removeSteps(slideAsPlanned(run, slideId), emptied);
  return [...returned, ...created];
}

/** Gives paragraphs that come back the cues they had. Answers the ids of steps that come back with them. */
function returnCues(
  view: SlideEditContext,
  lost: Map<string, LostCue>,
  { before, after }: { readonly before: string; readonly after: string },
): readonly string[] {
  // What stood there until now has the cues that its author left it.
  for (const { id } of motionTextParagraphs(before)) if (id !== undefined) lost.delete(id);
  const created: string[] = [];
  for (const { id: paragraph } of motionTextParagraphs(after)) {
    const found = paragraph === undefined ? undefined : lost.get(paragraph);
    if (!found) continue;
    lost.delete(paragraph!);
    const now = slideAsPlanned(view.run, view.slideId);
    const { steps } = writtenAnimation(now);
    const { cue, step, after: place } = found;
    if (steps.some(({ id }) => id === step.id)) changeCues(now, new Map(), new Map([[step.id, [cue]]]));
    else {
      const isThere = place === null || steps.some(({ id }) => id === place);
      const id = mintId(idStem(step.id), usedStepIds(now)); // one that is gone can still be brought back by undo
      created.push(...addSteps(now, [{ ...step, id, cues: [cue] }], isThere ? place : undefined));
    }
  }
  return created;
}

function isCued(steps: readonly PresentationStep[], objectId: string): boolean {
  return steps.some(({ cues = [] }) => cues.some(({ cue }) => cue.type === 'paragraph' && cue.object === objectId));
}

function isDelivered({ hierarchy, materialized }: SlideEditContext, id: string): boolean {
  return isDeliveredByParagraph(materialized, hierarchy.get(id));
}

function isDeliveredByParagraph({ initial = [] }: ResolvedSlide, object: ResolvedSlide['objects'][number] | undefined) {
  if (!object || !('enter' in object) || object.enter?.delivery === undefined) return false;
  return !deliveryOnPath(object, initial);
}

/** Takes cues out of their steps and puts new ones in. */
function changeCues(
  view: SlideEditContext,
  gone: ReadonlyMap<string, readonly string[]>,
  joining: ReadonlyMap<string, readonly StepCue[]>,
): readonly string[] {
  if (gone.size === 0 && joining.size === 0) return [];
  const before = writtenAnimation(view);
  const emptied: string[] = [];
  const steps = before.steps.map((step) => {
    const [without, added] = [gone.get(step.id) ?? [], joining.get(step.id) ?? []];
    if (without.length === 0 && added.length === 0) return step;
    const { cues = [], ...rest } = step;
    const left = [...cues.filter(({ id }) => !without.includes(id)), ...added].sort(presentationAnimationKeyframeOrder);
    const changed = { ...rest, ...(left.length > 0 && { cues: left }) };
    if (isEmptyStep(changed)) emptied.push(step.id);
    return changed;
  });
  view.staged.stage(animationWrites(view, before, { ...before, steps }));
  return emptied;
}

interface NewSteps {
  readonly steps: readonly PresentationStep[];
  /** The step that they come after; null for the beginning, absent for the end. */
  readonly after?: string | null;
}

class CuePlan {
  /** New cues for steps that are there, by the id of the step. */
  readonly joining = new Map<string, StepCue[]>();
  readonly steps: NewSteps[] = [];
  readonly #view: SlideEditContext;
  readonly #objectId: string;
  readonly #delivered: boolean;
  readonly #authored: readonly PresentationStep[];
  readonly #stepIds: Set<string>;

  constructor(view: SlideEditContext, objectId: string, delivered: boolean) {
    this.#view = view;
    this.#objectId = objectId;
    this.#delivered = delivered;
    this.#authored = writtenAnimation(view).steps;
    this.#stepIds = new Set(usedStepIds(view));
  }

  add(click: ParagraphClick): void {
    if (click.kind === 'last') {
      this.steps.push({ steps: click.paragraphs.map((paragraph) => this.#newStep(paragraph, 0, 0)) });
      return;
    }
    const { above, below, paragraphs } = click;
    const neighbour = (above ?? below)!;
    const group = this.#groupOf(neighbour.stepId);
    if (below && this.#comesWith(below, above, group)) {
      const cues = this.joining.get(below.stepId) ?? [];
      const used = this.#eventIds(below.stepId, cues);
      for (const paragraph of paragraphs) cues.push(this.#newCue(paragraph, below.time, used));
      this.joining.set(below.stepId, cues);
      return;
    }
    const step = this.#authored.find(({ id }) => id === neighbour.stepId)!;
    const minDuration = this.#delivered ? 0 : step.minDuration;
    const first = this.#authored.findIndex(({ id }) => id === group[0]!.id);
    const after = above ? group.at(-1)!.id : (this.#authored[first - 1]?.id ?? null);
    this.steps.push({
      steps: paragraphs.map((paragraph) => this.#newStep(paragraph, neighbour.time, minDuration)),
      after,
    });
  }

  /** Whether new paragraphs come with the one below them, instead of on a click of their own. */
  #comesWith(below: CuedParagraph, above: CuedParagraph | undefined, group: readonly PresentationStep[]): boolean {
    if (above) return group.some(({ id }) => id === below.stepId);
    const { materialized } = this.#view;
    const ids = new Set(group.map(({ id }) => id));
    const bringsIn = (step: PresentationStep) =>
      ids.has(step.id) && stepEntranceCurves(materialized, step, this.#objectId).length > 0;
    return group[0]!.start !== undefined || materialized.steps.some(bringsIn);
  }

  /** The steps that play on the same click. */
  #groupOf(stepId: string): readonly PresentationStep[] {
    const steps = this.#authored;
    let start = steps.findIndex(({ id }) => id === stepId);
    let end = start + 1;
    while (presentationStepJoinsClick(steps, start)) start -= 1;
    while (end < steps.length && presentationStepJoinsClick(steps, end)) end += 1;
    return steps.slice(start, end);
  }

  #eventIds(stepId: string, added: readonly StepCue[]): Set<string> {
    const { curves = [], cues = [] } = this.#authored.find(({ id }) => id === stepId) ?? {};
    return new Set([...curves.flatMap(({ keyframes }) => keyframes), ...cues, ...added].map(({ id }) => id));
  }

  #newStep(paragraph: string, time: number, minDuration: number): PresentationStep {
    const id = mintId(this.#objectId, this.#stepIds);
    this.#stepIds.add(id);
    return { id, minDuration, curves: [], cues: [this.#newCue(paragraph, time, new Set())] };
  }

  #newCue(paragraph: string, time: number, used: Set<string>): StepCue {
    const id = mintId('cue', used);
    used.add(id);
    return { id, time, cue: { type: 'paragraph', object: this.#objectId, paragraph } };
  }
}

// Typing

/**
 * Typing reaches the document without an operation. Asked before the words of an object change, this gives what to do
 * right after, in the same step of the history; nothing for a text that doesn't come in by paragraph.
 *
 * @param slide the slide as it is shown before the change
 */
export function followParagraphCues(
  handles: SharedDocumentHandles,
  objectId: string,
  slide: ResolvedSlide | undefined,
): ((context: OperationContext) => void) | undefined {
  const object = slide?.objects.find(({ id }) => id === objectId);
  if (!slide || !object || (object.type !== 'text' && object.type !== 'shape')) return undefined;
  const isFollowed = isCued(slide.steps, objectId) || lostCues(handles, slide.id, objectId).size > 0;
  if (!isFollowed && !isDeliveredByParagraph(slide, object)) return undefined;
  const name = ownEntry(slide.provenance.objects, objectId)?.kept?.words ?? objectId;
  const wordsNow = (): string | undefined => {
    const staged = new OperationStaging(handles);
    const block = staged.slide(slide.id) && staged.textBlock(slide.id, name);
    return staged.isLive(block) && staged.words(block).schema === 'rich-text' ? staged.markdown(block) : undefined;
  };
  const before = wordsNow();
  if (before === undefined) return undefined;
  const identities = identitiesOf(before);
  return (context) => {
    const after = wordsNow();
    if (after === undefined || (identities !== undefined && identitiesOf(after) === identities)) return;
    const run: OperationRun = { handles, context, staged: new OperationStaging(handles) };
    followWords(slideAsPlanned(run, slide.id), objectId, before);
    if (!run.staged.netEmpty()) handles.doc.transact(() => run.staged.commit(), context.origin);
  };
}

/** Nothing when a paragraph waits for an id. */
function identitiesOf(words: string): string | undefined {
  const paragraphs = motionTextParagraphs(words);
  if (paragraphs.some(({ id, idNode }) => id === undefined && idNode !== undefined)) return undefined;
  return paragraphs.map(({ id = '' }) => id).join('\n');
}
