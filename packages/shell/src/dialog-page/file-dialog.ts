/** The dialogs that open and save: a list of files, the way to their folder, places, and a name for what is saved. */
import { schemeAddress } from '../addresses.ts';
import type { DrawnFileDialog, FileReply, FileWish, FolderEntry, FolderView } from '../questions/drawn-questions.ts';
import { isOfType, nameWithoutEnding } from '../questions/file-types.ts';
import { choiceButton } from './choice-button.ts';
import { element } from './elements.ts';
import { FileList } from './file-list.ts';
import { FolderWay } from './folder-way.ts';
import { icon, iconOfFile } from './icons.ts';
import { showMessage } from './message-box.ts';
import { moveAmong, showDialog } from './modal.ts';
import { askForName, type NamePrompt } from './name-prompt.ts';
import { showRefusal } from './refusal.ts';

/**
 * Draws the dialog for opening or saving and turns what is pressed, typed or chosen into wishes
 * for the host, whose replies come back through `take`. A reply with a folder replaces `#view`,
 * and `#show` redraws the way, places and list from it and from `#filter`. Changes in the list or
 * the name field end in `#follow`, which switches the button, and `#accept` relies on that state.
 * Refusals go to the new-folder prompt while it is open, else into the dialog.
 */
export class FileDialog {
  readonly #stage: HTMLElement;
  readonly #question: DrawnFileDialog;
  readonly #wish: (wish: FileWish) => void;
  readonly #cancel: () => void;
  readonly #saves: boolean;
  readonly #way: FolderWay;
  readonly #list: FileList;
  readonly #places: readonly HTMLElement[];
  /** The picture that was chosen last. */
  readonly #picture: HTMLImageElement = element('img', {
    alt: '',
    decoding: 'async',
    draggable: 'false',
    hidden: true,
    error: () => (this.#picture.hidden = true),
  });
  readonly #name: HTMLInputElement;
  readonly #button: HTMLButtonElement;
  readonly #refusal = element('p', { class: 'refusal', role: 'alert' });
  readonly #dialog: HTMLDialogElement;
  #view: FolderView;
  #filter = 0;
  #prompt: NamePrompt | undefined;
  /**
   * Kept as it stood in the field, untrimmed, so that `take` can compare it with the field.
   */
  #savedName: string | undefined;

  constructor(stage: HTMLElement, question: DrawnFileDialog, wish: (wish: FileWish) => void, cancel: () => void) {
    const { words, chooses, several, places } = question;
    this.#stage = stage;
    this.#question = question;
    this.#wish = wish;
    this.#cancel = cancel;
    this.#saves = chooses === 'name';
    this.#view = question.folder;
    this.#way = new FolderWay(words, wish, () => this.#refuse(''));
    this.#list = new FileList({
      language: stage.lang,
      words,
      several,
      usable: ({ folder }) => folder || chooses !== 'folders',
      pictureOf: (entry) => this.#pictureOf(entry),
      onChosen: () => this.#takeName(),
      onOpen: () => this.#open(),
    });
    this.#places = places.map(({ kind, name }, index) =>
      element(
        'button',
        { click: () => wish({ do: 'place', index }) },
        icon(kind),
        element('span', { dir: 'auto' }, name),
      ),
    );
    this.#name = element('input', {
      class: 'field',
      id: 'name',
      value: question.name,
      spellcheck: 'false',
      input: () => {
        this.#refuse('');
        this.#follow();
      },
    });
    this.#button = element('button', { class: 'button primary', click: () => this.#accept() }, question.button);
    // `#drawn` puts the way, list, places, name and button together, so they must exist by now;
    // `#show` comes later because `#refuse` looks for fields in `#dialog`.
    this.#dialog = this.#drawn();
    showDialog(stage, this.#dialog, {
      focus: undefined,
      enter: () => (this.#way.typed === undefined ? this.#accept() : wish({ do: 'type', path: this.#way.typed })),
      // Focusing the list blurs the path field, and its blur handler puts the trail back, so
      // Escape then leaves only the path.
      escape: () => (this.#way.typed === undefined ? cancel() : this.#list.focus()),
    });
    this.#show();
    if (this.#saves) {
      this.#name.focus();
      this.#name.setSelectionRange(0, nameWithoutEnding(question.name, question.filters).length);
    } else this.#list.focus();
  }

  /** What the host answers to a wish. */
  take({ folder, refusal, replace }: FileReply): void {
    if (refusal !== undefined) this.#refuse(refusal);
    if (replace) showMessage(this.#stage, replace, ({ response }) => response === 0 && this.#save(true));
    if (!folder) return;
    // Closed before `#show`, whose `#refuse('')` would otherwise go to the prompt and leave an old
    // refusal standing in the dialog.
    if (this.#prompt?.isOpen) this.#prompt.close();
    // If plan.txt was suggested and Work was sent, a folder in reply brings plan.txt back; a name
    // edited since then stays.
    if (this.#name.value === this.#savedName) this.#name.value = this.#question.name; // it was this folder's name
    const typed = this.#way.typed !== undefined;
    this.#view = folder;
    this.#show();
    if (!this.#saves) this.#list.focus();
    else if (typed || !this.#dialog.contains(this.#dialog.ownerDocument.activeElement)) this.#name.focus();
  }

  #drawn(): HTMLDialogElement {
    const { title, words, filters, nameLabel, mayCreate } = this.#question;
    const newFolder = () => {
      this.#prompt = askForName(this.#stage, words, (name) => this.#wish({ do: 'create', name }));
    };
    if (mayCreate) {
      this.#way.element.append(
        element('button', { class: 'button quiet', click: newFolder }, icon('new-folder'), words.newFolder),
      );
    }
    const types = filters.map((filter) => filter.name);
    return element(
      'dialog',
      {
        class: 'files',
        'aria-labelledby': 'title',
        keydown: (event: KeyboardEvent) => this.#press(event),
        paste: (event: ClipboardEvent) => this.#paste(event),
      },
      element(
        'header',
        {},
        element('h1', { id: 'title' }, title),
        this.#saves
          ? element('div', { class: 'name' }, element('label', { for: 'name' }, nameLabel), this.#name)
          : undefined,
        this.#way.element,
        this.#refusal,
      ),
      element(
        'nav',
        { 'aria-label': words.places, keydown: (event: KeyboardEvent) => moveAmong(this.#places, event) },
        ...this.#places,
        this.#picture,
      ),
      this.#list.element,
      element(
        'footer',
        {},
        types.length > 1 ? choiceButton(words.fileType, types, (index) => this.#changeType(index)) : undefined,
        element('button', { class: 'button', click: () => this.#cancel() }, words.cancel),
        this.#button,
      ),
    );
  }

  #show(): void {
    const { words, filters } = this.#question;
    const { entries, place, problem, marked, trail } = this.#view;
    // Undefined when the question has no filters; names then pass unchecked.
    const filter = filters[this.#filter];
    this.#refuse('');
    this.#way.show(this.#view);
    this.#places.forEach((button, index) => {
      // Tab reaches one place, and `moveAmong` gets the keys pressed among them. With `place` at
      // -1 the first button can still be reached, though none is marked as current.
      button.tabIndex = index === Math.max(0, place) ? 0 : -1;
      if (index === place) button.setAttribute('aria-current', 'location');
      else button.removeAttribute('aria-current');
    });
    this.#list.nameAfter(trail.at(-1) ?? words.location);
    this.#picture.hidden = true;
    this.#list.show(
      entries.filter(({ folder, name }) => folder || !filter || isOfType(name, filter)),
      problem ?? (entries.length > 0 ? words.noneOfType : words.emptyFolder),
      marked,
    );
    // `FileList.show` changes the chosen entries without calling `onChosen`, so the button is
    // brought up to date here.
    this.#follow();
  }

  #refuse(reason: string): void {
    if (this.#prompt?.isOpen) this.#prompt.refuse(reason);
    else showRefusal(this.#refusal, reason, this.#dialog.querySelectorAll<HTMLElement>('.field'));
  }

  /** Whether there is anything to accept. */
  #follow(): void {
    const nothing = this.#saves ? this.#name.value.trim() === '' : this.#list.chosen.length === 0;
    // Where folders may be chosen, the folder shown can be accepted with nothing marked; `#accept`
    // then sends an empty list of names. A folder with a problem can't.
    const folderWillDo = !this.#saves && this.#question.chooses !== 'files' && this.#view.problem === undefined;
    this.#button.disabled = nothing && !folderWillDo;
  }

  #takeName(): void {
    const file = this.#list.chosen.find(({ folder }) => !folder);
    // A chosen folder leaves the name alone, so it can be entered without losing what was typed.
    if (file) this.#name.value = file.name;
    const { current } = this.#list;
    // `current` is undefined when a click with Ctrl just took the entry out, which hides the
    // picture.
    const address = current && this.#pictureOf(current);
    this.#picture.hidden = address === undefined;
    if (address !== undefined) this.#picture.src = address;
    this.#follow();
  }

  #pictureOf({ name, folder }: FolderEntry): string | undefined {
    const { pictures } = this.#question;
    return pictures === undefined || folder || iconOfFile(name) !== 'picture'
      ? undefined
      : schemeAddress('vq-folder', pictures, name);
  }

  /** Enter or a double click: a folder opens, a file or document is the answer. */
  #open(): void {
    const [first, ...more] = this.#list.chosen;
    if (first?.folder && !first.isDocument && more.length === 0) this.#wish({ do: 'enter', name: first.name });
    else this.#accept();
  }

  #accept(): void {
    const { chosen } = this.#list;
    // Enter comes here without the button, so its state is checked again. For files it also
    // ensures an entry: `every` is true of an empty list, and `chosen[0]!` would then be
    // undefined.
    if (this.#button.disabled) return;
    if (this.#saves) this.#save(false);
    else if (this.#question.chooses !== 'files') this.#wish({ do: 'choose', names: chosen.map(({ name }) => name) });
    else if (chosen.every(({ folder }) => folder)) this.#wish({ do: 'enter', name: chosen[0]!.name });
    else this.#wish({ do: 'choose', names: chosen.filter(({ folder }) => !folder).map(({ name }) => name) });
  }

  #save(replace: boolean): void {
    this.#savedName = this.#name.value;
    this.#wish({ do: 'save', name: this.#savedName.trim(), filter: this.#filter, replace });
  }

  /** A name that ends as its old type asks gets the ending of the new one. */
  #changeType(index: number): void {
    const { filters } = this.#question;
    const { value } = this.#name;
    // Only the old type is passed, so changing from txt to md turns plan.txt into plan.md but
    // leaves plan.csv as it is. This must run before `#filter` takes the new index.
    const stem = nameWithoutEnding(value, filters.slice(this.#filter, this.#filter + 1));
    const ending = filters[index]!.extensions[0];
    if (stem !== value && ending !== undefined && ending !== '*') this.#name.value = `${stem}.${ending}`;
    this.#filter = index;
    this.#show();
  }

  #press(event: KeyboardEvent): void {
    const { key, altKey, ctrlKey } = event;
    // In a field Backspace and / belong to the text, while Ctrl+L and Alt+ArrowUp work there too.
    const inField = (event.target as Element).matches('input');
    if (ctrlKey && key === 'l') this.#way.type('');
    else if (!inField && /^[/~]$/.test(key)) this.#typePath(key);
    else if ((altKey && key === 'ArrowUp') || (!inField && key === 'Backspace')) this.#wish({ do: 'up' });
    else return;
    // After / or ~ the focus is already in a field, so the key's own action would type the
    // character a second time.
    event.preventDefault();
  }

  #paste(event: ClipboardEvent): void {
    if ((event.target as Element).matches('input')) return;
    event.preventDefault();
    this.#typePath(event.clipboardData?.getData('text') ?? '');
  }

  /** Its last part can be the name of what is saved. */
  #typePath(start: string): void {
    if (!this.#saves) {
      this.#way.type(start);
      return;
    }
    this.#name.value = start;
    this.#name.focus();
    // Setting `value` from code fires no input event, so what its handler does is repeated here.
    this.#refuse('');
    this.#follow();
  }
}
