/** One slide of the presentation as parts of the package, with its steps as far as PowerPoint can play them. */
import { groupedBy } from '@velmora/core/base/data/lists';
import { text } from '@velmora/core/interface/text/current-text';
import { authoredId } from '@velmora/core/objects/derived-ids';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { awayIn } from '@velmora/core/render/away-objects';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import type { SlideScene } from '@velmora/core/scene/types';
import type { MediaLengths } from './animation/media-lengths.ts';
import { type PlannedMotion, plannedMotion, warnOfMotion } from './animation/plan-builds.ts';
import { builtSlide } from './build-slide.ts';
import type { ExportContext } from './export-context.ts';
import type { Part } from './package/parts.ts';
import { slideParts } from './package/patch-slide.ts';
import { holdsUnshown } from './unshown-objects.ts';
import type { SlideLayouts } from './slide-layouts.ts';
import type { Warn } from './slide-records.ts';

/** What all slides share. */
export interface WrittenDeck extends ExportContext {
  readonly layouts: SlideLayouts;
  /**
   * Asked only once a slide is built, since on() takes the built slide.
   */
  readonly lengths: MediaLengths;
}

/** @param number from 1, in the order of the export */
export async function writtenSlide(joined: JoinedSlide, number: number, deck: WrittenDeck): Promise<readonly Part[]> {
  const { slideId, slide } = joined;
  const warn: Warn = (sentence, objectId) =>
    deck.warnings.push({ sentence, slideId, ...(objectId !== undefined && { objectId }) });
  // Told once for the whole file, without a slide: a sentence that is already among the warnings
  // isn't added again.
  const warnOfFile = (sentence: string) => {
    if (!deck.warnings.some((warning) => warning.sentence === sentence)) deck.warnings.push({ sentence });
  };
  if (slide.transition && slide.transition.type !== 'none') warnOfFile(text.pptx.transitions);
  if (holdsUnshown(joined)) warn(text.pptx.unshownObjects);
  for (const object of slide.objects) {
    const isDrawn = object.type === 'chart' && object.chartType !== 'counter' && object.visible !== false;
    if (isDrawn) warn(text.pptx.chartShapes, object.id);
    if (object.type === 'image' && object.file && object.crop) warn(text.pptx.wholeImage, object.id);
  }
  // The plan comes before the building, because it decides which state of the slide gets drawn and
  // which objects count as moving.
  const motion = plannedMotion(joined, deck.join, deck.layers?.has(slideId));
  warnOfMotion(motion, slide.objects, warn);
  const built = await builtSlide(withMotion(joined, motion), { number, moving: movingObjects(motion, joined) }, deck);
  const lengths = await deck.lengths.on(built);
  return slideParts(built, number, deck, deck.layouts, { builds: motion.builds, lengths, warn });
}

/** What PowerPoint plays is written as its author sees it: what leaves in a step has to be there. */
function withMotion(joined: JoinedSlide, { builds, settled }: PlannedMotion): JoinedSlide {
  // With no builds the slide stands as after its last step. With builds it stands as at its start,
  // except for settled objects, which take their nodes from the end.
  if (builds.size === 0) return afterItsSteps(joined);
  const { scene } = joined;
  if (settled.size === 0) return standingAs(joined, scene);
  const after = groupedBy(afterItsSteps(joined).finalScene.nodes, authoredId);
  // Several nodes can come from one authored object. The first of them is replaced by all its
  // final nodes, and the entry is then deleted, so the others give nothing and no node is written
  // twice. Replacing in place keeps the order of the scene.
  const nodes = scene.nodes.flatMap((node) => {
    const id = authoredId(node);
    if (!settled.has(id)) return [node];
    const found = after.get(id) ?? [];
    after.delete(id);
    return found;
  });
  return standingAs(joined, { ...scene, nodes });
}

/** What has faded out is hidden, as all that has left otherwise is. Its links would be followed. */
function afterItsSteps(joined: JoinedSlide): JoinedSlide {
  const { slide, finalScene } = joined;
  const isAway = awayIn(slide);
  // If nothing has left, the slide is handed back as it is, with its layout issues too.
  if (!finalScene.nodes.some(isAway)) return joined;
  const nodes = finalScene.nodes.map((node) => (isAway(node) ? { ...node, visible: false } : node));
  return standingAs(joined, { ...finalScene, nodes });
}

function movingObjects({ builds }: PlannedMotion, { slide }: JoinedSlide): ReadonlySet<string> {
  // An object with several builds appears here more than once; the set below keeps it once. The
  // hierarchy is expanded first, so the ids are not just those that the builds name.
  const built = [...builds.values()].flat().map(({ objectId }) => objectId);
  return new Set(new ObjectHierarchy(slide.objects).expand(built).map(({ id }) => id));
}

/**
 * Puts the chosen scene in the place of finalScene, while scene stays that of the start. The
 * fields are copied by name, so a new one of JoinedSlide has to be added here or it gets lost.
 * Layout issues are emptied, and models is left out altogether when there are none, not set to
 * undefined.
 */
function standingAs(joined: JoinedSlide, finalScene: SlideScene): JoinedSlide {
  const { slideId, slide, scene, sceneRevision, resources, models, actions } = joined;
  const given = { slideId, slide, scene, sceneRevision, resources, actions, ...(models && { models }) };
  return { ...given, finalScene, layoutIssues: [] };
}
