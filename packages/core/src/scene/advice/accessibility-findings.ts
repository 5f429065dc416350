/** The problems that the accessibility check lists and exports ask about: one for each kind and object. */
import type { Issue } from '../../issues/issue.ts';
import { isPresentedSlide, slideListNumbers } from '../../words/fields/slide-numbers.ts';
import type { AdviceKind } from './advice-record.ts';

/** In the order in which they are listed. */
export const ACCESSIBILITY_KINDS = [
  'missing-alt',
  'low-text-contrast',
  'image-enlarged',
] as const satisfies AdviceKind[];
export type AccessibilityKind = (typeof ACCESSIBILITY_KINDS)[number];

export interface AccessibilityFinding {
  /**
   * The issue's own id if it has one, otherwise kind, slide and object joined by colons.
   */
  readonly id: string;
  readonly kind: AccessibilityKind;
  readonly slideId: string;
  /** As lists of slides number it. */
  readonly slideNumber: number;
  /** The author's own object; what is derived from it counts as it. */
  readonly objectId: string;
  readonly contrast?: { readonly ratio: number; readonly required: number };
  /** How much larger than itself a picture is shown. */
  readonly scale?: number;
  /**
   * Set only on a missing-alt finding whose issue details give the type chart.
   */
  readonly chart?: true;
}

interface CheckedSlide {
  readonly id: string;
  readonly skipped?: boolean;
  readonly objects: readonly { readonly id: string }[];
}

/**
 * Filters the issues down to one finding for each kind, slide and object, then sorts them. Issues
 * on skipped or unknown slides are dropped.
 */
export function accessibilityFindings(
  issues: readonly Issue[],
  slides: readonly CheckedSlide[],
): readonly AccessibilityFinding[] {
  // Numbered from all slides, skipped ones included, before these are left out below.
  const numbers = slideListNumbers(slides);
  const presented = new Map(slides.filter(isPresentedSlide).map((slide) => [slide.id, slide]));
  const found = new Map<string, AccessibilityFinding>();
  for (const issue of issues) {
    const slide = presented.get(issue.slideId ?? '');
    const finding = slide && findingOf(issue, slide.id, numbers.get(slide.id)!);
    if (!finding) continue;
    const key = `${finding.kind}:${finding.slideId}:${finding.objectId}`;
    const known = found.get(key);
    // Only contrast is compared: a ratio of 2.4 replaces 3.1, while an equal or higher one changes
    // nothing. For the other kinds the first issue stays.
    const isWorse = known?.contrast && finding.contrast && finding.contrast.ratio < known.contrast.ratio;
    if (!known || isWorse) found.set(key, finding);
  }

  // The positions of a slide's objects, worked out once when sorting first asks for that slide.
  const places = new Map<string, ReadonlyMap<string, number>>();
  const placeOf = ({ slideId, objectId }: AccessibilityFinding) => {
    let onSlide = places.get(slideId);
    if (!onSlide) {
      onSlide = new Map(presented.get(slideId)!.objects.map(({ id }, index) => [id, index]));
      places.set(slideId, onSlide);
    }
    // An object that the slide doesn't list sorts behind all that it does.
    return onSlide.get(objectId) ?? onSlide.size;
  };
  // The order of ACCESSIBILITY_KINDS decides first, so moving an entry there reorders the
  // findings.
  const kindOf = ({ kind }: AccessibilityFinding) => ACCESSIBILITY_KINDS.indexOf(kind);
  return [...found.values()].sort(
    (a, b) => kindOf(a) - kindOf(b) || a.slideNumber - b.slideNumber || placeOf(a) - placeOf(b),
  );
}

function findingOf(issue: Issue, slideId: string, slideNumber: number): AccessibilityFinding | undefined {
  const { source, code, details = {} } = issue;
  const kind = ACCESSIBILITY_KINDS.find((each) => each === code);
  // Several derived objects name the same original and so share one key above, as b~1 and b~2 both
  // become b.
  const objectId = typeof details.original === 'string' ? details.original : issue.objectId;
  // Codes outside ACCESSIBILITY_KINDS end here, as do issues that concern no single object.
  if (source !== 'render' || !kind || objectId === undefined) return undefined;
  // Details are untyped, so each value is checked before it is used; a finding without usable
  // numbers is still listed, just without them.
  const { ratio, requiredRatio, effectiveScale, type } = details;
  return {
    id: issue.id ?? `${kind}:${slideId}:${objectId}`,
    kind,
    slideId,
    slideNumber,
    objectId,
    ...(kind === 'low-text-contrast' &&
      typeof ratio === 'number' &&
      typeof requiredRatio === 'number' && { contrast: { ratio, required: requiredRatio } }),
    ...(kind === 'image-enlarged' && typeof effectiveScale === 'number' && { scale: effectiveScale }),
    ...(kind === 'missing-alt' && type === 'chart' && { chart: true }),
  };
}
