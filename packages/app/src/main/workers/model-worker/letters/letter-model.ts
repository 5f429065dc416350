/**
 * The model of a 3D text: a node for each letter, which knows its place in the words, so that letters can come and go by
 * themselves. The same letters give the same bytes.
 */
import { Document, WebIO } from '@gltf-transform/core';
import type { BufferGeometry } from 'three';
import { extrudedLetter } from '../../../../shared/letters/extrude.ts';
import type { LetterOutline } from '../../../../shared/letters/placed-letters.ts';
import type { LettersRequest } from './letter-requests.ts';
import { letterOutlines } from './outlines.ts';

/**
 * Outlines are taken strictly in the order in which they come and materials are made at first use,
 * so the order of nodes, accessors and materials follows from the request alone. That is what
 * keeps the bytes the same.
 */
export async function letterModelFile({ runs, faces, ...depth }: LettersRequest): Promise<Uint8Array> {
  const outlines = await letterOutlines(runs, faces);
  const document = new Document();
  const buffer = document.createBuffer();
  const text = document.createNode('Text').setExtras({ velmora: { paragraphs: [] } });
  document.getRoot().setDefaultScene(document.createScene().addChild(text));
  const materials = new Map<string, ReturnType<Document['createMaterial']>>();
  // Letters share a material when color and opacity agree. Only lines bring an opacity of their
  // own; letters count as 1.
  const materialOf = ({ color, line }: LetterOutline) => {
    const opacity = line?.opacity ?? 1;
    const key = `${color} ${opacity}`;
    let material = materials.get(key);
    if (!material) materials.set(key, (material = colored(document, color, opacity)));
    return material;
  };
  const listOf = (name: 'position' | 'normal', geometry: BufferGeometry) =>
    document
      .createAccessor()
      .setType('VEC3')
      .setArray(new Float32Array(geometry.getAttribute(name).array))
      .setBuffer(buffer);
  for (const outline of outlines) {
    const geometry = await extrudedLetter(outline, depth);
    // An outline without geometry gets no node, so there may be fewer nodes than outlines.
    if (!geometry) continue;
    geometry.computeBoundingBox();
    const { min, max } = geometry.boundingBox!;
    const primitive = document
      .createPrimitive()
      .setAttribute('POSITION', listOf('position', geometry))
      .setAttribute('NORMAL', listOf('normal', geometry))
      .setIndices(
        document
          .createAccessor()
          .setType('SCALAR')
          .setArray(new Uint32Array(geometry.getIndex()!.array))
          .setBuffer(buffer),
      )
      .setMaterial(materialOf(outline));
    // One outline can stand for several letters, as a ligature does: f and i drawn as one give a
    // node named "fi" with two entries in its characters. A line has an empty text, so its node
    // has no name.
    const name = outline.letters.map((letter) => letter.text).join('');
    const characters = outline.letters.map((letter) => [...letter.characters]);
    const letter = document
      .createNode(name)
      .setMesh(document.createMesh(name).addPrimitive(primitive))
      .setExtras({ velmora: { box: [min.x, min.y, max.x, max.y], characters } });
    text.addChild(letter);
  }
  return new WebIO().writeBinary(document);
}

/** A color of the scheme is taken from there when the letters are drawn. */
function colored(document: Document, color: string, opacity: number) {
  // Only colors written as rgb or rgba with commas and spaces match. Anything else, such as
  // accent, counts as a color of the scheme and goes into the material's name as "color:accent",
  // with black as its base.
  const channels = /^rgba?\(([\d.]+), ([\d.]+), ([\d.]+)/.exec(color)?.slice(1).map(Number);
  const material = document
    .createMaterial(channels ? '' : `color:${color}`)
    .setMetallicFactor(0)
    .setRoughnessFactor(0.4);
  const [red = 0, green = 0, blue = 0] = (channels ?? []).map((channel) => linear(channel / 255));
  // Blending is switched on only below full opacity, because a GLB ignores alpha in opaque
  // materials.
  return material.setBaseColorFactor([red, green, blue, opacity]).setAlphaMode(opacity < 1 ? 'BLEND' : 'OPAQUE');
}

/**
 * From sRGB to the linear values that glTF expects, both between 0 and 1: 0.5 becomes about 0.214.
 */
const linear = (channel: number): number => (channel <= 0.04045 ? channel / 12.92 : ((channel + 0.055) / 1.055) ** 2.4);
