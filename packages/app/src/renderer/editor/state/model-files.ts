/** What the editor has to know of a model's file before it can place the model: the room that it takes. */
import { glbRestBox } from '@velmora/core/media/models/model-report';
import type { VertexBox } from '@velmora/core/media/models/posed-vertices';

/** By address. Whoever asks while it's read waits for the same answer. */
const boxes = new Map<string, Promise<VertexBox | null>>();
/** More than an author places in one sitting. */
const MOST_FILES = 200;

/** In the model's own units; null for a model that draws nothing. */
export function modelBox(address: string): Promise<VertexBox | null> {
  const known = boxes.get(address);
  if (known) return known;
  if (boxes.size >= MOST_FILES) boxes.clear();
  const reading = readBox(address);
  boxes.set(address, reading);
  reading.catch(() => boxes.delete(address)); // the next one may have more luck
  return reading;
}

async function readBox(address: string): Promise<VertexBox | null> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`The model ${address} didn't load: ${answer.status}`);
  return glbRestBox(new Uint8Array(await answer.arrayBuffer()));
}
