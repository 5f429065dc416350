/** A slide of the presentation as shapes of PowerPoint, from back to front. */
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import type { SceneNode } from '@velmora/core/scene/node-types';
import { deckContext, slideContext } from '@velmora/core/scene/build/slide-context';
import { shownBackground } from '@velmora/core/scene/slide-facts';
import { standsInScene3dLayer } from '@velmora/core/scene/built-scene';
import type { SceneBackgroundImage, SlideScene } from '@velmora/core/scene/types';
import { text } from '@velmora/core/interface/text/current-text';
import { notesPlainText } from '../../output/notes-text.ts';
import { withBakedScale } from './baked-scale.ts';
import { addSlideObject } from './build-object.ts';
import { BACKGROUND_FILL_NAME, BACKGROUND_PICTURE_NAME } from './element-names.ts';
import { addShape, type ExportContext, type SlideContext } from './export-context.ts';
import { areaFill } from './gradients.ts';
import { addSoundtrack } from './media/media-elements.ts';
import { addPicture } from './media/picture-element.ts';
import { pictureRecord } from './media/picture-records.ts';
import { shownPicture } from './media/pictures.ts';
import { addScene3dLayer, modeledTexts } from './media/scene3d-layer.ts';
import { filledBox, place } from './package/shape-tree.ts';
import type { BuiltSlide, Warn } from './slide-records.ts';

/**
 * Shapes pile up in the order in which they are added, so each step is awaited before the next
 * begins: background, objects from back to front, soundtrack last. The helpers get the same slide
 * context and fill its list and maps, which are handed out at the end.
 */
export async function builtSlide(
  joined: JoinedSlide,
  { number, moving }: Pick<SlideContext, 'number' | 'moving'>,
  deck: ExportContext,
): Promise<BuiltSlide> {
  const { slideId, finalScene } = joined;
  const scene = writtenScene(finalScene);
  const slide: SlideContext = {
    deck,
    joined,
    scene,
    number,
    moving,
    warn: warnOnce(slideId, deck),
    shapes: [],
    pictures: new Map(),
    layouts: new Map(),
    played: new Map(),
  };
  // Has to come before any object, because addShape only appends and whatever is added first lies
  // at the back.
  await addBackground(slide);
  const modeled = modeledTexts(scene.nodes, slide);
  const first3d = scene.nodes.findIndex(standsInScene3dLayer);
  for (const [index, node] of scene.nodes.entries()) {
    // The 3D layer goes in once, just below the first object that stands in it, so objects further
    // back stay behind it. Without such an object first3d is -1, which no index equals.
    if (index === first3d) await addScene3dLayer(slide);
    // writtenScene maps the nodes one to one, so the same index finds the object as the slide
    // paints it. Dropping or reordering nodes there would pair objects with the wrong drawings.
    await addSlideObject({ node, drawn: finalScene.nodes[index]!, isModeled: modeled.has(node.id) }, slide);
  }
  const { soundtrack } = deck.join.pair.presentation ?? {};
  if (soundtrack && deck.soundtrackSlide === slideId) await addSoundtrack(soundtrack, slide);
  const { shapes, pictures, layouts, played } = slide;
  // The notes are made last, so their warnings follow those of the objects.
  return { joined, scene, shapes, pictures, layouts, played, notes: notesOf(slide) };
}

/** Copies of an object and parts of a chart would tell the same again. */
function warnOnce(slideId: string, { warnings }: ExportContext): Warn {
  // Lives as long as the slide's own warn function: a sentence told twice for one object is kept
  // once, but another object or another slide gets it again.
  const told = new Set<string>();
  return (sentence, objectId) => {
    const key = `${objectId ?? ''}\n${sentence}`;
    if (told.has(key)) return;
    told.add(key);
    warnings.push({ sentence, slideId, ...(objectId !== undefined && { objectId }) });
  };
}

/** Without what PowerPoint has no word for: scales, and the opacity of groups. */
function writtenScene(scene: SlideScene): SlideScene {
  return { ...scene, nodes: scene.nodes.map((node) => withBakedScale(withGroupOpacity(node))) };
}

/**
 * Multiplies the node's opacity by that of each group around it: 0.5 within a group of 0.5 becomes
 * 0.25. A node whose opacity stays the same is handed back as it is, not copied.
 */
function withGroupOpacity(node: SceneNode): SceneNode {
  const groups = 'groups' in node ? (node.groups ?? []) : [];
  const opacity = groups.reduce((product, group) => product * group.opacity, node.opacity);
  return opacity === node.opacity ? node : { ...node, opacity };
}

async function addBackground(slide: SlideContext): Promise<void> {
  // The fill goes below the picture, so it shows through a translucent one and remains when the
  // picture can't be had.
  addGround(slide);
  const { image } = slide.scene.background;
  if (image) await addBackgroundPicture(image, slide);
}

function addGround(slide: SlideContext): void {
  const { scene, joined, deck } = slide;
  const { fill } = scene.background;
  // A gradient is taken from the slide's shown background and told by its stops; the plain colour
  // comes from the scene. With neither, no shape is added.
  const shown = shownBackground(joined.slide)?.fill;
  const gradient = shown && 'stops' in shown ? shown : undefined;
  if (fill.color === undefined && !gradient) return;
  const [width, height] = [deck.units.emu(scene.width), deck.units.emu(scene.height)];
  const color = areaFill({ fill, gradient }, scene.colorRoles, 1, { box: scene });
  addShape(slide, BACKGROUND_FILL_NAME, (shape) => filledBox(shape, place({ x: 0, y: 0, width, height }), color));
}

async function addBackgroundPicture(image: SceneBackgroundImage, slide: SlideContext): Promise<void> {
  const { scene, deck, warn } = slide;
  const { pptx } = text;
  const { target, crop, opacity, grayscale = 0, dropShadow, adjustments } = image;
  const picture = await deck.media.read(target, 'image');
  if (!picture) return warn(pptx.backgroundUnavailable);
  const frame = { x: 0, y: 0, width: scene.width, height: scene.height };
  const shown = await shownPicture(picture, frame, crop.scale, deck.drawing);
  if (!shown) return warn(pptx.backgroundUnavailable);
  addPicture(slide, BACKGROUND_PICTURE_NAME, shown, { frame });
  // Kept under the name that the shape has too, so that the two can be matched later.
  slide.pictures.set(BACKGROUND_PICTURE_NAME, pictureRecord(frame, picture.size, { crop, opacity, grayscale }));
  // From here on the picture is already on the slide: these warnings tell what differs and leave
  // nothing out.
  if (picture.warning) warn(picture.warning);
  if (dropShadow && dropShadow.spread > 0) warn(pptx.backgroundShadowSpread);
  // Only a partial value is told: 0.4 warns, while 0 and 1 don't.
  if (grayscale > 0 && grayscale < 1) warn(pptx.backgroundGrayscale);
  if (adjustments) warn(pptx.imageAdjustments);
}

/**
 * Needs a join with a presentation and a record, which the assertions take for granted. Slides
 * without notes give an empty string and no warning.
 */
function notesOf({ joined: { slide }, deck: { join }, warn }: SlideContext): string {
  const written = join.pair.presentation!.slides.find(({ id }) => id === slide.id)?.notes;
  if (!written) return '';
  const { fields = {} } =
    slideContext(deckContext(join.pair.record!), slide, join.selectedMaster.master)?.context ?? {};
  const notes = notesPlainText(written, fields);
  if (notes.text) warn(text.pptx.notesIncluded);
  if (notes.formattingLost) warn(text.pptx.notes);
  return notes.text;
}
