/**
 * What the letters of a 3D text are made of. Letters made of the same source are the same, so the source's digest names
 * their file, and tells whether a model that was built of a text still shows its words.
 *
 * Where the text stands, how it is turned and which colours its roles have now, the letters don't know.
 */
import { Carried, Memo } from '../../base/caches/carried.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { domainHash } from '../../base/digests.ts';
import { canonicalJson } from '../../base/json/write-json.ts';
import type { ResolvedSlide } from '../resolution-types.ts';
import type { SceneNode, TextNode } from '../node-types.ts';
import type { SlideScene } from '../types.ts';

/** What shapes letters beside their text. */
export interface LetterSetting {
  readonly locale: string;
  /** Another one for other fonts, or other files of theirs. */
  readonly fonts: string;
}

export function textModelSource(node: TextNode, { locale, fonts }: LetterSetting): object {
  const { content, fields, frame, inset, textPath, fitsWidth, style, marks } = node;
  const { dropShadow: _shadow, textStroke: _stroke, fill: _fill, ...letters } = style;
  const isHighAtWill = style.columnCount === 1 && !textPath;
  return {
    content,
    fields: fields ?? {},
    locale,
    fonts,
    style: letters,
    marks,
    ...((!fitsWidth || textPath) && { width: rounded(frame.width) }),
    ...(!isHighAtWill && { height: rounded(frame.height) }),
    ...(inset && { inset }),
    ...(textPath && { textPath }),
  };
}

/** Frames are computed: the last digits may differ although nothing did. */
const rounded = (length: number): number => Math.round(length * 1000) / 1000;

/** As `built-from` names it in files. */
export function textModelMark(node: TextNode, setting: LetterSetting): string {
  const digest = domainHash('velmora-text-model', [canonicalJson(textModelSource(node, setting))]);
  return `velmora/text-model/letters-1:sha256:${digest}`;
}

/** The letters of a text, extruded by the application itself. */
export interface LetterModel {
  readonly objectId: string;
  /** The name of their file. */
  readonly file: string;
  /** In font sizes. */
  readonly depth: number;
  readonly bevel: number;
}

export function letterModel(node: TextNode, setting: LetterSetting): LetterModel | undefined {
  const { id, model } = node;
  if (!model?.extrusion || node.empty) return undefined;
  const { depth, bevel } = model.extrusion;
  const source = textModelSource(node, setting);
  const digest = domainHash('velmora-letter-model-3', [canonicalJson({ source, depth, bevel })]);
  return { objectId: id, file: `${digest}.glb`, depth, bevel };
}

/** The 3D texts of a slide, and what of their models is there. */
export interface SlideLetters {
  /** The slide with the models that show its words. */
  readonly slide: ResolvedSlide;
  /** Letters that nobody has made yet. */
  readonly wanted: readonly LetterModel[];
}

interface ModelledTexts {
  readonly letters: readonly LetterModel[];
  /** Those whose model in the presentation's folder shows their words. */
  readonly fresh: readonly string[];
}

const isModelled = (node: SceneNode): node is TextNode => node.type === 'text' && node.model !== undefined;
const lettered = new Carried<ResolvedSlide, { readonly key: string; readonly slide: ResolvedSlide }>();

const modelled = new Carried<Pick<SlideScene, 'nodes'>, readonly TextNode[]>();
const sources = new Memo<ResolvedSlide, ModelledTexts>();

export function modelledTexts(scene: Pick<SlideScene, 'nodes'>): readonly TextNode[] {
  let texts = modelled.get(scene);
  if (!texts) modelled.set(scene, (texts = scene.nodes.filter(isModelled)));
  return texts;
}

function modelledTextsOf(
  slide: ResolvedSlide,
  texts: readonly TextNode[],
  locale: string,
  fonts: string,
): ModelledTexts {
  const setting = { locale, fonts };
  return {
    letters: texts.flatMap((text) => letterModel(text, setting) ?? []),
    fresh: texts.flatMap((text) => (isFresh(text, slide, setting) ? [text.id] : [])),
  };
}

/** @param isMade whether the file with these letters is there. Nothing for a slide without 3D texts */
export function slideLetters(
  slide: ResolvedSlide,
  scene: Pick<SlideScene, 'nodes'>,
  setting: LetterSetting,
  isMade: (file: string) => boolean,
): SlideLetters | undefined {
  const texts = modelledTexts(scene);
  if (texts.length === 0) return undefined;
  const { letters, fresh: textModels } = sources.get(slide, modelledTextsOf, texts, setting.locale, setting.fonts);
  const letterModels = Object.fromEntries(
    letters.flatMap(({ objectId, file }) => (isMade(file) ? [[objectId, file]] : [])),
  );
  const key = JSON.stringify([letterModels, textModels]);
  let known = lettered.get(slide);
  if (known?.key !== key) lettered.set(slide, (known = { key, slide: { ...slide, letterModels, textModels } }));
  return { slide: known.slide, wanted: letters.filter(({ objectId }) => !ownEntry(letterModels, objectId)) };
}

/** A model in the presentation's folder that was built of these words, in this look. */
function isFresh(text: TextNode, { objects }: ResolvedSlide, setting: LetterSetting): boolean {
  const object = objects.find(({ id }) => id === text.id);
  const model = object?.type === 'text' ? object.model : undefined;
  return model?.type === 'file' && model.builtFrom !== undefined && model.builtFrom === textModelMark(text, setting);
}
