/** Slides have a camera and lights of their own. */
import { englishList } from '@velmora/core/messages/english/words';
import type { Document, Node } from '@gltf-transform/core';

export function removeCameras(document: Document): string[] {
  const root = document.getRoot();
  // The holders are listed before anything is taken away, because afterwards no node would tell
  // that it had a camera.
  const holders = root.listNodes().filter((node) => node.getCamera());
  for (const node of holders) node.setCamera(null);
  // Cameras that no node holds go as well, but the author hears only of nodes.
  for (const camera of root.listCameras()) camera.dispose();
  return removed('camera', holders, 'The slide has its own camera');
}

const LIGHTS = 'KHR_lights_punctual';

export function removeLights(document: Document): string[] {
  const root = document.getRoot();
  const holders = root.listNodes().filter((node) => node.getExtension(LIGHTS));
  // Disposing the extension takes its lights off the nodes, so the holders have to be known by
  // now.
  for (const extension of root.listExtensionsUsed()) if (extension.extensionName === LIGHTS) extension.dispose();
  return removed('light', holders, 'The slide has its own lights');
}

const MOST_NAMES = 20;

function removed(kind: string, holders: readonly Node[], reason: string): string[] {
  if (holders.length === 0) return [];
  const things = holders.length === 1 ? kind : `${holders.length} ${kind}s`;
  // Of 25 nodes, 20 are named and the sentence ends with "5 more".
  const names = holders.slice(0, MOST_NAMES).map(shownName);
  const others = holders.length - names.length;
  const told = englishList(others > 0 ? [...names, `${others} more`] : names);
  return [`Removed the model's ${things}: ${told}. ${reason}`];
}

export const shownName = (part: { getName(): string }): string => part.getName() || '(unnamed)';
