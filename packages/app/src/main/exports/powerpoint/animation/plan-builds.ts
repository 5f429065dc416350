/**
 * Whether PowerPoint can play the steps of a slide. It plays all of them or none: where one can't be played, the slide
 * shows how things stand after the last.
 */
import type { ClickMember, InitialValue, PresentationStep } from '@velmora/core/animation/records';
import { slideClicks } from '@velmora/core/animation/show-animation';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { authoredId } from '@velmora/core/objects/derived-ids';
import type { RenderableJoin } from '@velmora/core/render/join';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import { standsInScene3dLayer } from '@velmora/core/scene/built-scene';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { presentationFieldValues, presentationLocale } from '@velmora/core/words/fields/field-table';
import type { Warn } from '../slide-records.ts';
import { buildFitsPowerPoint, type BuildSurroundings, nearestEffect, standsInSpace } from './build-checks.ts';
import { type BuildRecord, NO_BUILDS, type SlideBuilds } from './build-record.ts';
import { type PlacedCue, paragraphBuilds } from './paragraph-builds.ts';

/**
 * Nothing for a slide whose steps PowerPoint can't play.
 *
 * @param isFilmed films of its 3D layer show what lies below that, as it stands after the last step
 */
export function plannedBuilds(
  { slide, scene, actions }: Pick<JoinedSlide, 'slide' | 'scene' | 'actions'>,
  { pair }: Pick<RenderableJoin, 'pair'>,
  isFilmed = false,
): SlideBuilds | undefined {
  const { steps } = slide;
  const objects = new Map(slide.objects.map((object) => [object.id, object]));
  const isFlat = (id: string) => objects.has(id) && !standsInSpace(objects.get(id)!);
  if (steps.length === 0) return NO_BUILDS;
  if (movesByItself(slide, isFlat)) return undefined;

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
  const surroundings: BuildSurroundings = {
    waits: new Set(cues.map(({ object }) => object)),
    fields: presentationFieldValues(pair.record!, slide),
    locale: presentationLocale(pair.record!),
  };
  const effects = clicks.flatMap(({ lead, members }) =>
    members.flatMap((member) => memberBuilds(member, isFlat).map((build) => ({ clickId: lead.id, build }))),
  );
  const paragraphs = paragraphBuilds(
    cues,
    slide,
    effects.map(({ build }) => build),
  );
  if (!paragraphs) return undefined;

  const all = [...effects, ...paragraphs];
  if (!all.every(({ build }) => buildFitsPowerPoint(build, objects.get(build.objectId)!, surroundings)))
    return undefined;
  const hierarchy = new ObjectHierarchy(slide.objects);
  const tables = slide.objects.filter(({ type }) => type === 'table');
  const aroundTables = new Set(tables.flatMap(({ id }) => hierarchy.ancestorChain(id).map((group) => group.id)));
  if (all.some(({ build }) => aroundTables.has(build.objectId))) return undefined; // they lie beside their groups
  const filmed = isFilmed ? scene.nodes.slice(0, scene.nodes.findIndex(standsInScene3dLayer)).map(authoredId) : [];
  if (all.some(({ build }) => filmed.includes(build.objectId))) return undefined;
  const builds = new Map<string, BuildRecord[]>();
  for (const { clickId, build } of all) builds.set(clickId, [...(builds.get(clickId) ?? []), build]);
  return builds;
}

/** Whether anything flat moves otherwise than by effects, or again and again. Volumes are sound, not sight. */
function movesByItself(
  { steps, heldAnimation, initial = [] }: ResolvedSlide,
  isFlat: (id: string) => boolean,
): boolean {
  const moves = ({ target }: Pick<InitialValue, 'target'>) => isFlat(target.objectId) && target.parameter !== 'volume';
  return (
    (heldAnimation?.initial ?? initial).some(moves) ||
    steps.some(
      (step) =>
        step.curves.some((curve) => curve.effect === undefined && moves(curve)) ||
        (playsAgain(step) && builtObjects(step).some(isFlat)),
    )
  );
}

function playsAgain({ repeatCount = 1, loopStart }: PresentationStep): boolean {
  return repeatCount > 1 || loopStart !== undefined;
}

function builtObjects({ effects = [], cues = [] }: PresentationStep): readonly string[] {
  const cued = cues.flatMap(({ cue }) => (cue.type === 'paragraph' ? [cue.object] : []));
  return [...effects.map(({ objectId }) => objectId), ...cued];
}

function memberBuilds({ step, start }: ClickMember, isFlat: (id: string) => boolean): readonly BuildRecord[] {
  return (step.effects ?? []).flatMap(({ objectId, kind, effect, duration, delay = 0 }) => {
    const isInstant = effect === 'appear' || effect === 'disappear';
    const time = wholeMicroseconds(start + delay);
    return isFlat(objectId) ? [{ objectId, kind, effect, duration: isInstant ? 0 : duration, time }] : [];
  });
}

/** Tells what PowerPoint plays only nearly as the slide does. */
export function warnOfNearestEffects(builds: SlideBuilds, objects: readonly SlideObject[], warn: Warn): void {
  const byId = new Map(objects.map((object) => [object.id, object]));
  const told = new Set<string>();
  for (const build of [...builds.values()].flat()) {
    const nearest = nearestEffect(build, byId.get(build.objectId)!);
    const key = `${nearest} ${build.objectId}`;
    if (nearest && !told.has(key)) warn(text.pptx.nearest[nearest], build.objectId);
    told.add(key);
  }
}
