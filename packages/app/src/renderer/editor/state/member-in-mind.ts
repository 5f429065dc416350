/** The member of a selected group that was pressed last: what is typed next is meant for it. */
interface PressedMember {
  readonly slideId: string;
  readonly groupId: string;
  readonly objectId: string;
}

let pressed: PressedMember | undefined;

export function keepPressedMember(member: PressedMember | undefined): void {
  pressed = member;
}

export function pressedMemberOf(slideId: string, groupId: string): string | undefined {
  return pressed?.slideId === slideId && pressed.groupId === groupId ? pressed.objectId : undefined;
}
