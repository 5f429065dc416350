/**
 * Slides are drawn from the very objects that the document shows, and a large presentation has many. So a whole
 * snapshot says them once: sections whose objects are those of their slide go without them.
 */
import type { DrawnSurface, ProjectionSlide } from '../contracts/runtime-snapshot.ts';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { changeOf } from './changes.ts';

export function withoutObjectsOfSlides<Surface extends DrawnSurface>(
  surface: Surface,
  slides: readonly ResolvedSlide[],
): Surface {
  return withSections(surface, slides, (section, slide) => {
    const { animationScene } = section;
    if (!animationScene || changeOf(slide.objects, animationScene.objects)) return section;
    const { objects: _, ...scene } = animationScene;
    return { ...section, animationScene: scene as typeof animationScene };
  });
}

export function withObjectsOfSlides<Surface extends DrawnSurface>(
  surface: Surface,
  slides: readonly ResolvedSlide[],
): Surface {
  return withSections(surface, slides, (section, slide) => {
    const { animationScene } = section;
    if (!animationScene || 'objects' in animationScene) return section;
    return { ...section, animationScene: { ...(animationScene as object), objects: slide.objects } as never };
  });
}

function withSections<Surface extends DrawnSurface>(
  surface: Surface,
  slides: readonly ResolvedSlide[],
  change: (section: ProjectionSlide, slide: ResolvedSlide) => ProjectionSlide,
): Surface {
  const byId = new Map(slides.map((slide) => [slide.id, slide]));
  const sections = surface.projection.slides.map((section) => {
    const slide = byId.get(section.slideId);
    return slide ? change(section, slide) : section;
  });
  return { ...surface, projection: { ...surface.projection, slides: sections } };
}
