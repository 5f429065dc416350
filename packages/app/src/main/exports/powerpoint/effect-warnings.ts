/** What PowerPoint has no word for. Such objects come without it, and the author is told. */
import { text } from '@velmora/core/interface/text/current-text';
import type { FlatNode } from '@velmora/core/scene/node-types';

/** The sentences for the object and the groups around it, each once. */
export function unsupportedEffects(node: FlatNode): readonly string[] {
  const { pptx } = text;
  const { clip, blur = 0, wipe, groups = [] } = node;
  const shadow = 'dropShadow' in node ? node.dropShadow : undefined;
  const isCut = (progress = 1) => progress < 1;
  const found: readonly (readonly [sentence: string, isThere: boolean])[] = [
    [pptx.groupMask, clip !== undefined || groups.some((group) => group.clip !== undefined)],
    [pptx.objectBlur, blur > 0],
    [pptx.groupOpacity, groups.some(({ opacity, fade = 1 }) => opacity * fade < 1)],
    [pptx.groupBlur, groups.some((group) => (group.blur ?? 0) > 0)],
    [pptx.groupTilt, groups.some(({ tilt }) => tilt !== undefined && (tilt.rotationX !== 0 || tilt.rotationY !== 0))],
    [pptx.wipe, isCut(wipe?.progress) || groups.some((group) => isCut(group.wipe?.wipe.progress))],
    [pptx.shadowSpread, (shadow?.spread ?? 0) > 0],
  ];
  return found.flatMap(([sentence, isThere]) => (isThere ? [sentence] : []));
}
