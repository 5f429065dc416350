/**
 * Slides with a 3D layer as pictures. The player draws no such layers: where there are no films of one, or the browser can't
 * play them, the slide stands still, as its author sees it before the first click.
 */
import { NO_ACTIONS } from '@velmora/core/animation/steps/action-lengths';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import { preparedResourceKey, renderFileReference } from '@velmora/core/base/names/resource-keys';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { objectsInReadingOrder, plainWordsOf } from '@velmora/core/scene/words/plain-text';
import { captureSlidePictures } from '../capture/capture-slides.ts';
import type { HiddenWork } from '../capture/hidden-page.ts';
import type { ExportDocument } from '../output/export-document.ts';

/** Sharp on displays with two pixels for one, for slides of the usual size. */
const FACTOR = 1;

/** PNGs by the ids of the slides that need one. */
export async function slideStills(
  document: ExportDocument,
  { signal, ...hidden }: HiddenWork & { readonly signal: AbortSignal },
): Promise<ReadonlyMap<string, Uint8Array>> {
  const slides = document.slides.filter(({ html }) => /<canvas\b/.test(html));
  const pictures = new Map<string, Uint8Array>();
  if (slides.length === 0) return pictures;
  const body = slides.map(({ html }) => html).join('\n');
  const only: ExportDocument = { ...document, slides, page: { ...document.page, body } };
  await captureSlidePictures(hidden, only, {
    factor: FACTOR,
    signal,
    onPicture: (picture, position) => pictures.set(slides[position]!.slideId, picture),
  });
  return pictures;
}

interface Hideable {
  readonly visible?: boolean;
}

const FILE = 'files/r1.png';

/** A slide with nothing but its picture, which says the slide's words to those who don't see it. */
export function stillScene({ objects, scene, context }: AnimationScene, url: string, slideId: string): AnimationScene {
  const { width, height, scheme, masterPlaced: _placed, ...standing } = scene;
  const { size, locale, colorRoles, defaultScale } = context;
  const frame = { x: 0, y: 0, width, height };
  const words = objectsInReadingOrder({ objects }).flatMap(({ type, text = '', visible }: SlideObject & Hideable) => {
    return type === 'text' && visible !== false ? plainWordsOf(text, context.fields) || [] : [];
  });
  const spoken = words.length > 0 ? { alt: words.join('\n') } : { decorative: true };
  const key = preparedResourceKey(renderFileReference('presentation', FILE), 'image');
  return {
    objects: [{ id: 'o1', type: 'image', frame, file: FILE, ...spoken }],
    animation: { steps: [] },
    scene: { ...standing, width, height, scheme, schemeName: scheme.appearance, background: { fill: {} }, lights: [] },
    schemes: { light: scheme, dark: scheme },
    context: { slideId, fields: {}, locale, colorRoles, size, defaultScale, motionParagraphs: [] },
    resources: {
      records: namedRecord([[key, { status: 'available', image: { url, size: { width, height } } }]]),
      fonts: [],
      fontIssues: [],
      icons: {},
    },
    actions: NO_ACTIONS,
    links: {},
  };
}
