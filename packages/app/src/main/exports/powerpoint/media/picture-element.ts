/** Pictures, films and sounds as elements of a slide. */
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { FlatNode } from '@velmora/core/scene/node-types';
import { objectShapeName } from '../element-names.ts';
import { addShape, type SlideContext } from '../export-context.ts';
import { element, type PackedFile, type XmlElement } from '../package/elements.ts';
import { place } from '../package/shape-tree.ts';
import { presetGeometry } from './custom-geometry.ts';
import { pictureRecord } from './picture-records.ts';

export interface ShownPicture {
  readonly file: PackedFile;
  /** The drawing that the picture shows, for programs that can draw it. */
  readonly svg?: PackedFile | undefined;
}

export interface PlayedFile {
  readonly kind: 'audio' | 'video';
  readonly file: PackedFile;
}

export interface PictureElement {
  readonly frame: Frame;
  readonly hidden?: boolean | undefined;
  readonly plays?: PlayedFile | undefined;
}

/** Lies upright and whole in its frame: what the slide's `PictureRecord` says of it comes later. */
export function addPicture(
  slide: SlideContext,
  name: string,
  { file, svg }: ShownPicture,
  { frame, hidden, plays }: PictureElement,
): void {
  const { emu } = slide.deck.units;
  const box = { x: emu(frame.x), y: emu(frame.y), width: emu(frame.width), height: emu(frame.height) };
  const drawing = svg && element('asvg:svgBlip', { 'r:embed': { type: 'image', file: svg } });
  const blip = element(
    'a:blip',
    { 'r:embed': { type: 'image', file } },
    drawing && element('a:extLst', {}, element('a:ext', { uri: '{96DAC541-7B7A-43D3-8B79-37D633B846F1}' }, drawing)),
  );
  addShape(slide, name, (shape) =>
    element(
      'p:pic',
      {},
      element(
        'p:nvPicPr',
        {},
        element(
          'p:cNvPr',
          { id: shape, name: '', hidden: hidden || undefined },
          plays && element('a:hlinkClick', { 'r:id': '', action: 'ppaction://media' }),
        ),
        element('p:cNvPicPr', {}, element('a:picLocks', { noChangeAspect: true })),
        element('p:nvPr', {}, plays && playback(plays)),
      ),
      element('p:blipFill', {}, blip, element('a:stretch', {}, element('a:fillRect'))),
      element('p:spPr', {}, place(box), presetGeometry('rect')),
    ),
  );
}

/** An object as it was painted: it stands there as it is, with all that shows through it. */
export function addPaintedPicture(slide: SlideContext, node: FlatNode, file: PackedFile, frame: Frame): void {
  const name = objectShapeName(node.id);
  addPicture(slide, name, { file }, { frame, hidden: !node.visible });
  slide.pictures.set(name, { ...pictureRecord(frame, undefined, {}), painted: true });
}

/** Twice: for PowerPoint as it is now, and for programs that only know how it was. */
function playback({ kind, file }: PlayedFile): XmlElement[] {
  const media = element('p14:media', { 'r:embed': { type: 'media', file } });
  return [
    element(kind === 'video' ? 'a:videoFile' : 'a:audioFile', { 'r:link': { type: kind, file } }),
    element('p:extLst', {}, element('p:ext', { uri: '{DAA4B4D4-6D71-4841-9C94-3DE7FCFB9230}' }, media)),
  ];
}
