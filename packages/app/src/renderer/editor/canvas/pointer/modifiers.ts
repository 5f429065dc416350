/** The keys that change what a press means. */
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import type { PressModifiers } from './intent.ts';

export function modifiersOf(event: MouseEvent): PressModifiers {
  const primary = interfacePlatform() === 'macos' ? event.metaKey : event.ctrlKey;
  return { shift: event.shiftKey, primary, animation: primary && event.altKey };
}
