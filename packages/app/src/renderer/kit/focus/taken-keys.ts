/**
 * Key presses that somebody has handled. `defaultPrevented` can't tell it: the shell keeps the browser's own keys away
 * before any listener of ours runs. Whoever handles a key marks it, and whoever comes later leaves marked ones alone.
 */
const taken = new WeakSet<Event>();

/** Takes either the browser's event or the one that React made of it. */
type KeyPress = Event | { readonly nativeEvent: Event };

export function takeKey(press: KeyPress): void {
  taken.add(browserEvent(press));
}

export function isTaken(press: KeyPress): boolean {
  return taken.has(browserEvent(press));
}

function browserEvent(press: KeyPress): Event {
  return 'nativeEvent' in press ? press.nativeEvent : press;
}
