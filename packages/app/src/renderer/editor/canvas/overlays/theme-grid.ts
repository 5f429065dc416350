/**
 * The grid of the theme and its guides lie on the slide's ground, behind the objects, so they are drawn in the slide's own
 * root. Lines that would stand too close to each other are left out; objects snap to them all the same.
 */
import { repeatedGuideLength } from '../../geometry/distances.ts';
import type { StaticGuide } from '../../geometry/snap-candidates.ts';

/** In pixels of the screen. */
const LEAST_GAP = 12;

const COLOR = 'color-mix(in srgb,var(--color-guide),transparent 70%)';

export function createThemeGrid(slide: ShadowRoot): (guides: readonly StaticGuide[], scale: number) => void {
  const sheet = new CSSStyleSheet();
  slide.adoptedStyleSheets = [...slide.adoptedStyleSheets, sheet];
  let known = '';
  return (guides, scale) => {
    const drawn = guides.flatMap((guide) => gridLines(guide, scale)).join();
    if (drawn === known) return;
    known = drawn;
    sheet.replaceSync(drawn && gridStyles(drawn));
  };
}

function gridLines({ axis, position, repeat }: StaticGuide, scale: number): readonly string[] {
  const line = 1 / scale;
  if (!repeat) {
    const box = axis === 'x' ? `${position}px 0/${line}px 100%` : `0 ${position}px/100% ${line}px`;
    return [`linear-gradient(${COLOR},${COLOR}) ${box} no-repeat`];
  }
  if (repeat.step * scale < LEAST_GAP) return [];
  const along = repeatedGuideLength(position, repeat) - 1 + line;
  const [side, place, size] =
    axis === 'x' ? ['right', `${position}px 0`, `${along}px 100%`] : ['bottom', `0 ${position}px`, `100% ${along}px`];
  const lines = `repeating-linear-gradient(to ${side},${COLOR} 0 ${line}px,transparent ${line}px ${repeat.step}px)`;
  return [`${lines} ${place}/${size} no-repeat`];
}

const gridStyles = (lines: string): string => `
.vq-scene-slide{isolation:isolate}
.vq-scene-slide>:is(.vq-scene-fill,.vq-scene-background){z-index:-1}
.vq-scene-slide::after{content:'';position:absolute;z-index:-1;inset:0;background:${lines}}`;
