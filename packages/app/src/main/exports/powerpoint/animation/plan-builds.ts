/**
 * Which of a slide's steps PowerPoint plays, and how. What it can't play costs nothing else its clicks: such an object
 * stands on the slide as it does after the last step.
 */
import type { ClickMember, PresentationStep } from '@velmora/core/animation/records';
import { paragraphWaits } from '@velmora/core/animation/sampling/paragraph-cues';
import { slideClicks } from '@velmora/core/animation/show-animation';
import { appendTo } from '@velmora/core/base/data/lists';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import { authoredId } from '@velmora/core/objects/derived-ids';
import { isAttachedLineEnd } from '@velmora/core/objects/geometry/line-ends';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { RenderableJoin } from '@velmora/core/render/join';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import { standsInScene3dLayer } from '@velmora/core/scene/built-scene';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { presentationFieldValues, presentationLocale } from '@velmora/core/words/fields/field-table';
import type { Warn } from '../slide-records.ts';
import { nearestEffect, playedBuild, standsInSpace } from './build-checks.ts';
import { type BuildRecord, NO_BUILDS, type SlideBuilds } from './build-record.ts';
import { type ClickBuild, type PlacedCue, paragraphBuilds } from './paragraph-builds.ts';

export interface PlannedMotion {
  readonly builds: SlideBuilds;
  /** The ids of the objects that do something which PowerPoint can't play. */
  readonly unplayed: ReadonlySet<string>;
  /** The ids of those that stand in the file as they do after the last step. All others stand as their author sees them. */
  readonly settled: ReadonlySet<string>;
}

const NO_MOTION: PlannedMotion = { builds: NO_BUILDS, unplayed: new Set(), settled: new Set() };

/** @param isFilmed films of its 3D layer show what lies below that, as it stands after the last step */
export function plannedMotion(
  { slide, scene, actions }: Pick<JoinedSlide, 'slide' | 'scene' | 'actions'>,
  { pair }: Pick<RenderableJoin, 'pair'>,
  isFilmed = false,
): PlannedMotion {
  const { steps, objects, initial } = slide;
  if (steps.length === 0) return NO_MOTION;
  const hierarchy = new ObjectHierarchy<SlideObject>(objects);
  const isFlat = (id: string) => hierarchy.get(id) !== undefined && !standsInSpace(hierarchy.get(id)!);
  const wanted = wantedBuilds({ slide, actions }, isFlat);
  const filmed = isFilmed ? scene.nodes.slice(0, scene.nodes.findIndex(standsInScene3dLayer)).map(authoredId) : [];
  const surroundings = {
    waits: paragraphWaits(steps, objects, initial),
    opened: openedGroups(wanted, hierarchy),
    fields: presentationFieldValues(pair.record!, slide),
    locale: presentationLocale(pair.record!),
  };

  const { before, moved } = changedByHand(slide, isFlat);
  const unplayed = new Set(moved);
  const builds = new Map<string, BuildRecord[]>();
  for (const { clickId, build } of wanted) {
    const { objectId } = build;
    const played = filmed.includes(objectId) ? undefined : playedBuild(build, hierarchy.get(objectId)!, surroundings);
    if (played) appendTo(builds, clickId, played);
    else unplayed.add(objectId);
  }
  return { builds, unplayed, settled: withFollowers([...before, ...unplayed], builds, hierarchy) };
}

/** All that flat objects do by effects and cues, in the order of the clicks. */
function wantedBuilds(
  { slide, actions }: Pick<JoinedSlide, 'slide' | 'actions'>,
  isFlat: (id: string) => boolean,
): readonly ClickBuild[] {
  const clicks = slideClicks(slide, actions);
  const cues = clicks.flatMap(({ lead, members }, click) =>
    members.flatMap(({ step, start }) =>
      (step.cues ?? []).flatMap(({ cue, time }): PlacedCue[] =>
        cue.type === 'paragraph' && isFlat(cue.object)
          ? [{ ...cue, clickId: lead.id, click, time: wholeMicroseconds(start + time) }]
          : [],
      ),
    ),
  );
  const effects = clicks.flatMap(({ lead, members }) =>
    members.flatMap((member) => memberBuilds(member, isFlat).map((build) => ({ clickId: lead.id, build }))),
  );
  const others = effects.map(({ build }) => build);
  return [...effects, ...paragraphBuilds(cues, slide, others)];
}

function memberBuilds({ step, start }: ClickMember, isFlat: (id: string) => boolean): readonly BuildRecord[] {
  return (step.effects ?? []).flatMap(({ objectId, kind, effect, duration, delay = 0 }) => {
    const isInstant = effect === 'appear' || effect === 'disappear';
    const time = wholeMicroseconds(start + delay);
    const build = { objectId, kind, effect, duration: isInstant ? 0 : duration, time };
    return isFlat(objectId) ? [{ ...build, ...(playsAgain(step) && { isSimpler: true as const }) }] : [];
  });
}

/** PowerPoint plays it once. */
function playsAgain({ repeatCount = 1, loopStart }: PresentationStep): boolean {
  return repeatCount > 1 || loopStart !== undefined;
}

/** In PowerPoint nothing plays for itself in a group, and tables lie beside theirs. */
function openedGroups(builds: readonly ClickBuild[], hierarchy: ObjectHierarchy<SlideObject>): ReadonlySet<string> {
  const tables = hierarchy.objects.filter(({ type }) => type === 'table');
  const inner = [...builds.map(({ build }) => build.objectId), ...tables.map(({ id }) => id)];
  return new Set(inner.flatMap((id) => hierarchy.ancestorChain(id).map((group) => group.id)));
}

/** What is otherwise before the first step, and what moves in the steps without an effect. Volumes are sound, not sight. */
function changedByHand(
  { steps, heldAnimation, initial = [] }: Pick<ResolvedSlide, 'steps' | 'heldAnimation' | 'initial'>,
  isFlat: (id: string) => boolean,
) {
  const curves = steps.flatMap((step) => step.curves.filter(({ effect }) => effect === undefined));
  const [before, moved] = [heldAnimation?.initial ?? initial, curves].map((changes) =>
    changes.flatMap(({ target: { objectId, parameter } }) =>
      isFlat(objectId) && parameter !== 'volume' ? [objectId] : [],
    ),
  );
  return { before: before!, moved: moved! };
}

/** With all that stands in them or holds on to them. What leaves in PowerPoint has to be there before. */
function withFollowers(
  ids: readonly string[],
  builds: SlideBuilds,
  hierarchy: ObjectHierarchy<SlideObject>,
): ReadonlySet<string> {
  if (ids.length === 0) return NO_MOTION.settled;
  const settled = new Set(hierarchy.expand(ids).map(({ id }) => id));
  for (const object of hierarchy.objects) {
    const ends = object.type === 'line' ? [object.start, object.end] : [];
    if (ends.some((end) => isAttachedLineEnd(end) && settled.has(end.object))) settled.add(object.id);
  }
  const leaving = [...builds.values()].flat().flatMap(({ kind, objectId }) => (kind === 'exit' ? [objectId] : []));
  for (const { id } of hierarchy.expand(leaving)) settled.delete(id);
  return settled;
}

/** Tells what PowerPoint plays only nearly as the slide does, or not at all. */
export function warnOfMotion({ builds, unplayed }: PlannedMotion, objects: readonly SlideObject[], warn: Warn): void {
  const { steps, nearest } = text.pptx;
  for (const id of unplayed) warn(steps, id);
  const byId = new Map(objects.map((object) => [object.id, object]));
  const told = new Set<string>();
  for (const build of [...builds.values()].flat()) {
    const near = build.isSimpler ? 'simpler' : nearestEffect(build, byId.get(build.objectId)!);
    const key = `${near} ${build.objectId}`;
    if (near && !told.has(key)) warn(nearest[near], build.objectId);
    told.add(key);
  }
}
