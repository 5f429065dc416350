/** Every change to the shader code that all materials of the library share. */
import { ShaderChunk } from 'three';
import { lazily } from '@velmora/core/base/caches/carried';
import { AREA_SHADOWS } from './area-shadows.ts';
import { GLASS_ALPHA, GLASS_COLORS, GLASS_ROUGHNESS, GLASS_SHINE } from './clear-glass.ts';
import { patchedShader, type ShaderEdit } from './patch.ts';
import { addAreaDiscs, ROUND_AREA_TURNS, ROUND_AREAS } from './round-areas.ts';
import { SMOOTH_SHADE } from './smooth-shade.ts';
import { SOFT_SHADOWS } from './soft-shadows.ts';

type Chunk = keyof typeof ShaderChunk;

export const LIBRARY_PATCHES: ReadonlyMap<Chunk, readonly ShaderEdit[]> = new Map([
  ['shadowmap_pars_fragment', SOFT_SHADOWS],
  ['lights_fragment_begin', [...AREA_SHADOWS, ...ROUND_AREA_TURNS, ...SMOOTH_SHADE]],
  ['lights_physical_pars_fragment', ROUND_AREAS],
  ['transmission_pars_fragment', [...GLASS_COLORS, ...GLASS_ROUGHNESS]],
  ['opaque_fragment', GLASS_SHINE],
  ['premultiplied_alpha_fragment', GLASS_ALPHA],
]);

/** Before the first program is made. A page has one copy of the library, whose code is changed once. */
export const patchLibrary = lazily(() => {
  addAreaDiscs();
  for (const [chunk, edits] of LIBRARY_PATCHES) ShaderChunk[chunk] = patchedShader(ShaderChunk[chunk], edits);
});
