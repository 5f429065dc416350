/** The names of the nodes in a model's file, on which other objects can hang. Only the parts that tell them are fetched. */
import { readCheckedGlb } from '@velmora/core/media/models/glb';
import { glbNodeNames } from '@velmora/core/media/models/part-names';
import { useSyncExternalStore } from 'react';
import { fileAddress } from '../media-tab/shown-file.ts';
import { useRuntimeData } from '../../state/editor-page.ts';
import { activeSlideOf } from '../../state/shown-objects.ts';

type Names = readonly string[];

const NONE: Names = [];
/** By address, which is another one for each presentation and each state of a file. */
const known = new Map<string, Names | 'reading'>();
const listeners = new Set<() => void>();
/** More than an author looks at in one sitting. */
const MOST_FILES = 50;

/** Empty while the file is being read, and for whatever is no model. */
export function useModelNodes(objectId: string | undefined): Names {
  const address = useRuntimeData((state) => {
    const object = activeSlideOf(state)?.objects.find(({ id }) => id === objectId);
    return object?.type === 'model' ? fileAddress(state, object) : null;
  });
  return useSyncExternalStore(subscribe, () => {
    if (address === null) return NONE;
    const names = known.get(address);
    if (names === undefined) void read(address);
    return names === undefined || names === 'reading' ? NONE : names;
  });
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

async function read(address: string): Promise<void> {
  if (known.size >= MOST_FILES) known.clear();
  known.set(address, 'reading');
  const names = await nodeNames(address).catch(() => NONE); // the slide says what is wrong with the file
  known.set(address, names);
  for (const listener of listeners) listener();
}

async function nodeNames(address: string): Promise<Names> {
  const bytes = async (offset: number, length: number) => {
    const answer = await fetch(address, { headers: { Range: `bytes=${offset}-${offset + length - 1}` } });
    if (answer.status !== 206) throw new Error(`A part of the model came with the status ${answer.status}`);
    return answer;
  };
  const head = await bytes(0, 1);
  const size = Number(head.headers.get('Content-Range')?.split('/').at(-1));
  const { json } = await readCheckedGlb(async (offset, length) => {
    const end = Math.min(offset + length, size);
    return end <= offset ? new Uint8Array() : new Uint8Array(await (await bytes(offset, end - offset)).arrayBuffer());
  }, size);
  return glbNodeNames(json);
}
