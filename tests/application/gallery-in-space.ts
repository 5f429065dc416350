/*
 * Copies the gallery fixture into a folder and adds a floor, a shadow catcher, a light and a model
 * to the copy by editing its JSON as text.
 */
import { cp, readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';

/**
 * The trailing comma joins these to the slide's own objects, so that list mustn't be empty.
 */
const OBJECTS = `
  {"id":"ground","type":"floor","position":{"y":900}},
  {"id":"catcher","type":"shadow-catcher","position":{"x":960,"y":540,"z":0},"width":800,"height":600},
  {"id":"sun","type":"light","light-type":"spot","intensity":40,"position":{"x":900,"y":100,"z":700}},
  {"id":"robot","type":"model","file":"media/robot.glb","position":{"x":960,"y":540,"z":0}},`;

/** The gallery has nothing in space. Its copy has, on the slide that shows skip. */
export async function copyGalleryInSpace(folder: string): Promise<void> {
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  const presentation = join(folder, 'presentation.velc');
  const gallery = await readFile(presentation, 'utf8');
  // `$&` keeps the matched opening; without a match, nothing is added.
  await writeFile(presentation, gallery.replace(/"skipped": true,\s*"objects": \[/, `$&${OBJECTS}`));
}
