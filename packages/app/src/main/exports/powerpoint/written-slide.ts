/** One slide of the presentation as parts of the package, with its steps as far as PowerPoint can play them. */
import { text } from '@velmora/core/interface/text/current-text';
import { awayIn } from '@velmora/core/render/away-objects';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import type { SlideScene } from '@velmora/core/scene/types';
import type { MediaLengths } from './animation/media-lengths.ts';
import { plannedBuilds, warnOfNearestEffects } from './animation/plan-builds.ts';
import { NO_BUILDS } from './animation/build-record.ts';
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
  readonly lengths: MediaLengths;
}

/** @param number from 1, in the order of the export */
export async function writtenSlide(joined: JoinedSlide, number: number, deck: WrittenDeck): Promise<readonly Part[]> {
  const { slideId, slide } = joined;
  const warn: Warn = (sentence, objectId) =>
    deck.warnings.push({ sentence, slideId, ...(objectId !== undefined && { objectId }) });
  const warnOfFile = (sentence: string) => {
    if (!deck.warnings.some((warning) => warning.sentence === sentence)) deck.warnings.push({ sentence });
  };
  if (slide.transition && slide.transition.type !== 'none') warnOfFile(text.pptx.transitions);
  if (holdsUnshown(joined)) warn(text.pptx.unshownObjects);
  const planned = plannedBuilds(joined, deck.join, deck.layers?.has(slideId));
  if (!planned) warnOfFile(text.pptx.steps);
  const builds = planned ?? NO_BUILDS;
  warnOfNearestEffects(builds, slide.objects, warn);
  const built = await builtSlide(builds.size > 0 ? beforeItsSteps(joined) : afterItsSteps(joined), number, deck);
  const lengths = await deck.lengths.on(built);
  return slideParts(built, number, deck, deck.layouts, { builds, lengths, warn });
}

/** PowerPoint plays the steps, so what leaves in them has to be there: the slide is written as its author sees it. */
const beforeItsSteps = (joined: JoinedSlide): JoinedSlide => standingAs(joined, joined.scene);

/** What has faded out is hidden, as all that has left otherwise is. Its links would be followed. */
function afterItsSteps(joined: JoinedSlide): JoinedSlide {
  const { slide, finalScene } = joined;
  const isAway = awayIn(slide);
  if (!finalScene.nodes.some(isAway)) return joined;
  const nodes = finalScene.nodes.map((node) => (isAway(node) ? { ...node, visible: false } : node));
  return standingAs(joined, { ...finalScene, nodes });
}

function standingAs(joined: JoinedSlide, finalScene: SlideScene): JoinedSlide {
  const { slideId, slide, scene, sceneRevision, resources, models, actions } = joined;
  const given = { slideId, slide, scene, sceneRevision, resources, actions, ...(models && { models }) };
  return { ...given, finalScene, layoutIssues: [] };
}
