/** Films, and pictures as HEIF, are boxes within boxes. Each begins with its length and a type of four letters. */
import { latin1, viewOf } from './bytes.ts';
import { MOST_CHUNKS, part, type PartReading } from './part-readings.ts';

export interface Box {
  readonly type: string;
  readonly body: number;
  readonly end: number;
}

/** The whole boxes up to the first whose type `stops` accepts. */
export function* boxesIn(
  start: number,
  end: number,
  stops: (type: string) => boolean = () => false,
): PartReading<Box[]> {
  const boxes: Box[] = [];
  for (let at = start; boxes.length < MOST_CHUNKS;) {
    const box = yield* boxAt(at, end);
    if (!box) break;
    boxes.push(box);
    if (stops(box.type)) break;
    at = box.end;
  }
  return boxes;
}

export function* boxOfType(type: string, start: number, end: number): PartReading<Box | undefined> {
  const last = (yield* boxesIn(start, end, (each) => each === type)).at(-1);
  return last?.type === type ? last : undefined;
}

export function* boxAt(start: number, limit: number): PartReading<Box | undefined> {
  if (limit - start < 8) return undefined;
  const head = yield* part(start, 16);
  if (head.length < 8) return undefined;
  const view = viewOf(head);
  let size = view.getUint32(0);
  let body = start + 8;
  if (size === 0) size = limit - start;
  if (size === 1) {
    if (head.length < 16) return undefined;
    size = Number(view.getBigUint64(8));
    body = start + 16;
  }
  const end = start + size;
  return end > limit || end < body ? undefined : { type: latin1(head, 4, 8), body, end };
}
