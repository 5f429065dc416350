/**
 * From one record of a slide to another: what has to be written so that the stored slide says what the new record says.
 *
 * Changes of layout, theme and slide size are worked out on records. Here they become the few writes that differ, so
 * that everything else on the slide stays as it is stored, and keeps merging with what others do to it.
 */
import type { PresentationStep } from '@velmora/core/animation/records';
import { ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { presentationTextSchema } from '@velmora/core/objects/object-types';
import type { ObjectEntry, OwnObjectEntry } from '@velmora/core/objects/records/object-record';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { isWordFillType } from '@velmora/core/scene/word-objects';
import { prepareWords } from '../../shared/document/block-words.ts';
import { type ElementRecord, TEXT_ORDER } from '../../shared/document/element-registry.ts';
import { DELETED, ORDER, stepsOf } from '../../shared/document/layout.ts';
import { orderKeysBetween, targetOrderKeys } from '../../shared/document/order-keys.ts';
import { placementKey } from '../../shared/document/slide-keys.ts';
import { ownObjectValues, stepValues } from '../../shared/document/stored-values.ts';
import { slideValues } from '../../shared/document/write-slide.ts';
import type { StagedWrite } from './staged-values.ts';
import type { OperationStaging } from './staging.ts';

/** Stages the difference between two records of the slide, both with objects named as they are stored. */
export function stageSlideRecord(
  staged: OperationStaging,
  slideId: string,
  before: SlideRecord,
  after: SlideRecord,
): void {
  const slide = staged.slide(slideId)!;
  staged.stage(differences(slide, slideValues(before), slideValues(after)));
  stageObjects(staged, slideId, before, after);
  stageOrder(staged, slideId, before, after);
  stageText(staged, slideId, before, after);
  stageSteps(staged, slideId, before.steps ?? [], after.steps ?? []);
  if (after.notes !== before.notes) staged.stageNotes(slide, after.notes ?? '');
}

function differences(entity: StagedWrite[0], was: PlainRecord, is: PlainRecord): StagedWrite[] {
  const keys = new Set([...Object.keys(was), ...Object.keys(is)]);
  return Array.from(keys).flatMap((key): StagedWrite[] => {
    const value = ownEntry(is, key);
    return sameData(ownEntry(was, key), value) ? [] : [[entity, key, value]];
  });
}

function stageObjects(staged: OperationStaging, slideId: string, before: SlideRecord, after: SlideRecord): void {
  for (const id of new Set([...Object.keys(before.objects), ...Object.keys(after.objects)])) {
    const [was, is] = [ownIn(before.objects, id), ownIn(after.objects, id)];
    if (was === is) continue;
    const entity = was && staged.ownObject(slideId, id);
    if (entity && is) staged.stage(differences(entity, ownObjectValues(was), ownObjectValues(is)));
    else if (entity) staged.stage([[entity, DELETED, true]]);
    else if (is) staged.createObject(slideId, id, ownObjectValues(is));
  }
}

function ownIn(objects: Readonly<Record<string, ObjectEntry>>, id: string): OwnObjectEntry | undefined {
  const entry = ownEntry(objects, id);
  return entry?.type === 'own' ? entry : undefined;
}

/** New keys for as few objects as possible. */
function stageOrder(staged: OperationStaging, slideId: string, before: SlideRecord, after: SlideRecord): void {
  const sequence = ({ order = [], objects }: SlideRecord): string[] => [
    ...new Set([...order, ...Object.keys(objects).filter((id) => ownIn(objects, id))]),
  ];
  const [was, is] = [sequence(before), sequence(after)];
  const isOwn = (id: string) => ownIn(after.objects, id) !== undefined;
  const becameOwn = is.filter((id) => isOwn(id) && !ownIn(before.objects, id));
  const isSame = becameOwn.length === 0 && !is.some((id) => !isOwn(id) && ownIn(before.objects, id));
  if (isSame && sameData(was, is)) return;
  const slide = staged.slide(slideId)!;
  const placeOf = (id: string): readonly [entity: StagedWrite[0], key: string] => {
    const own = staged.ownObject(slideId, id);
    return own ? [own, ORDER] : [slide, placementKey(id)];
  };
  const current = is.flatMap((id) => {
    const order = staged.get(...placeOf(id));
    return typeof order === 'string' ? [{ id, order }] : [];
  });
  const keys = targetOrderKeys(current, is);
  staged.stage(is.map((id) => [...placeOf(id), keys.get(id)]));
  const isLeft = new Set(is);
  const unplaced = [...was.filter((id) => !isLeft.has(id)), ...becameOwn];
  staged.stage(unplaced.map((id) => [slide, placementKey(id), undefined]));
}

/** Words that stay with their object aren't touched, so that nobody's typing is lost. */
function stageText(staged: OperationStaging, slideId: string, before: SlideRecord, after: SlideRecord): void {
  let last = staged
    .entries(staged.registry(slideId).text)
    .map(([, block]) => staged.get(block, TEXT_ORDER))
    .filter((order): order is string => typeof order === 'string')
    .sort()
    .at(-1);
  const nextOrder = (): string => (last = orderKeysBetween(1, last)[0]!);
  for (const [id, words] of Object.entries(after.text)) {
    const isMoved = (ownIn(before.objects, id) === undefined) !== (ownIn(after.objects, id) === undefined);
    if (!isMoved && ownEntry(before.text, id) === words && staged.textBlock(slideId, id)) continue;
    const order = orderOf(staged, staged.textBlock(slideId, id));
    if (isMoved) leaveForObject(staged, slideId, id, order);
    const block = staged.blockForWords(slideId, id, () => order ?? nextOrder());
    const content = prepareWords(words, schemaOf(after, id));
    if (isMoved) staged.stageFreshWords(block, content);
    else staged.stageWords(block, content);
  }
  // A removed object keeps its words out of sight: they don't come back when it does.
  const returned = Object.entries(before.objects).flatMap(([id, { type }]) =>
    type === 'removal' && ownEntry(after.objects, id)?.type !== 'removal' ? [id] : [],
  );
  for (const id of [...Object.keys(before.text), ...returned]) {
    if (ownEntry(after.text, id) !== undefined) continue;
    const block = staged.textBlock(slideId, id);
    if (block && staged.isLive(block)) staged.stageFreshWords(block, prepareWords('', 'rich-text'));
  }
}

/** Words of a new own object leave the placeholder where they stood: there they would outlive it. */
function leaveForObject(staged: OperationStaging, slideId: string, id: string, order: string | undefined): void {
  const [own, held] = [staged.ownObject(slideId, id), staged.textBlock(slideId, id)];
  if (!own || !held || own === held || !staged.isLive(held)) return;
  staged.stage([
    [own, TEXT_ORDER, order],
    [held, TEXT_ORDER, undefined],
  ]);
  staged.stageFreshWords(held, prepareWords('', 'rich-text'));
}

/** Where the words stand among those of the slide, or stood before their object was deleted. */
function orderOf(staged: OperationStaging, block: ElementRecord | undefined): string | undefined {
  const order = block && staged.get(block, TEXT_ORDER);
  return typeof order === 'string' ? order : undefined;
}

function schemaOf({ objects }: SlideRecord, id: string): 'rich-text' | 'table' {
  const entry = ownEntry(objects, id);
  if (entry?.type === 'own') return presentationTextSchema(entry.object.type) === 'table' ? 'table' : 'rich-text';
  return entry?.type === 'override' && isWordFillType(entry.properties.type) ? 'table' : 'rich-text';
}

function stageSteps(
  staged: OperationStaging,
  slideId: string,
  before: readonly PresentationStep[],
  after: readonly PresentationStep[],
): void {
  const slide = staged.slide(slideId)!;
  const [was, is] = [before, after].map((steps) => new Map(steps.map((step) => [step.id, step])));
  for (const [id, entity] of staged.steps(slide)) {
    const [old, step] = [was!.get(id), is!.get(id)];
    if (old && !step) staged.stage([[entity, DELETED, true]]);
    else if (old && step && old !== step) staged.stage(differences(entity, stepValues(old), stepValues(step)));
  }
  let last = staged.steps(slide).at(-1)?.[2];
  for (const step of after) {
    if (was!.has(step.id)) continue;
    last = orderKeysBetween(1, last)[0]!;
    staged.createEntity(stepsOf(slide)!, step.id, { ...stepValues(step), [ORDER]: last });
  }
}
