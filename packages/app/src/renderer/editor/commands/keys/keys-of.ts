/*
 * Looks up the shortcuts of the given commands in both accelerator tables, for the current
 * platform and keyboard layout, and compares the pressed key with each.
 */
import { acceleratorTables } from '@velmora/core/interface/commands/accelerators';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { matchesAccelerator } from '@velmora/core/interface/commands/key-presses';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { keyboardLayout } from '../../../kit/page/page-host.ts';

/** Whether the key is one of theirs, whether or not they can run now. */
export function isKeyOf(commands: readonly AppCommandId[], event: KeyboardEvent): boolean {
  const { menu, renderer } = acceleratorTables(interfacePlatform(), keyboardLayout());
  // A command may stand in one table, both or neither; the gaps are undefined and must be skipped
  // before matching.
  const keys = commands.flatMap((id) => [menu.get(id), renderer.get(id)]);
  return keys.some((each) => each !== undefined && matchesAccelerator(event, each, interfacePlatform()));
}
