/*
 * Draws a box under many lights while WebGL claims to have sixteen texture units, and counts the
 * textures that the linked programs read. One spy sets that limit, the other collects the
 * programs, and `texturesRead` asks the context about each. Both are in place before the renderer
 * is made, so it can't get round them. The tests share the renderer and the list of programs, so
 * the second counts only what was linked after it began.
 */
import { afterAll, expect, test, vi } from 'vitest';
import { boxFile, drawnPixels, madeFrame, madeLight, madeModel } from '../made-frames.ts';
import { Scene3dRenderer } from '../renderer.ts';

/** As on a GPU whose shaders read sixteen. */
const UNITS = 16;
/**
 * Taken before the spy replaces it: otherwise the mock would call itself for every other name.
 */
const { getParameter } = WebGL2RenderingContext.prototype;
vi.spyOn(WebGL2RenderingContext.prototype, 'getParameter').mockImplementation(function (
  this: WebGL2RenderingContext,
  name,
) {
  return name === this.MAX_TEXTURE_IMAGE_UNITS ? UNITS : getParameter.call(this, name);
});
const linked = vi.spyOn(WebGL2RenderingContext.prototype, 'linkProgram');

const renderer = new Scene3dRenderer();
afterAll(() => {
  renderer.dispose();
  vi.restoreAllMocks();
});

const pixel = new OffscreenCanvas(1, 1);
const context = pixel.getContext('2d')!;
context.fillStyle = '#fff';
context.fillRect(0, 0, 1, 1);

test('a material with every texture there is shows under many lights on any GPU', async () => {
  const png = new Uint8Array(await (await pixel.convertToBlob()).arrayBuffer());
  const texture = { index: 0 };
  const extensions = {
    KHR_materials_clearcoat: {
      clearcoatFactor: 0.5,
      clearcoatTexture: texture,
      clearcoatRoughnessTexture: texture,
      clearcoatNormalTexture: texture,
    },
    KHR_materials_sheen: { sheenColorTexture: texture, sheenRoughnessTexture: texture, sheenColorFactor: [1, 1, 1] },
    KHR_materials_specular: { specularTexture: texture, specularColorTexture: texture },
    KHR_materials_iridescence: {
      iridescenceFactor: 1,
      iridescenceTexture: texture,
      iridescenceThicknessTexture: texture,
    },
    KHR_materials_anisotropy: { anisotropyStrength: 1, anisotropyTexture: texture },
  };
  // One texture fills many slots, and each counts by itself. Those for metal and roughness are two
  // in three.js, though they share an entry here.
  const material = {
    pbrMetallicRoughness: { baseColorTexture: texture, metallicRoughnessTexture: texture, metallicFactor: 0 },
    normalTexture: texture,
    occlusionTexture: texture,
    emissiveTexture: texture,
    emissiveFactor: [0.2, 0, 0],
    extensions,
  };
  const rest = {
    images: [{ uri: `data:image/png;base64,${btoa(String.fromCharCode(...png))}` }],
    textures: [{ source: 0 }],
  };
  // Eight lights ask for a shadow, but beside so many textures `mostShadowsBeside` gives 16 - 6 -
  // 6 = 4.
  const kinds = ['directional', 'spot', 'area', 'point', 'area', 'directional', 'spot', 'area'] as const;
  const lights = kinds.map((lightType, index) =>
    madeLight({ id: `${index}`, lightType, castShadow: true, sizeX: 50, sizeY: 50 }),
  );
  const frame = madeFrame([madeModel(boxFile({ material, rest }))], { lights, world: { intensity: 0.5 } });
  const pixels = await drawnPixels(renderer, frame);
  expect(pixels(240, 135)[3]).toBe(255);
  const gl = renderer.canvas.getContext('webgl2')!;
  const counts = linked.mock.calls.map(([program]) => texturesRead(gl, program));
  // Keeps the limit below from being met merely because nearly all textures were left out.
  expect(Math.max(...counts)).toBeGreaterThan(12);
  expect(Math.max(...counts)).toBeLessThanOrEqual(UNITS);
});

test('where nothing has a texture, more lights cast their shadow', async () => {
  const lights = Array.from({ length: 12 }, (_, index) => madeLight({ id: `${index}`, castShadow: true }));
  const before = linked.mock.calls.length;
  const pixels = await drawnPixels(renderer, madeFrame([madeModel(boxFile())], { lights, world: { intensity: 0.5 } }));
  expect(pixels(240, 135)[3]).toBe(255);
  const gl = renderer.canvas.getContext('webgl2')!;
  const counts = linked.mock.calls.slice(before).map(([program]) => texturesRead(gl, program));
  // Without textures there is room for 16 - 6 - 0 = 10 shadows, fewer than the twelve lights. Had
  // no program been linked since `before`, the maximum would be -Infinity and this would fail.
  expect(Math.max(...counts)).toBeGreaterThanOrEqual(10);
  expect(Math.max(...counts)).toBeLessThanOrEqual(UNITS);
});

function texturesRead(gl: WebGL2RenderingContext, program: WebGLProgram): number {
  const { SAMPLER_2D, SAMPLER_CUBE, SAMPLER_2D_ARRAY, SAMPLER_3D } = gl;
  const kinds: readonly number[] = [SAMPLER_2D, SAMPLER_CUBE, SAMPLER_2D_ARRAY, SAMPLER_3D];
  // A program that has been deleted since it was linked is no longer one for the context, and
  // counts as 0.
  const uniforms = gl.isProgram(program) ? (gl.getProgramParameter(program, gl.ACTIVE_UNIFORMS) as number) : 0;
  // An array of samplers is a single uniform but takes a unit for each element, so sizes are added
  // up.
  return Array.from({ length: uniforms }, (_, index) => gl.getActiveUniform(program, index)!)
    .filter(({ type }) => kinds.includes(type))
    .reduce((sum, { size }) => sum + size, 0);
}
