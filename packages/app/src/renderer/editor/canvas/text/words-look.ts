/** How an object draws its words, for the editor that takes their place: it formats them by this, and draws tables. */
import { drained } from '@velmora/core/base/resumable';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { resolvedSceneNodes } from '@velmora/core/scene/build/node-memo';
import type { MarkStyles, PaintedTextStyle, SceneNode, TableNode } from '@velmora/core/scene/node-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { TableLook, TextEditorOptions, WordLook } from '../../../rich-text-editor/editor-options.ts';

export function wordsLook(plan: AnimationScene, object: SlideObject): Pick<TextEditorOptions, 'look' | 'table'> {
  const { nodes } = drained(resolvedSceneNodes([standingAlone(object)], plan.context));
  const node: SceneNode | undefined = nodes.find(({ id }) => id === object.id);
  if (node?.type === 'table' && object.type === 'table') {
    return { look: lookOf(node), table: tableLookOf(node, object.minRowHeights) };
  }
  if (node?.type === 'text') return { look: { ...lookOf(node), isOnPath: node.textPath !== undefined } };
  const words = node?.type === 'shape' ? (node.text ?? node.emptyText) : undefined;
  return words ? { look: lookOf(words) } : {};
}

/** Groups have no say in how words look. What stands alone already has been drawn, and isn't again. */
function standingAlone(object: SlideObject): SlideObject {
  if (!('parent' in object)) return object;
  const { parent: _, ...alone } = object as SlideObject & { readonly parent?: string };
  return alone as SlideObject;
}

/** The words make their rows high enough by themselves: only what the author has asked for beyond that is told. */
function tableLookOf(node: TableNode, rowHeights: readonly number[] = []): TableLook {
  const { columnWidths, strokeWeight, strokeStyle, gridlines, headerRow, headerColumn, style } = node;
  const isRightToLeft = style.direction === 'rtl';
  return { columnWidths, rowHeights, strokeWeight, strokeStyle, gridlines, headerRow, headerColumn, isRightToLeft };
}

interface Wording {
  readonly style: PaintedTextStyle;
  readonly marks: MarkStyles;
  readonly unknownRoles?: readonly string[];
}

function lookOf({ style, marks, unknownRoles }: Wording): WordLook {
  return {
    weights: { text: style.fontWeight, bold: marks.bold?.fontWeight },
    isItalic: style.fontStyle === 'italic',
    color: style.color,
    isRightToLeft: style.direction === 'rtl',
    marks,
    unknownRoles,
  };
}
