/**
 * The list of a folder: sorted by name, size or date, folders first. Only the rows in view are drawn, so a folder of a
 * hundred thousand files scrolls as lightly as one of ten.
 */
import type { DrawnFileWords, FolderEntry } from '../questions/drawn-questions.ts';
import { element } from './elements.ts';
import { icon, iconOfFile } from './icons.ts';
import { TypedLetters } from './menu.ts';
import { ROW_HEIGHT } from './styles.ts';

export interface FileListRules {
  readonly language: string;
  readonly words: DrawnFileWords;
  readonly several: boolean;
  /** Whether the entry can be chosen or entered. */
  readonly usable: (entry: FolderEntry) => boolean;
  /** Where the picture lies that the file shows. */
  readonly pictureOf: (entry: FolderEntry) => string | undefined;
  /** The author chose other entries. */
  readonly onChosen: () => void;
  /** A double click, or Enter. */
  readonly onOpen: () => void;
}

type Column = keyof DrawnFileWords['columns'];

const COLUMNS: readonly Column[] = ['name', 'size', 'modified'];
const PADDING = 4;
/** Rows drawn above and below those in view. */
const SPARE = 8;

/** The order holds for the dialogs that follow. */
let sorted: { readonly by: Column; readonly upwards: boolean } = { by: 'name', upwards: true };

export class FileList {
  readonly element: HTMLElement;
  readonly #rules: FileListRules;
  readonly #rows: HTMLElement;
  readonly #columns: HTMLElement;
  readonly #space = element('div');
  readonly #nothing = element('p', { class: 'nothing' });
  /** Letters for one folder say nothing of the next. */
  #typed = new TypedLetters();
  readonly #collator: Intl.Collator;
  readonly #formats: Formats;
  #entries: readonly FolderEntry[] = [];
  #chosen = new Set<FolderEntry>();
  /** The rows in view. */
  #drawn = new Map<FolderEntry, HTMLElement>();
  /** Where the keyboard is, and where a range began. */
  #active = -1;
  #rangeStart = 0;

  constructor(rules: FileListRules) {
    this.#rules = rules;
    this.#collator = new Intl.Collator(rules.language, { numeric: true });
    this.#formats = new Formats(rules.language);
    this.#columns = element('div', { class: 'columns', role: 'row' }, ...COLUMNS.map((by) => this.#header(by)));
    this.#rows = element(
      'div',
      {
        class: 'rows',
        tabindex: 0,
        role: 'grid',
        'aria-multiselectable': String(rules.several),
        scroll: () => this.#draw(),
        keydown: (event: KeyboardEvent) => this.#press(event),
        pointerdown: (event: PointerEvent) => this.#point(event),
        mousedown: (event: MouseEvent) => {
          if (!event.shiftKey) return;
          event.preventDefault(); // it would select the words between both clicks
          this.focus();
        },
        dblclick: (event: MouseEvent) => this.#indexUnder(event) >= 0 && this.#rules.onOpen(),
      },
      this.#space,
    );
    this.element = element('div', { class: 'list' }, this.#columns, this.#rows);
    new ResizeObserver(() => this.#draw()).observe(this.#rows);
  }

  get chosen(): readonly FolderEntry[] {
    return this.#entries.filter((entry) => this.#chosen.has(entry));
  }

  /** The one of them that the author was at last. */
  get current(): FolderEntry | undefined {
    const entry = this.#entries[this.#active];
    return entry && this.#chosen.has(entry) ? entry : undefined;
  }

  /** Who hears the list is told which folder it shows. */
  nameAfter(folder: string): void {
    this.#rows.ariaLabel = folder;
  }

  show(entries: readonly FolderEntry[], nothing: string, marked?: string): void {
    this.#entries = entries.toSorted((a, b) => this.#compare(a, b));
    const active = this.#entries.findIndex(({ name }) => name === marked);
    this.#nothing.textContent = nothing;
    if (entries.length === 0) this.element.append(this.#nothing);
    else this.#nothing.remove();
    this.#typed = new TypedLetters();
    this.#chosen = new Set(this.#entries.slice(active, active + 1));
    this.#active = active;
    this.#rangeStart = Math.max(active, 0);
    this.#drawn = new Map();
    this.#rows.setAttribute('aria-rowcount', String(entries.length));
    this.#space.style.height = `${entries.length * ROW_HEIGHT}px`;
    this.#rows.scrollTop = Math.max(0, active * ROW_HEIGHT - this.#rows.clientHeight / 2);
    this.#draw();
  }

  focus(): void {
    this.#rows.focus({ preventScroll: true, focusVisible: false } as FocusOptions);
  }

  #header(by: Column): HTMLElement {
    const sort = () => {
      sorted = { by, upwards: sorted.by === by ? !sorted.upwards : by === 'name' };
      this.#columns.replaceChildren(...COLUMNS.map((each) => this.#header(each)));
      this.show(this.#entries, this.#nothing.textContent, this.#entries[this.#active]?.name);
    };
    const order = sorted.upwards ? 'ascending' : 'descending';
    return element(
      'div',
      { role: 'columnheader', 'aria-sort': sorted.by === by ? order : 'none' },
      element('button', { tabindex: -1, click: sort }, this.#rules.words.columns[by], icon('down')),
    );
  }

  #compare(a: FolderEntry, b: FolderEntry): number {
    if (a.folder !== b.folder) return a.folder ? -1 : 1;
    const byValue = sorted.by === 'name' ? 0 : a[sorted.by] - b[sorted.by];
    return (byValue || this.#collator.compare(a.name, b.name)) * (sorted.upwards ? 1 : -1);
  }

  #draw(): void {
    const { scrollTop, clientHeight } = this.#rows;
    const first = Math.max(0, Math.floor(scrollTop / ROW_HEIGHT) - SPARE);
    const last = Math.ceil((scrollTop + clientHeight) / ROW_HEIGHT) + SPARE;
    const drawn = new Map(
      this.#entries
        .slice(first, last)
        .map((entry, index) => [entry, this.#drawn.get(entry) ?? this.#row(entry, first + index)]),
    );
    for (const [entry, row] of drawn) {
      row.classList.toggle('active', entry === this.#entries[this.#active]);
      row.setAttribute('aria-selected', String(this.#chosen.has(entry)));
    }
    // A row that is taken out and put back between two clicks gets no double click.
    const rows = [...drawn.values()];
    const same = this.#rows.childElementCount === rows.length + 1 && rows.every((row) => row.isConnected);
    if (!same) this.#rows.replaceChildren(this.#space, ...rows);
    this.#drawn = drawn;
    if (this.#active >= 0) this.#rows.setAttribute('aria-activedescendant', `row-${this.#active}`);
    else this.#rows.removeAttribute('aria-activedescendant');
  }

  #row(entry: FolderEntry, index: number): HTMLElement {
    const { name, folder, isDocument, size, modified } = entry;
    const cell = (...children: (Node | string)[]) => element('div', { class: 'cell', role: 'gridcell' }, ...children);
    const sign = icon(isDocument ? 'document' : folder ? 'folder' : iconOfFile(name));
    const picture = size <= LARGEST_SHOWN ? this.#rules.pictureOf(entry) : undefined;
    const row = element(
      'div',
      {
        class: 'row',
        role: 'row',
        id: `row-${index}`,
        'aria-rowindex': index + 1,
        'aria-disabled': this.#rules.usable(entry) ? undefined : 'true',
      },
      cell(
        picture === undefined ? sign : pictureOr(sign, picture),
        element('span', { dir: 'auto', title: name }, name),
      ),
      cell(folder || modified === 0 ? '' : this.#formats.size(size)),
      cell(modified === 0 ? '' : this.#formats.date(modified)),
    );
    row.style.top = `${PADDING + index * ROW_HEIGHT}px`;
    return row;
  }

  #indexUnder(event: MouseEvent): number {
    const row = (event.target as Element).closest('.row');
    return row ? Number(row.getAttribute('aria-rowindex')) - 1 : -1;
  }

  #point(event: PointerEvent): void {
    if (event.button !== 0) return;
    const index = this.#indexUnder(event);
    if (index >= 0) this.#choose(index, event.shiftKey, event.ctrlKey || event.metaKey);
    else if (event.offsetX < this.#rows.clientWidth) this.#choose(-1, false, false); // not on the scroll bar
  }

  /** @param adds the entry joins those already chosen, or leaves them */
  #choose(index: number, extends_: boolean, adds: boolean): void {
    const several = this.#rules.several;
    const entry = this.#entries[index];
    if (entry && !this.#rules.usable(entry)) return;
    if (several && extends_) {
      const [from, to] = [this.#rangeStart, index].sort((a, b) => a - b) as [number, number];
      this.#chosen = new Set(this.#entries.slice(from, to + 1).filter(this.#rules.usable));
    } else if (several && adds && entry) {
      if (!this.#chosen.delete(entry)) this.#chosen.add(entry);
      this.#rangeStart = index;
    } else {
      this.#chosen = new Set(entry ? [entry] : []);
      this.#rangeStart = Math.max(index, 0);
    }
    this.#active = index;
    this.#reveal();
    this.#draw();
    this.#rules.onChosen();
  }

  #reveal(): void {
    if (this.#active < 0) return;
    const top = this.#active * ROW_HEIGHT;
    const room = this.#rows.clientHeight - 2 * PADDING;
    if (top < this.#rows.scrollTop) this.#rows.scrollTop = top;
    else if (top + ROW_HEIGHT > this.#rows.scrollTop + room) this.#rows.scrollTop = top + ROW_HEIGHT - room;
  }

  #press(event: KeyboardEvent): void {
    const { key } = event;
    const command = event.ctrlKey || event.metaKey;
    const page = Math.max(1, Math.floor(this.#rows.clientHeight / ROW_HEIGHT) - 1);
    const last = this.#entries.length - 1;
    const at = this.#active;
    const goals: Record<string, number> = {
      ArrowDown: at + 1,
      ArrowUp: at < 0 ? last : at - 1,
      PageDown: at + page,
      PageUp: at - page,
      Home: 0,
      End: last,
    };
    const goal = goals[key];
    if (goal !== undefined && !event.altKey) this.#go(Math.min(last, Math.max(0, goal)), event.shiftKey);
    else if (command && key === 'a') this.#chooseAll();
    else if (key === 'Enter' && !event.repeat && this.#chosen.size > 0) this.#rules.onOpen();
    else if (key.length === 1 && !command && !event.altKey && !/[/~]/.test(key)) {
      this.#go(
        this.#typed.find(
          key,
          at,
          this.#entries.map((entry) => entry.name),
        ),
        false,
      );
    } else return;
    event.preventDefault();
  }

  /** To an entry, or past those that can't be used to the next. */
  #go(goal: number, extends_: boolean): void {
    const step = goal < this.#active ? -1 : 1;
    let index = goal;
    while (this.#entries[index] && !this.#rules.usable(this.#entries[index]!)) index += step;
    if (this.#entries[index]) this.#choose(index, extends_, false);
  }

  /** Where one file is asked for nothing happens, least of all to the words of the dialog. */
  #chooseAll(): void {
    if (!this.#rules.several) return;
    this.#chosen = new Set(this.#entries.filter(this.#rules.usable));
    this.#draw();
    this.#rules.onChosen();
  }
}

/** In bytes. Larger pictures take too long to be read for a sign in a list. */
const LARGEST_SHOWN = 12_000_000;

/** What can't be drawn keeps its sign. */
function pictureOr(sign: Element, address: string): HTMLElement {
  const picture: HTMLElement = element('img', {
    src: address,
    alt: '',
    decoding: 'async',
    draggable: 'false',
    error: () => picture.replaceWith(sign),
  });
  return picture;
}

const UNITS = ['kilobyte', 'megabyte', 'gigabyte', 'terabyte'];

/** Sizes and dates as the author's language writes them. */
class Formats {
  readonly #language: string;
  readonly #days: Intl.DateTimeFormat;
  readonly #times: Intl.DateTimeFormat;
  readonly #today = new Date().toDateString();

  constructor(language: string) {
    this.#language = language;
    this.#days = new Intl.DateTimeFormat(language, { dateStyle: 'medium' });
    this.#times = new Intl.DateTimeFormat(language, { timeStyle: 'short' });
  }

  /** Of today the time, else the day. */
  date(milliseconds: number): string {
    const date = new Date(milliseconds);
    return date.toDateString() === this.#today ? this.#times.format(date) : this.#days.format(date);
  }

  size(bytes: number): string {
    const kilobytes = Math.ceil(bytes / 1000);
    const step = Math.min(UNITS.length - 1, Math.floor(Math.log10(Math.max(kilobytes, 1)) / 3));
    const value = kilobytes / 1000 ** step;
    return value.toLocaleString(this.#language, {
      style: 'unit',
      unit: UNITS[step]!,
      maximumFractionDigits: value < 100 ? 1 : 0,
    });
  }
}
