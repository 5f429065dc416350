/**
 * Words that are hard to read before what lies behind them, by the contrast that the accessibility guidelines (WCAG 2)
 * ask for. Only what is certain is told: any doubt about a colour leaves a text without a verdict, not with a false one.
 */
import {
  COLOR_EPSILON,
  compositeColor,
  contrastRatio,
  shownContrast,
  type RgbaColor,
} from '../../base/colors/color-math.ts';
import { colorHex, resolvedColor } from '../../base/colors/colors.ts';
import { lazily } from '../../base/caches/carried.ts';
import { hundredths } from '../../base/numbers/rounding.ts';
import { frameCorners, grownRegion } from '../../geometry/plane.ts';
import type { Polygon } from '../../geometry/polygons.ts';
import { authoredId } from '../../objects/derived-ids.ts';
import { flatScaleOf } from '../../objects/geometry/poses.ts';
import { shapeTextScene } from '../../objects/geometry/shape-outlines.ts';
import type { Frame } from '../../objects/records/property-values.ts';
import { runStyle } from '../../objects/paint/run-style.ts';
import { SCENE_BOLD_WEIGHT } from '../../objects/paint/type-sizes.ts';
import type { SceneNode, ShapeNode, TableNode, TextNode } from '../node-types.ts';
import { derivedNames } from '../nodes/node-base.ts';
import type { SlideScene } from '../types.ts';
import { inAdviceOrder, layoutAdvice, type LayoutAdvice, type ResourceLookup } from './advice-record.ts';
import { backdropColor, slideBackgroundColor, type Backdrop } from './backdrop/backdrop-color.ts';
import { backdropIndex } from './backdrop/backdrop-index.ts';
import { encloses } from './backdrop/covering.ts';
import { fillColor, isOpaque, TRANSPARENT, withOpacityOver } from './backdrop/fill-colors.ts';
import { pathLetterBands } from './backdrop/letter-bands.ts';
import { blurReach, drawnPlainly, grown, hasSize, onSlide, ownFrame, wordsBox } from './backdrop/places.ts';
import { insideShapeFill } from './backdrop/shape-outline.ts';
import { runsOfTable, runsOfText, type BackedRun } from './text-runs.ts';
import type { IsUnsettled } from './unsettled.ts';

export interface ContrastFinding {
  /** The run that reads worst. */
  readonly run: { readonly index: number; readonly marks: readonly string[] };
  readonly foreground: string;
  readonly background: string;
  readonly ratio: number;
  readonly requiredRatio: number;
  readonly size: number;
  readonly weight: number;
}

type WordsNode = TextNode | TableNode;

export function textContrastAdvice(
  slideId: string,
  scene: SlideScene,
  resourceOf: ResourceLookup,
  isUnsettled: IsUnsettled,
): LayoutAdvice[] {
  const backdrop = lazily((): Backdrop => ({
    scene,
    index: backdropIndex(scene, isUnsettled),
    background: slideBackgroundColor(scene, resourceOf),
    isUnsettled,
  }));
  const advice = scene.nodes.flatMap((node, index) => {
    const words = wordsOf(node);
    const backed = words && backedWords(scene, node, words);
    if (!backed || backed.runs.length === 0) return [];
    const behind = backdropColor(backdrop(), index, backed.regions);
    const finding = lowestContrastRun(scene, words, backed.runs, behind);
    if (!finding) return [];
    const { ratio, requiredRatio: required } = finding;
    const message = { code: 'layout.contrast', values: { id: authoredId(node), ratio, required } } as const;
    const details = { ...finding, ...derivedNames(node) };
    return [layoutAdvice('low-text-contrast', { slideId, objectId: node.id }, message, details)];
  });
  return inAdviceOrder(advice);
}

/** The words of a node that can be judged at all. */
function wordsOf(node: SceneNode): WordsNode | undefined {
  if (node.type !== 'text' && node.type !== 'table' && node.type !== 'shape') return undefined;
  const words = node.type === 'shape' ? shapeTextScene(node) : node;
  const isShown = node.visible && !node.unread && drawnPlainly(node) && hasSize(node);
  return isShown && words && !(words.type === 'text' && words.empty) ? words : undefined;
}

interface BackedWords {
  /** Where the words may lie on the slide. */
  readonly regions: readonly Polygon[];
  readonly runs: readonly BackedRun[];
}

function backedWords(scene: SlideScene, node: SceneNode, words: WordsNode): BackedWords | undefined {
  if (words.type === 'table') {
    const runs = runsOfTable(scene, words);
    return runs && { regions: [inside(words, ownFrame(words))], runs };
  }
  if (words.textPath && words.strokeWeight) return undefined; // the path runs through its letters
  const regions = words.textPath ? pathLetterBands(words) : [inside(words, wordsBox(words))];
  const fill = node.type === 'shape' ? shapeFillBehind(scene, node, regions) : ownFill(scene, words, regions);
  const runs = fill && runsOfText(words, fill);
  return runs && regions.length > 0 ? { regions, runs } : undefined;
}

/** Transparent without a fill; nothing where the words aren't wholly on it. */
function shapeFillBehind(scene: SlideScene, shape: ShapeNode, regions: readonly Polygon[]): RgbaColor | undefined {
  const fill = fillColor(shape.fill, scene.colorRoles);
  if (!fill || fill.a === 0) return fill;
  return regions.every((region) => insideShapeFill(shape, grown(region, blurReach(shape)))) ? fill : undefined;
}

function ownFill(scene: SlideScene, text: TextNode, regions: readonly Polygon[]): RgbaColor | undefined {
  const fill = text.model ? TRANSPARENT : fillColor(text.fill, scene.colorRoles);
  if (!fill || fill.a === 0) return fill;
  const box = onSlide(text, frameCorners(ownFrame(text)));
  return regions.every((region) => encloses([box], region)) ? fill : undefined;
}

/** A box without its very edge, so that what only touches it isn't taken for something behind the words. */
function inside(node: WordsNode, box: Frame): Polygon {
  return onSlide(node, frameCorners(grownRegion(box, -0.01)));
}

// The words against their backdrop

/** Large letters read with less contrast, and bold ones count as large sooner. */
const LARGE = { size: 24, boldSize: 18.6667, ratio: 3 } as const;
const REQUIRED_RATIO = 4.5;

/** @param size in pixels of the slide, as the letters are drawn */
export function requiredContrast(size: number, weight: number): 3 | 4.5 {
  const isLarge = size >= LARGE.size || (weight >= SCENE_BOLD_WEIGHT && size >= LARGE.boldSize);
  return isLarge ? LARGE.ratio : REQUIRED_RATIO;
}

/** The run that fails by most. A run that can't be measured leaves the whole text without a verdict. */
function lowestContrastRun(
  { colorRoles: roles }: Pick<SlideScene, 'colorRoles'>,
  words: WordsNode,
  runs: readonly BackedRun[],
  backdrop: RgbaColor | undefined,
): ContrastFinding | undefined {
  const { style, marks, opacity } = words;
  const isModel = words.type === 'text' && words.model?.file && !words.model.stale;
  const { textStroke } = isModel ? {} : style;
  const stroke = textStroke && resolvedColor(textStroke.color, roles);
  if (textStroke && !stroke) return undefined;
  const visibleStroke = stroke && stroke.a > COLOR_EPSILON ? stroke : undefined;
  const scale = Math.abs(flatScaleOf(words).y);

  let worst: (ContrastFinding & { readonly exact: number }) | undefined;
  for (const run of runs) {
    const { fill } = run;
    const look = runStyle(run, style, marks, roles);
    const color = resolvedColor(look.color, roles);
    const laid = (ink: RgbaColor) =>
      withOpacityOver(compositeColor(ink, fill) ?? (visibleStroke && fill), opacity, backdrop);
    const behind = withOpacityOver(fill, opacity, backdrop);
    const letters = color && laid(color);
    const outline = visibleStroke ? laid(visibleStroke) : letters;
    if (!isOpaque(behind) || !isOpaque(letters) || !isOpaque(outline)) return undefined;

    const [byLetters, byOutline] = [contrastRatio(letters, behind), contrastRatio(outline, behind)];
    const exact = Math.max(byLetters, byOutline);
    const size = look.size * scale;
    const requiredRatio = requiredContrast(size, look.weight);
    if (exact >= requiredRatio || (worst && exact >= worst.exact)) continue;
    worst = {
      run: { index: run.index, marks: run.marks.filter((mark) => typeof mark === 'string') },
      foreground: colorHex(byOutline > byLetters ? outline : letters),
      background: colorHex(behind),
      ratio: shownContrast(exact, 2),
      requiredRatio,
      size: hundredths(size),
      weight: hundredths(look.weight),
      exact,
    };
  }
  if (!worst) return undefined;
  const { exact: _, ...finding } = worst;
  return finding;
}
