/**
 * One picture made of many: of the moments while the shutter is open, and of pictures moved by parts of a pixel, which
 * filter fine detail better than smooth edges do.
 */
import type { Point } from '@velmora/core/objects/records/property-values';
import type { PageFrame } from './page-frame.ts';

export interface SubDraw {
  readonly frame: PageFrame;
  /** In pixels of the picture. */
  readonly offset?: Point;
  /** All of a plan make 1. */
  readonly weight: number;
}

/** Nothing for a frame that one draw is enough for. */
export function subDrawPlan(frame: PageFrame, offsets: readonly Point[] = []): readonly SubDraw[] | undefined {
  const frames = momentsOf(frame);
  if (frames.length === 1 && offsets.length === 0) return undefined;
  const turns = offsets.length > 0 ? turnsOf(frames.length, offsets.length) : 1;
  const slots = frames.length * turns;
  const runs: { sample: number; number: number; length: number }[] = [];
  for (let slot = 0; slot < slots; slot += 1) {
    const sample = Math.floor(slot / turns);
    const number = Math.floor(slot / frames.length) % Math.max(1, offsets.length);
    const last = runs.at(-1);
    if (last?.sample === sample && (last.number === number || offsets.length === 0)) last.length += 1;
    else runs.push({ sample, number, length: 1 });
  }
  return runs.map(({ sample, number, length }) => {
    const offset = offsets[number];
    return { frame: frames[sample]!, ...(offset && { offset }), weight: length / slots };
  });
}

/** Samples and offsets share the slots of a picture so that both are spread evenly over it. */
function turnsOf(samples: number, offsets: number): number {
  return offsets * (samples % offsets === 0 ? samples / offsets : 1);
}

function momentsOf(frame: PageFrame): readonly PageFrame[] {
  const { shutter, carried: _carried, seam: _seam, ...rest } = frame;
  if (!shutter || shutter.length < 2) return [frame];
  return shutter.map(({ at: _at, ...view }) => ({ ...rest, ...view }));
}
