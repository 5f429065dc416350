/** Pictures that are shown with more pixels than they have, and so look soft. */
import { positiveFinite, hundredths } from '../../base/numbers/rounding.ts';
import { authoredId } from '../../objects/derived-ids.ts';
import { derivedNames } from '../nodes/node-base.ts';
import { drawnPictureSize } from '../picture-box.ts';
import type { SlideScene } from '../types.ts';
import { inAdviceOrder, layoutAdvice, type LayoutAdvice, type ResourceLookup } from './advice-record.ts';

/** Up to here nobody sees it from where an audience sits. */
const ENLARGEMENT_THRESHOLD = 1.5;

/**
 * Compares the width each picture is drawn at with the width it has, and tells those drawn more
 * than 1.5 times as wide. A node that is hidden, empty, or without a usable picture adds nothing.
 */
export function imageEnlargedAdvice(
  slideId: string,
  { nodes }: Pick<SlideScene, 'nodes'>,
  resourceOf: ResourceLookup,
): LayoutAdvice[] {
  const advice = nodes.flatMap((node) => {
    if ((node.type !== 'image' && node.type !== 'video') || !node.visible || node.empty) return [];
    const isPoster = node.type === 'video';
    // A video has no pixels of its own to judge here, so its poster stands in for it and is looked
    // up as one.
    const reference = isPoster ? node.poster : node.target;
    const record = reference && resourceOf(reference, isPoster ? 'poster' : 'image');
    // A record without a mime type fails this test too.
    const isPicture = record?.status === 'available' && record.mime?.startsWith('image/') && record.mime !== SVG;
    const { size } = record ?? {};
    // The width is a divisor below, so zero or a size that isn't finite must stop here.
    if (!isPicture || !size || !positiveFinite(size.width) || !positiveFinite(size.height)) return [];

    const { frame, scaleMode, crop } = node;
    const natural = { width: size.width, height: size.height };
    const scale = drawnPictureSize(frame, natural, { scaleMode, crop }).width / natural.width;
    // Exactly 1.5 isn't told. The negated comparison also drops a scale that is NaN, and the
    // unrounded value decides.
    if (!(scale > ENLARGEMENT_THRESHOLD)) return [];
    const source = isPoster ? 'poster' : 'content';
    const effectiveScale = hundredths(scale);
    const values = { id: authoredId(node), poster: isPoster, scale: effectiveScale };
    const details = {
      source,
      natural,
      renderedFrame: { width: frame.width, height: frame.height },
      scaleMode,
      cropScale: crop.scale,
      effectiveScale,
      threshold: ENLARGEMENT_THRESHOLD,
      ...derivedNames(node),
    };
    const subject = { slideId, objectId: node.id, part: source };
    return [layoutAdvice('image-enlarged', subject, { code: 'layout.enlarged', values }, details)];
  });
  return inAdviceOrder(advice);
}

/**
 * Drawn from outlines, so enlarging it doesn't make it soft.
 */
const SVG = 'image/svg+xml';
