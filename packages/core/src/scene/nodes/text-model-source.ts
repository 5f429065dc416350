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
  readonly fonts: LetterFonts;
}

export interface LetterFonts {
  /** Another one when anything about the fonts of the theme has changed. */
  readonly key: string;
  /** Another text for another family, or other files of it. */
  readonly of: (font: string) => string;
}

interface TextModelSource {
  readonly letters: object;
  /** Where they stand. In font sizes, as the letters themselves: a text that is only made larger keeps them. */
  readonly layout: object;
}

function textModelSource(node: TextNode, { locale, fonts }: LetterSetting): TextModelSource {
  const { content, fields, frame, inset = 0, textPath, fitsWidth, style, marks } = node;
  const { fontFamily, fontSize, columnCount } = style;
  const relative = (length: number): number => Math.round((length / fontSize) * 1e6) / 1e6;
  const { fontStyle, numberSpacing, kerning, fontWeight, color, case: letterCase, bulletStyles } = style;
  const { align, direction, verticalAlign, lineHeight, tracking } = style;
  const isHighAtWill = columnCount === 1 && !textPath;
  const ofMarks = Object.values(marks).flatMap((mark) => mark.fontFamily ?? []);
  const used = new Set([fontFamily, ...ofMarks, ...(content.includes('`') ? ['mono'] : [])]);
  return {
    letters: {
      content,
      fields: fields ?? {},
      locale,
      fonts: Array.from(used, fonts.of),
      style: { fontStyle, numberSpacing, kerning, fontWeight, color, letterCase, bulletStyles },
      marks,
    },
    layout: {
      align,
      direction,
      verticalAlign,
      lineHeight,
      tracking,
      textPath,
      ...(HAS_FIXED_LENGTHS.test(content) && { fontSize }),
      ...(columnCount > 1 && { columnCount, columnGutter: relative(style.columnGutter) }),
      ...((!fitsWidth || textPath) && { width: relative(frame.width) }),
      ...(!isHighAtWill && { height: relative(frame.height) }),
      inset: relative(inset),
      paddings: [relative(style.paddingTop), relative(style.paddingBottom)],
      paragraphSpacing: relative(style.paragraphSpacing),
      listIndent: relative(style.listIndent),
    },
  };
}

/** Quotes and rules: their lines are as wide in large texts as in small ones. */
const HAS_FIXED_LENGTHS = /^\s*(?:>|(?:[-*_]\s*){3,}$)/m;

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
  /** The same for the same letters in another box. */
  readonly shape: string;
  /** In font sizes. */
  readonly depth: number;
  readonly bevel: number;
}

export function letterModel(node: TextNode, setting: LetterSetting): LetterModel | undefined {
  const { id, model } = node;
  if (!model?.extrusion || node.empty) return undefined;
  const { depth, bevel } = model.extrusion;
  const source = textModelSource(node, setting);
  const digest = domainHash('velmora-letter-model-5', [
    canonicalJson({ source, fontSize: node.style.fontSize, depth, bevel }),
  ]);
  const shape = domainHash('velmora-letter-shape', [canonicalJson({ letters: source.letters, depth, bevel })]);
  return { objectId: id, file: `${digest}.glb`, shape, depth, bevel };
}

/** The file to show for these letters: that of the same ones in another box, until their own is made. */
export type ShownLetters = (letters: LetterModel) => string | undefined;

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

function modelledTextsOf(slide: ResolvedSlide, texts: readonly TextNode[], setting: LetterSetting): ModelledTexts {
  return {
    letters: texts.flatMap((text) => letterModel(text, setting) ?? []),
    fresh: texts.flatMap((text) => (isFresh(text, slide, setting) ? [text.id] : [])),
  };
}

/** Nothing for a slide without 3D texts. */
export function slideLetters(
  slide: ResolvedSlide,
  scene: Pick<SlideScene, 'nodes'>,
  setting: LetterSetting,
  shownLetters: ShownLetters,
): SlideLetters | undefined {
  const texts = modelledTexts(scene);
  if (texts.length === 0) return undefined;
  const { locale, fonts } = setting;
  const make = (): ModelledTexts => modelledTextsOf(slide, texts, setting);
  const { letters, fresh: textModels } = sources.get<unknown[]>(slide, make, texts, locale, fonts.key);
  const letterModels: Record<string, string> = Object.fromEntries(
    letters.flatMap((each) => {
      const file = shownLetters(each);
      return file === undefined ? [] : [[each.objectId, file]];
    }),
  );
  const key = JSON.stringify([letterModels, textModels]);
  let known = lettered.get(slide);
  if (known?.key !== key) lettered.set(slide, (known = { key, slide: { ...slide, letterModels, textModels } }));
  return {
    slide: known.slide,
    wanted: letters.filter(({ objectId, file }) => ownEntry(letterModels, objectId) !== file),
  };
}

/** A model in the presentation's folder that was built of these words, in this look. */
function isFresh(text: TextNode, { objects }: ResolvedSlide, setting: LetterSetting): boolean {
  const object = objects.find(({ id }) => id === text.id);
  const model = object?.type === 'text' ? object.model : undefined;
  return model?.type === 'file' && model.builtFrom !== undefined && model.builtFrom === textModelMark(text, setting);
}
