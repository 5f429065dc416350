/** Pictures, videos, icons, charts and 3D models that say nothing to somebody who can't see them. */
import type { ObjectType } from '../../objects/object-types.ts';
import { authoredId } from '../../objects/derived-ids.ts';
import type { SceneNode } from '../node-types.ts';
import { derivedNames } from '../nodes/node-base.ts';
import type { SlideScene } from '../types.ts';
import { inAdviceOrder, layoutAdvice, type LayoutAdvice } from './advice-record.ts';

/**
 * Gives one piece of advice for each visible node that altTextGap finds wanting, sorted by id so
 * that the order of the nodes doesn't matter.
 */
export function missingAltAdvice(slideId: string, { nodes }: Pick<SlideScene, 'nodes'>): LayoutAdvice[] {
  const advice = nodes.flatMap((node) => {
    const gap = node.visible ? altTextGap(node) : undefined;
    if (!gap) return [];
    const { id, type } = gap;
    const named = authoredId(node);
    // The message calls a web video a video, while the details keep the exact type.
    const values = { id: named, type: type === 'web-video' ? 'video' : type };
    // The names from derivedNames go along only where the reported id isn't the author's own.
    const details = { type, ...(id !== named && derivedNames(node)) };
    return [layoutAdvice('missing-alt', { slideId, objectId: id }, { code: 'layout.alt-text', values }, details)];
  });
  return inAdviceOrder(advice);
}

/** What of the node needs a description: itself, or the chart that it is a part of. */
function altTextGap(node: SceneNode): { readonly id: string; readonly type: ObjectType } | undefined {
  // Comes before the switch, so a chart's part is reported as the chart whatever type the part
  // has.
  if (node.unnamedChart !== undefined) return { id: node.unnamedChart, type: 'chart' };
  const { id, type } = node;
  switch (type) {
    case 'icon':
      // For icons only an undefined description counts as missing; isDescribed isn't asked.
      return node.icon !== undefined && !node.unread && node.description === undefined ? { id, type } : undefined;
    case 'image':
    case 'video':
      return node.empty || isDescribed(node) ? undefined : { id, type };
    case 'web-video':
    case 'model':
      return isDescribed(node) ? undefined : { id, type };
    default:
      return undefined;
  }
}

function isDescribed({ alt = '', decorative }: { readonly alt?: string; readonly decorative: boolean }): boolean {
  // Blanks alone don't describe anything: an alt of two spaces counts as missing unless the node
  // is decorative.
  return decorative || alt.trim() !== '';
}
