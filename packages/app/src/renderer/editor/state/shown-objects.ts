/** The slide that the editor shows, its objects and which of them can be selected. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { firstWordsOf, slideTitle } from '@velmora/core/scene/words/plain-text';
import type { SlideSize } from '@velmora/core/themes/records';
import type { RuntimeState } from '../../session/runtime-state.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { runtimeNow } from './editor-page.ts';

export function activeSlideOf({ snapshot }: Pick<RuntimeState, 'snapshot'>): ResolvedSlide | null {
  if (!snapshot) return null;
  const { activeSlideId } = snapshot.document.selection;
  return (activeSlideId !== null && slideOf({ snapshot }, activeSlideId)) || null;
}

const slidesById = new WeakMap<readonly ResolvedSlide[], ReadonlyMap<string, ResolvedSlide>>();

/** Every row and every slide in the list asks for one, whenever something changes: nobody looks through the whole deck. */
export function slideOf({ snapshot }: Pick<RuntimeState, 'snapshot'>, slideId: string): ResolvedSlide | undefined {
  const slides = snapshot?.document.presentation.slides;
  if (!slides) return undefined;
  let byId = slidesById.get(slides);
  if (!byId) slidesById.set(slides, (byId = new Map(slides.map((slide) => [slide.id, slide]))));
  return byId.get(slideId);
}

const titles = new WeakMap<ResolvedSlide, string>();

export function titleOf(slide: ResolvedSlide): string {
  let title = titles.get(slide);
  if (title === undefined) titles.set(slide, (title = firstWordsOf(slideTitle(slide, {})?.text ?? '', {})));
  return title;
}

const FIRST_SIZE: SlideSize = { width: 1920, height: 1080 };

export function slideSizeOf({ snapshot, surfaceRender }: Pick<RuntimeState, 'snapshot' | 'surfaceRender'>): SlideSize {
  return (snapshot?.master?.document ?? surfaceRender?.master)?.size ?? FIRST_SIZE;
}

export const activeSlide = (): ResolvedSlide | null => activeSlideOf(runtimeNow());

/** What "select all" and Tab reach: whatever stands at the top of the slide, is seen and isn't locked. */
export function selectableObjects(slide = activeSlide()): readonly SlideObject[] {
  if (!slide) return [];
  const hierarchy = slideHierarchy(slide);
  return (hierarchy.children.get(undefined) ?? []).filter(
    ({ id, type }) => !isFixedObjectType(type) && hierarchy.isVisible(id) && !hierarchy.hasFlag(id, 'locked'),
  );
}

export function selectedObjectsOf(slide: ResolvedSlide | null, objectIds: readonly string[]): readonly SlideObject[] {
  if (!slide || objectIds.length === 0) return [];
  const hierarchy = slideHierarchy(slide);
  return objectIds.flatMap((id) => hierarchy.get(id) ?? []);
}

/** By itself, whatever the groups around it say. What a theme locks on its slides is free while the theme is edited. */
export function isLockedItself(object: SlideObject, { provenance }: Pick<ResolvedSlide, 'provenance'>): boolean {
  return ('locked' in object && object.locked === true) || isLockedOnSlides(object.id, provenance);
}

export const isLockedOnSlides = (id: string, { objects }: ResolvedSlide['provenance']): boolean =>
  ownEntry(objects, id)?.lockedOnSlides === true;
