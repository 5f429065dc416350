/**
 * The caret of the words that are typed on the slide. The browser scales its own with the slide until nobody sees it, so
 * this one lies over the slide: as high as the letters, turned with them, and always as wide.
 */
import type { Point } from '@velmora/core/objects/records/property-values';
import { paintTogether } from '../paint-together.ts';

interface CaretLine {
  readonly middle: Point;
  readonly height: number;
}

export interface CaretPlace {
  /** Where the slide begins on the screen, and how large its units are. */
  readonly origin: Point;
  readonly scale: number;
  /** Of the words, in degrees. */
  readonly rotation: number;
}

export class DrawnCaret {
  readonly #words: HTMLElement;
  readonly #placeNow: () => CaretPlace;
  readonly #element = document.createElement('div');
  readonly #ends: (() => void)[];
  readonly #painting = paintTogether(() => this.#paint());
  #shown: CaretLine | undefined;
  /**
   * Where a line breaks, the end of the one and the beginning of the other are the same place in the words. The caret
   * belongs to the line that was pressed on, or that the keys came from.
   */
  #near: Point | undefined;

  constructor(words: HTMLElement, overlays: HTMLElement, placeNow: () => CaretPlace) {
    this.#words = words;
    this.#placeNow = placeNow;
    this.#element.className = 'materialized-caret';
    overlays.append(this.#element);
    words.style.caretColor = 'transparent';
    const press = ({ clientX: x, clientY: y }: PointerEvent): void => void (this.#near = { x, y });
    const key = ({ key }: KeyboardEvent): void => void (this.#near = this.#expected(key));
    words.addEventListener('pointerdown', press);
    words.addEventListener('keydown', key, { capture: true });
    for (const name of ['focus', 'blur']) words.addEventListener(name, this.paint);
    document.addEventListener('selectionchange', this.paint);
    this.#ends = [
      () => words.removeEventListener('pointerdown', press),
      () => words.removeEventListener('keydown', key, { capture: true }),
      () => ['focus', 'blur'].forEach((name) => words.removeEventListener(name, this.paint)),
      () => document.removeEventListener('selectionchange', this.paint),
    ];
    this.paint();
  }

  readonly paint = (): void => this.#painting.ask();

  end(): void {
    this.#painting.end();
    for (const end of this.#ends) end();
    this.#element.remove();
  }

  #paint(): void {
    const place = this.#placeNow();
    const found = this.#find(place.rotation);
    this.#element.hidden = !found;
    this.#shown = found?.line;
    if (!found) return;
    const { line, color } = found;
    const { origin, scale, rotation } = place;
    const { style } = this.#element;
    style.left = `calc(${(line.middle.x - origin.x) / scale} * var(--vq-unit))`;
    style.top = `calc(${(line.middle.y - origin.y) / scale} * var(--vq-unit))`;
    style.height = `calc(${line.height / scale} * var(--vq-unit))`;
    style.rotate = `${rotation}deg`;
    style.background = color;
    for (const blinking of this.#element.getAnimations()) blinking.currentTime = 0; // seen at once where it went
  }

  #find(rotation: number): { readonly line: CaretLine; readonly color: string } | undefined {
    const root = this.#words.getRootNode() as ShadowRoot & Pick<Document, 'getSelection'>;
    const { anchorNode, anchorOffset, focusNode: node, focusOffset: offset = 0 } = root.getSelection() ?? {};
    const isCaret = node === anchorNode && offset === anchorOffset;
    const hasKeys = root.activeElement === this.#words && !this.#words.matches('.ProseMirror-hideselection');
    if (!node || !isCaret || !hasKeys || !this.#words.contains(node)) return undefined;
    const lines = caretBoxes(node, offset).map((box) => caretLine(box, rotation));
    const near = this.#near;
    const line = near
      ? lines.toSorted((a, b) => across(a.middle, near, rotation) - across(b.middle, near, rotation))[0]
      : lines.at(-1);
    const element = node instanceof Element ? node : node.parentElement!;
    return line && { line, color: getComputedStyle(element).color };
  }

  /** Near which place a key leaves the caret, when that isn't simply behind what is before it. */
  #expected(key: string): Point | undefined {
    const shown = this.#shown;
    if (!shown) return undefined;
    if (key === 'Home' || key === 'End') return shown.middle;
    const step = key === 'ArrowDown' ? 1 : key === 'ArrowUp' ? -1 : 0;
    if (step === 0) return undefined;
    const turned = (this.#placeNow().rotation * Math.PI) / 180;
    const { middle, height } = shown;
    return { x: middle.x - step * height * Math.sin(turned), y: middle.y + step * height * Math.cos(turned) };
  }
}

/** Two where a line breaks by itself. An empty paragraph has none but that of its end. */
function caretBoxes(node: Node, offset: number): readonly DOMRect[] {
  const range = document.createRange();
  range.setStart(node, offset);
  const boxes = [...range.getClientRects()];
  if (boxes.length > 0 || !(node instanceof Element)) return boxes;
  const beside = node.childNodes[offset] ?? node.childNodes[offset - 1];
  return beside instanceof Element ? [beside.getBoundingClientRect()] : [];
}

/** The box around a turned line tells where its middle is and, with the angle, how long the line is. */
function caretLine({ x, y, width, height }: DOMRect, rotation: number): CaretLine {
  const turned = (rotation * Math.PI) / 180;
  const [sine, cosine] = [Math.abs(Math.sin(turned)), Math.abs(Math.cos(turned))];
  return { middle: { x: x + width / 2, y: y + height / 2 }, height: sine > cosine ? width / sine : height / cosine };
}

/** How far two places are apart from line to line. */
function across(a: Point, b: Point, rotation: number): number {
  const turned = (rotation * Math.PI) / 180;
  return Math.abs((a.y - b.y) * Math.cos(turned) - (a.x - b.x) * Math.sin(turned));
}
