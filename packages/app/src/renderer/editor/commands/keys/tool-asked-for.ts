/** The tool that keys ask for while they still wait: its author sees at once what he draws, also beside what isn't there yet. */
import { COMMAND_KEYS } from '@velmora/core/interface/commands/command-keys';
import { matchesAccelerator } from '@velmora/core/interface/commands/key-presses';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { runtimeNow } from '../../state/editor-page.ts';
import type { PlacementTool } from '../../state/editor-ui-store.ts';
import { isThemeShown } from '../../state/theme-editing.ts';

const TOOLS = [
  ['insert-text', 'text'],
  ['insert-rectangle', 'rectangle'],
  ['insert-ellipse', 'ellipse'],
] as const;

/** Nothing when the keys mean more than that. */
export function toolAskedFor(keys: readonly KeyboardEvent[]): PlacementTool | undefined {
  const last = keys.at(-1);
  const before = keys.slice(0, -1);
  if (!last || before.some(({ key }) => key !== 'Escape')) return undefined;
  if (before.length > 0 && isThemeShown(runtimeNow())) return undefined; // he leaves it, and draws on the slide
  return TOOLS.find(([id]) => matchesAccelerator(last, COMMAND_KEYS[id].page!, interfacePlatform()))?.[1];
}
