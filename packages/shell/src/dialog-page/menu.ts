/** One panel of a menu, and the panel that its marked entry opened. */
import type { DrawnEntry } from '../questions/drawn-questions.ts';
import { element } from './elements.ts';
import { icon } from './icons.ts';

export interface MenuRules {
  /** What holds the panels. */
  readonly stage: HTMLElement;
  readonly choose: (entry: DrawnEntry) => void;
  /** The menu is left by Escape. */
  readonly leave: () => void;
  /** Goes from one menu of a bar to the next. */
  readonly beside?: (step: 1 | -1) => void;
  /** Whether the letters that choose entries are underlined. */
  readonly showsAccessKeys: boolean;
}

/** Where a panel stands: at a point, or along an edge of what opened it. */
export type Anchor =
  | { readonly x: number; readonly y: number }
  | { readonly below: DOMRect }
  | { readonly beside: DOMRect };

/** How long the pointer may cross other entries on its way to a submenu. */
const CROSSING_TIME = 220;
/** A button that is released sooner only ends the click that brought the menu up; later it chooses. */
const RELEASE_TIME = 250;
const MARGIN = 4;

export class MenuPanel {
  readonly element: HTMLElement;
  readonly #rules: MenuRules;
  readonly #entries: readonly DrawnEntry[];
  readonly #rows: readonly HTMLElement[];
  readonly #typed = new TypedLetters();
  #marked = -1;
  #submenu: MenuPanel | undefined;
  #crossing = 0;
  #opened = performance.now();

  constructor(entries: readonly DrawnEntry[], anchor: Anchor, label: string, rules: MenuRules) {
    this.#entries = entries;
    this.#rules = rules;
    this.#rows = entries.map((entry) => drawEntry(entry, rules.showsAccessKeys));
    const hasMarks = entries.some((entry) => /checkbox|radio/.test(entry.type) || entry.icon !== undefined);
    this.element = element(
      'div',
      { class: hasMarks ? 'menu marks' : 'menu', role: 'menu', tabindex: -1, 'aria-label': label },
      ...this.#rows,
    );
    rules.stage.append(this.element);
    this.#place(anchor);
    this.element.addEventListener('pointermove', (event) => this.#point(event));
    this.element.addEventListener('pointerleave', () => this.#submenu === undefined && this.mark(-1));
    this.element.addEventListener('pointerdown', () => (this.#opened = -Infinity));
    this.element.addEventListener('pointerup', (event) => {
      if (performance.now() - this.#opened > RELEASE_TIME) this.#run(this.#indexUnder(event));
    });
    this.element.focus({ preventScroll: true });
  }

  close(): void {
    clearTimeout(this.#crossing);
    this.#submenu?.close();
    this.element.remove();
  }

  mark(index: number): void {
    this.#rows[this.#marked]?.classList.remove('marked');
    this.#marked = index;
    const row = this.#rows[index];
    row?.classList.add('marked');
    row?.scrollIntoView({ block: 'nearest' });
    (row ?? this.element).focus({ preventScroll: true });
  }

  markFirst(): void {
    this.mark(this.#next(-1, 1));
  }

  /** Keys go to the innermost panel. */
  press(event: KeyboardEvent): void {
    if (this.#submenu) {
      this.#submenu.press(event);
      return;
    }
    const { key } = event;
    const marked = this.#entries[this.#marked];
    if (key === 'ArrowDown') this.mark(this.#next(this.#marked, 1));
    else if (key === 'ArrowUp') this.mark(this.#next(this.#marked < 0 ? 0 : this.#marked, -1));
    else if (key === 'Home' || key === 'PageUp') this.markFirst();
    else if (key === 'End' || key === 'PageDown') this.mark(this.#next(0, -1));
    else if (key === 'ArrowRight' && marked?.submenu) this.#open(this.#marked, true);
    else if (key === 'ArrowRight') this.#rules.beside?.(1);
    else if (key === 'ArrowLeft') this.#rules.beside?.(-1);
    else if (key === 'Escape') this.#rules.leave();
    else if ((key === 'Enter' || key === ' ') && !event.repeat) this.#run(this.#marked, true);
    else if (key.length === 1 && !event.ctrlKey && !event.metaKey) this.#type(key);
  }

  /** The next entry that can be chosen, around the ends. */
  #next(from: number, step: 1 | -1): number {
    const count = this.#entries.length;
    for (let away = 1; away <= count; away += 1) {
      const index = (from + step * away + count * 2) % count;
      if (this.#entries[index]!.enabled) return index;
    }
    return -1;
  }

  /** A letter chooses the one entry that it is underlined in; else the names that begin with what was typed are found. */
  #type(letter: string): void {
    const key = letter.toLowerCase();
    const keyed = this.#entries.findIndex(
      ({ enabled, label, accessKey }) => enabled && accessKey >= 0 && label[accessKey]?.toLowerCase() === key,
    );
    if (keyed >= 0) {
      this.mark(keyed);
      this.#run(keyed, true);
      return;
    }
    const found = this.#typed.find(
      letter,
      this.#marked,
      this.#entries.map(({ label, enabled }) => (enabled ? label : '')),
    );
    if (found >= 0) this.mark(found);
  }

  #run(index: number, fromKeys = false): void {
    const entry = this.#entries[index];
    if (!entry?.enabled) return;
    if (entry.submenu) this.#open(index, fromKeys);
    else this.#rules.choose(entry);
  }

  #open(index: number, fromKeys = false): void {
    this.#closeSubmenu();
    const row = this.#rows[index]!;
    const { submenu = [], label } = this.#entries[index]!;
    row.setAttribute('aria-expanded', 'true');
    const leave = () => {
      this.#closeSubmenu();
      this.mark(index);
    };
    this.#submenu = new MenuPanel(submenu, { beside: row.getBoundingClientRect() }, label, {
      ...this.#rules,
      leave,
      beside: (step) => (step < 0 ? leave() : this.#rules.beside?.(step)),
    });
    if (fromKeys) this.#submenu.markFirst();
  }

  #closeSubmenu(): void {
    this.#submenu?.close();
    this.#submenu = undefined;
    this.element.querySelector('[aria-expanded="true"]')?.setAttribute('aria-expanded', 'false');
  }

  #indexUnder(event: PointerEvent): number {
    const row = (event.target as Element).closest<HTMLElement>('.menu > *');
    return row ? this.#rows.indexOf(row) : -1;
  }

  #point(event: PointerEvent): void {
    const index = this.#indexUnder(event);
    if (index === this.#marked) return;
    clearTimeout(this.#crossing);
    const follow = () => {
      this.#closeSubmenu();
      this.mark(this.#entries[index]?.enabled ? index : -1);
      if (this.#entries[index]?.enabled && this.#entries[index].submenu) {
        this.#crossing = window.setTimeout(() => this.#open(index), CROSSING_TIME / 2);
      }
    };
    if (this.#submenu) this.#crossing = window.setTimeout(follow, CROSSING_TIME);
    else follow();
  }

  /** Inside the window: on the other side of its anchor where there is no room, else moved in. */
  #place(anchor: Anchor): void {
    const { width, height: whole } = this.element.getBoundingClientRect();
    let height = whole;
    const { clientWidth, clientHeight } = this.element.ownerDocument.documentElement;
    const room = { width: clientWidth, height: clientHeight };
    let x: number;
    let y: number;
    if ('beside' in anchor) {
      x = anchor.beside.right + 2;
      if (x + width > room.width - MARGIN) x = anchor.beside.left - width - 2;
      y = anchor.beside.top - 5;
    } else if ('below' in anchor) {
      x = anchor.below.left;
      y = anchor.below.bottom + 2;
      if (y + height > room.height - MARGIN && anchor.below.top > height) y = anchor.below.top - height - 2;
      // What opened it stays in sight: a menu that is too long scrolls.
      else if (anchor.below.bottom < room.height / 2) height = Math.min(height, room.height - MARGIN - y);
    } else {
      x = anchor.x + width > room.width - MARGIN ? anchor.x - width : anchor.x;
      y = anchor.y + height > room.height - MARGIN && anchor.y > height ? anchor.y - height : anchor.y;
    }
    const within = (at: number, size: number, all: number) => Math.max(MARGIN, Math.min(at, all - size - MARGIN));
    if (height < whole) this.element.style.maxHeight = `${height}px`;
    this.element.style.left = `${Math.round(within(x, width, room.width))}px`;
    this.element.style.top = `${Math.round(within(y, height, room.height))}px`;
  }
}

/** Finds names by their first letters, as long as these are typed without a pause. */
export class TypedLetters {
  #typed = '';
  #last = 0;

  /** The same letter again goes to the next name that begins with it. */
  find(letter: string, from: number, names: readonly string[]): number {
    const now = performance.now();
    this.#typed = now - this.#last > 900 ? letter : this.#typed + letter;
    this.#last = now;
    const again = [...this.#typed].every((each) => each === letter);
    const wanted = (again ? letter : this.#typed).toLocaleLowerCase();
    for (let away = again ? 1 : 0; away <= names.length; away += 1) {
      const index = (Math.max(from, again ? -1 : 0) + away) % names.length;
      if (names[index]?.toLocaleLowerCase().startsWith(wanted)) return index;
    }
    return -1;
  }
}

function drawEntry(entry: DrawnEntry, showsAccessKey: boolean): HTMLElement {
  const { type, enabled, checked, submenu, keys, sublabel, label: words, accessKey, icon: picture } = entry;
  if (type === 'separator') return element('hr', { role: 'separator' });
  const label = element('span', { class: 'label', dir: 'auto' }, ...labelParts(entry, showsAccessKey));
  if (sublabel !== undefined) label.append(element('small', { dir: 'auto' }, sublabel));
  if (type === 'header') return element('div', { class: 'heading', role: 'presentation' }, label);
  const ticks = type === 'checkbox' || type === 'radio';
  // Who hears the menu can't see which letter is underlined.
  const letter = showsAccessKey ? words[accessKey]?.toUpperCase() : undefined;
  return element(
    'div',
    {
      role: ticks ? `menuitem${type}` : 'menuitem',
      tabindex: -1,
      'aria-checked': ticks ? String(checked) : undefined,
      'aria-disabled': enabled ? undefined : 'true',
      'aria-haspopup': submenu && 'menu',
      'aria-keyshortcuts': [letter, keys].filter(Boolean).join(' ') || undefined,
      'aria-expanded': submenu && 'false',
    },
    picture === undefined ? tick(type, checked) : element('img', { src: picture, alt: '' }),
    label,
    element('span', { class: 'keys', 'aria-hidden': 'true' }, submenu ? icon('next') : keys),
  );
}

function tick(type: DrawnEntry['type'], checked: boolean): Element {
  if (!checked) return element('span', { class: 'tick' });
  return type === 'radio' ? element('span', { class: 'dot' }) : icon('check');
}

export function labelParts({ label, accessKey }: DrawnEntry, showsAccessKey: boolean): (Node | string)[] {
  if (accessKey < 0 || !showsAccessKey) return [label];
  return [label.slice(0, accessKey), element('u', {}, label[accessKey]), label.slice(accessKey + 1)];
}
