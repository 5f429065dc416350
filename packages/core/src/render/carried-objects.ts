/**
 * Two slides as one, while a transition carries what both have to its new place. Their drawings are laid together in the
 * order of the slide that comes: what is the same on both stands there once, and everything else fades.
 */
import { sampleSlide, type SlideSample } from '../animation/sampling/sample-slide.ts';
import { valueHidesObject } from '../animation/effects/entrances.ts';
import type { AnimationMoment } from '../animation/records.ts';
import { sameData } from '../base/data/plain-data.ts';
import type { Resumable } from '../base/resumable.ts';
import { SCENE_3D_KEY } from '../markup/scene-3d.ts';
import { sceneVariables } from '../markup/section.ts';
import type { MarkupPart, SceneMarkupOutput } from '../markup/types.ts';
import { opensParts, renderedIdKind } from '../markup/vocabulary.ts';
import { slideSized } from '../markup/wipes.ts';
import { printAttributes, type Declarations } from '../markup/write.ts';
import { ObjectHierarchy } from '../objects/hierarchy.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import { samplingContext } from '../scene/build/slide-objects.ts';
import type { SlideScene } from '../scene/types.ts';
import type { AnimationScene } from './animation-scene.ts';
import { atBoth, carriedRecords, type Ends } from './carried-records.ts';
import { drawMoment, newMomentMemo, resolveMoment, type DrawnMoment, type MomentMemo } from './moment.ts';

export interface SlideAtMoment {
  readonly scene: AnimationScene;
  readonly moment: AnimationMoment;
}

/** In the attribute of a box that holds what only one of the slides has, or how it looks on that one. */
export const CARRIED_SIDES = ['left', 'next'] as const;
export const CARRIED_SIDE_ATTRIBUTE = 'data-vq-carried';

export interface CarriedDrawing extends Pick<SceneMarkupOutput, 'open' | 'parts'> {
  /** The slides on their way, for those who draw their 3D layers. */
  readonly scenes: Ends<SlideScene>;
}

/** Draws the slides at any part of the way, from 0 to 1. */
export function carriedSlides(...slides: Ends<SlideAtMoment>): (way: number) => Resumable<CarriedDrawing> {
  const samples = atBoth(slides, sampled);
  const contexts = atBoth(slides, ({ scene }) => samplingContext(scene.context, scene.actions));
  const [seen, willBeSeen] = atBoth(samples, seenObjects);
  const travels = new Map(
    [...seen].flatMap(([id, object]) => {
      const next = willBeSeen.get(id);
      if (next?.type !== object.type) return [];
      return [[id, carriedRecords([object, next], contexts)] as const];
    }),
  );
  const memos = atBoth(slides, newMomentMemo);

  return function* (way) {
    const carried = new Map(Array.from(travels, ([id, travel]) => [id, travel(way)]));
    const drawings: DrawnMoment[] = [];
    for (const end of [0, 1] as const) {
      const sample = samples[end];
      const painted = sample.objects.map((object) => carried.get(object.id)?.[end] ?? object);
      drawings.push(yield* drawing(slides[end], { ...sample, painted }, memos[end]));
    }
    const ends = drawings as unknown as Ends<DrawnMoment>;
    return { ...laidTogether(ends, way), scenes: atBoth(ends, ({ scene }) => scene) };
  };
}

function sampled({ scene, moment }: SlideAtMoment): SlideSample {
  const context = samplingContext(scene.context, scene.actions);
  return sampleSlide(scene, scene.animation, moment, { context });
}

function* drawing({ scene, moment }: SlideAtMoment, sample: SlideSample, memo: MomentMemo): Resumable<DrawnMoment> {
  const resolved = yield* resolveMoment(scene, moment, [], memo, { sampled: sample });
  // The slides stand in the same page, and what their filters are called must differ.
  const paintScope = `${scene.context.slideId}\0carried`;
  return yield* drawMoment(resolved, { surface: 'static', scene3dMount: true, paintScope });
}

function seenObjects({ objects, visible, values, value }: SlideSample): ReadonlyMap<string, ObjectRecord> {
  const hierarchy = new ObjectHierarchy(objects);
  const hidden = new Set(
    values.flatMap((each) => (valueHidesObject(each.target, each.value, value) ? [each.target.objectId] : [])),
  );
  const isHidden = (id: string) => hidden.has(id) || visible.get(id) === false;
  const isSeen = ({ id }: ObjectRecord) =>
    hierarchy.isVisible(id) && !isHidden(id) && !hierarchy.ancestorChain(id).some((group) => isHidden(group.id));
  return new Map(objects.filter(isSeen).map((object) => [object.id, object]));
}

// Both drawings as one

/** What fades as one: an object, a group that has a look of its own, or all that lies behind the objects. */
interface Unit {
  readonly name: string;
  readonly parts: readonly MarkupPart[];
  readonly blendMode?: string | undefined;
  /** The page puts a picture of its own there, which differs from slide to slide. */
  readonly isFilmed: boolean;
}

function laidTogether(drawings: Ends<DrawnMoment>, way: number): Omit<CarriedDrawing, 'scenes'> {
  const [, next] = drawings;
  const variables = atBoth(drawings, ({ scene }) => sceneVariables(scene));
  const isOneLook = sameData(...variables);
  const units = atBoth(drawings, (drawing) => unitsOf(drawing, isOneLook));
  const byName = atBoth(units, (list) => new Map(list.map((unit) => [unit.name, unit])));
  const inherited: Declarations = isOneLook
    ? {}
    : { ...variables[0], color: 'var(--color-text)', 'font-family': 'var(--font-body)' };
  const size = slideSized(next.scene);
  const box = (
    key: string,
    style: Declarations,
    parts: readonly MarkupPart[],
    side?: (typeof CARRIED_SIDES)[number],
  ) => {
    const look = { ...size, ...(side === 'left' && inherited), ...style };
    const attributes = { class: 'vq-scene-group', [CARRIED_SIDE_ATTRIBUTE]: side, style: look };
    return [{ key: `carried:${key}`, html: `<div${printAttributes(attributes)}>` }, ...parts, { html: '</div>' }];
  };

  const parts = inOrder(units).flatMap((name): readonly MarkupPart[] => {
    const [before, after] = atBoth(byName, (known) => known.get(name));
    const blendMode = after?.blendMode ?? before?.blendMode;
    const blended: Declarations = { 'mix-blend-mode': blendMode };
    if (!before) return box(name, { opacity: way, ...blended }, after!.parts, 'next');
    if (!after) return box(name, { opacity: 1 - way, ...blended }, before.parts, 'left');
    if (isOneLook && !after.isFilmed && writingOf(before) === writingOf(after)) return after.parts;
    // Added up like this, what is equal on both keeps its full strength.
    return box(name, { isolation: 'isolate', ...blended }, [
      ...box(`${name} left`, { opacity: 1 - way }, before.parts, 'left'),
      ...box(`${name} next`, { opacity: way, 'mix-blend-mode': 'plus-lighter' }, after.parts, 'next'),
    ]);
  });
  return { open: next.open, parts };
}

const BEHIND = 'behind';

function unitsOf({ parts: all, scene }: DrawnMoment, isOneLook: boolean): readonly Unit[] {
  const flat = scene.nodes.flatMap((node) => ('blendMode' in node ? [[node.id, node.blendMode] as const] : []));
  const groups = scene.nodes.flatMap((node) => ('groups' in node ? (node.groups ?? []) : []));
  const blendModes = new Map([...flat, ...groups.map(({ id, blendMode }) => [id, blendMode] as const)]);
  const films = new Set(scene.nodes.flatMap(({ id, type }) => (type === 'video' ? [`object:${id}`] : [])));

  const first = all.findIndex(({ key }) => key !== undefined);
  const behind = all.slice(0, first < 0 ? all.length : first);
  const plain = new Set(groups.flatMap((group) => (sameData(group, { id: group.id, opacity: 1 }) ? [group.id] : [])));
  const parts = [...behind, ...withoutGroups(all.slice(behind.length), plain)];
  const ground: MarkupPart = { html: '<div class="vq-scene-fill" style="background:var(--color-background)"></div>' };
  const units: Unit[] = [{ name: BEHIND, parts: isOneLook ? behind : [ground, ...behind], isFilmed: false }];
  const names = new Set<string>();
  for (let start = behind.length, end = start; start < parts.length; start = end) {
    end = unitEnd(parts, start);
    const key = parts[start]!.key!;
    let name = key;
    for (let count = 2; names.has(name); count++) name = `${key} ${count}`;
    names.add(name);
    const own = parts.slice(start, end);
    const isFilmed = own.some((part) => part.key === SCENE_3D_KEY || films.has(part.key ?? ''));
    units.push({ name, parts: own, blendMode: blendModes.get(key.slice(key.indexOf(':') + 1)), isFilmed });
  }
  return units;
}

/** Members of a group without a look of its own are as good as loose: the other slide may have them so. */
function withoutGroups(parts: readonly MarkupPart[], ids: ReadonlySet<string>): readonly MarkupPart[] {
  const open: boolean[] = [];
  return parts.filter(({ key }) => {
    if (key === undefined) return open.pop();
    if (!opensParts(key)) return true;
    open.push(!(key.startsWith('group:') && ids.has(key.slice('group:'.length))));
    return open.at(-1);
  });
}

/** The place after the part, and after all that stands in it. */
function unitEnd(parts: readonly MarkupPart[], start: number): number {
  let depth = 0;
  for (let place = start; place < parts.length; place++) {
    const { key } = parts[place]!;
    if (key === undefined) depth--;
    else if (opensParts(key)) depth++;
    if (depth <= 0) return place + 1;
  }
  return parts.length;
}

/** As on the next slide. What only the one before has stays above what it lay on. */
function inOrder([left, next]: Ends<readonly Unit[]>): readonly string[] {
  const names = next.map(({ name }) => name);
  const known = new Set(names);
  const above = new Map<string, string[]>();
  let below = BEHIND;
  for (const { name } of left) {
    const there = above.get(below);
    if (known.has(name)) below = name;
    else if (there) there.push(name);
    else above.set(below, [name]);
  }
  return names.flatMap((name) => [name, ...(above.get(name) ?? [])]);
}

/** The same for objects that differ in nothing but the names that their slides give to filters and gradients. */
function writingOf({ parts }: Unit): string {
  const html = parts.map((part) => part.html).join('');
  return html.replace(/\bvq-[\w-]+/g, (name) => renderedIdKind(name) ?? name);
}
