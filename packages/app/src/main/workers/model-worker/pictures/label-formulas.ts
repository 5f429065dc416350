/**
 * Formulas in the words of a diagram, between `$$` and `$$`. The diagram library asks for them while it lays out the
 * diagram and waits for nothing, but setting one may load letters first. So the diagram is drawn twice: the first time
 * tells which formulas there are.
 */
import { hundredths } from '@velmora/core/base/numbers/rounding';
import type { Element } from '@xmldom/xmldom';
import type { ExtensionPlugin } from 'mermaid';
import { labelMath } from './formula.ts';
import { isElement, viewBoxOf } from './svg-tree.ts';

/** The class of what a formula draws: its letters are words like those around it. */
export const LABEL_FORMULA = 'velmora-formula';

type Box = NonNullable<ReturnType<NonNullable<ExtensionPlugin['inline']>[number]['box']>>;

interface LabelFormula {
  readonly code: string;
  readonly size: number;
}

export function labelFormulas() {
  let asked: LabelFormula[] = [];
  let boxes: ReadonlyMap<string, Box> = new Map();
  const keyOf = ({ code, size }: LabelFormula) => `${size} ${code}`;
  const extension: ExtensionPlugin = {
    id: 'velmora-formulas',
    inline: [
      {
        open: '$$',
        close: '$$',
        box(code, { font: { size } }) {
          asked.push({ code, size });
          return boxes.get(keyOf({ code, size }));
        },
      },
    ],
  };
  return {
    extension,
    /** Draws the diagram with the formulas as they are written, and tells them. */
    recording<Result>(draw: () => Result): { readonly result: Result; readonly formulas: readonly LabelFormula[] } {
      asked = [];
      return { result: draw(), formulas: asked };
    },
    /** What is no formula stays as it is written. */
    async drawing<Result>(wanted: readonly LabelFormula[], draw: () => Result): Promise<Result> {
      const made = new Map<string, Box>();
      for (const formula of wanted) {
        const key = keyOf(formula);
        const svg = made.has(key) ? null : await labelMath(formula.code);
        const box = svg && boxOf(svg, formula.size);
        if (box) made.set(key, box);
      }
      boxes = made;
      try {
        return draw();
      } finally {
        boxes = new Map();
      }
    },
  };
}

function boxOf(svg: Element, size: number): Box | null {
  const viewBox = viewBoxOf(svg.getAttribute('viewBox'));
  if (!viewBox) return null;
  const scale = size / 1000;
  const [x, y, width, height] = viewBox;
  const children = Array.from(svg.childNodes).flatMap((child) => (isElement(child) ? [fragmentOf(child)] : []));
  return {
    width: hundredths(width * scale),
    height: hundredths(height * scale),
    baseline: hundredths(-y * scale),
    node: {
      tag: 'g',
      attrs: { class: LABEL_FORMULA, transform: `scale(${scale}) translate(${-x},${-y})` },
      children,
    } as unknown as Box['node'],
  };
}

const KEPT = new Set(['d', 'transform', 'x', 'y', 'width', 'height', 'x1', 'x2', 'y1', 'y2', 'stroke-width']);

function fragmentOf(element: Element): object {
  const attributes = Array.from(element.attributes).filter(({ name }) => KEPT.has(name));
  return {
    tag: element.localName,
    attrs: Object.fromEntries(attributes.map(({ name, value }) => [name, value])),
    children: Array.from(element.childNodes).flatMap((child) => (isElement(child) ? [fragmentOf(child)] : [])),
  };
}
