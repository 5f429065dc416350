/** How a person in a room is named to the others. */
import { CONTROL_CHARACTERS } from '@velmora/core/base/text/character-classes';
import type { RelayMember } from './relay-room.ts';

const MAX_NAME_LENGTH = 254;
const CONTROLS = new RegExp(`[${CONTROL_CHARACTERS}]`);

/** What a person calls himself, or else his account's name. */
export function memberDisplayName({ alias, name }: Pick<RelayMember, 'alias' | 'name'>): string | null {
  const isShown = (text: string) => text !== '' && text.length <= MAX_NAME_LENGTH && !CONTROLS.test(text);
  return [alias ?? '', name].map((text) => text.trim()).find(isShown) ?? null;
}
