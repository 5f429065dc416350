/** What a relay's roster means for one window: its part in the room, who writes the files and who else is there. */
import { memberDisplayName } from '../member-name.ts';
import type { RelayMember, RelayRoster } from '../relay-room.ts';

export interface RoomPlace {
  readonly role: 'writer' | 'follower' | 'viewer';
  /** As the others see it; null when the account has no name that can be shown. */
  readonly name: string | null;
  /** The relay waits for a proof that this account may read the file. */
  readonly isProving: boolean;
  /** Null when nobody writes, or a connection that is gone. */
  readonly writer: string | null;
  readonly others: readonly RelayMember[];
}

/**
 * Null when the roster doesn't name this window.
 *
 * @param lost earlier connections of this window, which a relay may take for members until it notices
 */
export function placeIn(roster: RelayRoster, lost: ReadonlySet<string>): RoomPlace | null {
  const self = roster.members.find(({ peer }) => peer === roster.you);
  if (!self) return null;
  const writer = roster.writer !== null && lost.has(roster.writer) ? null : roster.writer;
  const role = writer === self.peer ? 'writer' : 'follower';
  return {
    role: self.readOnly ? 'viewer' : role,
    name: memberDisplayName(self),
    isProving: roster.proving.includes(self.peer),
    writer,
    others: roster.members.filter(({ peer }) => peer !== self.peer && !lost.has(peer)),
  };
}
