/** What a picture behind a slide is told of the colour that lies below it. */
import { compositeColor, contrastRatio, type RgbaColor } from '../../base/colors/color-math.ts';
import { colorHex, resolvedColor } from '../../base/colors/colors.ts';
import type { ResolvedSlide } from '../../scene/resolution-types.ts';
import { shownBackground } from '../../scene/slide-facts.ts';
import { type MasterSchemes, schemeColorRoles, selectedScheme } from '../../themes/schemes.ts';

type ColoredSlide = Pick<ResolvedSlide, 'scheme' | 'background' | 'inheritedBackground'>;

const BLACK: RgbaColor = { r: 0, g: 0, b: 0, a: 1 };
const WHITE: RgbaColor = { r: 1, g: 1, b: 1, a: 1 };

/** Nothing where the slide shows no single colour. */
export function backgroundColorTreatment(
  slide: ColoredSlide,
  schemes: MasterSchemes,
  transparent: boolean,
): string | undefined {
  const color = solidBackground(slide, schemes);
  if (!color) return undefined;
  const hex = colorHex(color);
  // On equal contrast white is taken. A dark slide such as #102030 gets white marks.
  const marks = contrastRatio(color, BLACK) > contrastRatio(color, WHITE) ? 'black (#000000)' : 'white (#ffffff)';
  const space = transparent
    ? 'Make all empty space fully transparent. No backing rectangle, paper, wash, gradients, vignette or exterior glow.'
    : `Use a perfectly flat, solid ${hex} background. Keep all negative space exactly ${hex}, with no paper texture, gray wash, gradients, vignette or glow. Keep the marks distinct; the slide controls the image opacity.`;
  return [
    'Color treatment where the style and subject leave colors unspecified:',
    `Use ${marks} marks for contrast with the slide background (${hex}). ${space}`,
  ].join('\n');
}

function solidBackground(slide: ColoredSlide, schemes: MasterSchemes): RgbaColor | undefined {
  const scheme = selectedScheme(schemes, slide.scheme);
  if (!scheme) return undefined;
  const roles = schemeColorRoles(scheme);
  // The theme's own background shows where the slide has no fill, and through a fill that is
  // translucent.
  const below = resolvedColor('background', roles);
  const fill = shownBackground(slide)?.fill ?? { type: 'none' };
  // Gradients and other fills have no one colour that a prompt could name.
  if (fill.type !== 'none' && fill.type !== 'solid') return undefined;
  const color = fill.type === 'none' ? below : resolvedColor(fill.color, roles);
  // A translucent fill is mixed with what lies below it, since the prompt has to name the colour
  // that is seen and not the one that was set.
  const seen = color && color.a < 1 && below ? compositeColor(color, below) : color;
  // A result that is still translucent, as when nothing is found below the fill, counts as no
  // single colour, and the prompt then gets no treatment.
  return seen?.a === 1 ? seen : undefined;
}
