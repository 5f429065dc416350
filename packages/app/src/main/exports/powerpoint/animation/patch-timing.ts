/** All that plays on a slide: its builds, films and sounds, and the soundtrack of the presentation. */
import { appendTo } from '@velmora/core/base/data/lists';
import { text } from '@velmora/core/interface/text/current-text';
import type { EffectKind } from '@velmora/core/animation/records';
import { authoredId } from '@velmora/core/objects/derived-ids';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { Soundtrack } from '@velmora/core/presentation/file/records';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { objectShapeName, SOUNDTRACK_NAME } from '../element-names.ts';
import type { XmlElement } from '../package/elements.ts';
import type { BuiltShape, BuiltSlide, Warn } from '../slide-records.ts';
import { type AnimatedShape, type AnimationRecord, animationRecords, BuildGroups } from './animation-records.ts';
import type { SlideBuilds } from './build-record.ts';
import { clickSequences } from './click-sequences.ts';
import { mediumOf, type PlayedLengths } from './media-lengths.ts';
import { type SlideSound, slideSounds } from './slide-sounds.ts';
import { slideTiming } from './write-timing.ts';

/**
 * Shapes and groups are both known by symbols, which the timing uses to point at them.
 */
export interface TimedShapes {
  /** Those on the slide itself, as they stand in the file. */
  readonly shapes: readonly BuiltShape[];
  /** By the ids of the groups. */
  readonly groups: ReadonlyMap<string, symbol>;
}

export interface SlideMotion {
  /** The steps that PowerPoint plays. */
  readonly builds: SlideBuilds;
  readonly lengths: PlayedLengths;
  readonly warn: Warn;
}

/**
 * Sounds and records are worked out first, as clickSequences puts both in order. The soundtrack
 * joins only afterwards, so it takes no part in clicks, entrances or cuts.
 */
export function patchedTiming(
  slide: BuiltSlide,
  { shapes, groups }: TimedShapes,
  { builds, lengths, warn }: SlideMotion,
  soundtrack: Soundtrack | undefined,
): XmlElement | undefined {
  const sounds = slideSounds(slide, shapes, warn);
  const records = slideRecords(slide, { shapes, groups }, builds);
  const { start, clicks, isCut } = clickSequences(slide.joined, sounds, { builds, records });
  // Warns once for the slide, however many films or sounds are cut.
  if (isCut) warn(text.pptx.repeatCut);
  const track = soundtrack && trackOn(slide, shapes, soundtrack);
  // The soundtrack goes before all else at the start and is also added to the sounds, so that both
  // lists know its shape. The set holds only 'p:sp' elements, which leaves out pictures and
  // tables.
  return slideTiming(
    { start: track ? [{ plays: track.shape, delay: 0 }, ...start] : start, clicks, isCut },
    track ? [...sounds, track] : sounds,
    new Set(shapes.filter(({ element }) => element.name === 'p:sp').map(({ shape }) => shape)),
    lengths,
  );
}

/**
 * Gives undefined if the slide has no shape of that name with a medium in it, or if its played
 * entry is marked empty; the slide is then timed without a soundtrack.
 */
function trackOn(
  { played }: BuiltSlide,
  shapes: readonly BuiltShape[],
  { loop, volume = 1 }: Soundtrack,
): SlideSound | undefined {
  const track = shapes.find(({ name, element }) => name === SOUNDTRACK_NAME && mediumOf(element));
  if (!track || played.get(SOUNDTRACK_NAME)?.empty) return undefined;
  const { shape } = track;
  // Has no objectId, as it belongs to the presentation and not to an object of the slide.
  return {
    kind: 'audio',
    shape,
    loop: loop === true,
    volume,
    autoplay: true,
    visible: true,
    hasOwnClick: false,
    acrossSlides: true,
  };
}

/** By the id of the step that leads the click. */
function slideRecords(
  { joined, scene, layouts }: BuiltSlide,
  { shapes, groups }: TimedShapes,
  builds: SlideBuilds,
): ReadonlyMap<string, readonly AnimationRecord[]> {
  // Clicks without records count as having none, so an empty map is enough.
  if (builds.size === 0) return new Map();
  const hierarchy = new ObjectHierarchy<SlideObject>(joined.slide.objects);
  const byName = new Map(shapes.map((shape) => [shape.name, shape]));
  // Several nodes can come from one authored object, so each id keeps a list, in the order of the
  // scene. Nodes without a shape of their own on the slide are skipped.
  const own = new Map<string, AnimatedShape[]>();
  for (const node of scene.nodes) {
    const name = objectShapeName(node.id);
    const built = byName.get(name);
    if (!built) continue;
    const { shape, element } = built;
    appendTo(own, authoredId(node), { shape, element, node, paragraphs: layouts.get(name)?.paragraphs ?? [] });
  }
  // Keys join kind and object, as in 'enter a'. A member that enters by itself is thus left out
  // when its group enters, but still goes along when the group leaves.
  const playing = new Set([...builds.values()].flat().map(({ kind, objectId }) => `${kind} ${objectId}`));
  /** A group that the file has, with the tables beside it; of other groups what is in them and doesn't come by itself. */
  const targetsOf = (id: string, kind: EffectKind): readonly AnimatedShape[] => {
    const members = (hierarchy.children.get(id) ?? []).filter((member) => !playing.has(`${kind} ${member.id}`));
    // Goes down through nested groups, so a group without a shape in the file is replaced by all
    // that it holds.
    const inner = [...(own.get(id) ?? []), ...members.flatMap((member) => targetsOf(member.id, kind))];
    const shape = groups.get(id);
    if (!shape) return inner;
    // The group's shape already carries its members, so of these only the tables, which lie
    // outside it, are animated as well.
    return [{ shape, paragraphs: [] }, ...inner.filter(({ element }) => element?.name === 'p:graphicFrame')];
  };
  // Made once, outside the loops, because all builds of the slide share its state across clicks.
  const counted = new BuildGroups();
  return new Map(
    Array.from(builds, ([clickId, each]) => [
      clickId,
      each.flatMap((build) => {
        // Each build has to name an object of this slide, as the lookup in the hierarchy isn't
        // checked.
        const { objectId, kind } = build;
        return animationRecords(build, hierarchy.get(objectId)!, targetsOf(objectId, kind), scene, counted);
      }),
    ]),
  );
}
