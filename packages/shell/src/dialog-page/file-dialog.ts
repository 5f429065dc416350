/** The dialogs that open and save: a list of files, the way to their folder, places, and a name for what is saved. */
import { isOfType, nameWithoutEnding } from '../questions/file-types.ts';
import type { DrawnFileDialog, FileReply, FileWish, FolderEntry, FolderView } from '../questions/drawn-questions.ts';
import { element } from './elements.ts';
import { FileList } from './file-list.ts';
import { icon } from './icons.ts';
import { showMessage } from './message-box.ts';
import { moveAmong, showDialog } from './modal.ts';
import { askForName, type NamePrompt } from './name-prompt.ts';

/** Shows the dialog and gives what takes the host's replies. */
export function showFileDialog(
  body: HTMLElement,
  question: DrawnFileDialog,
  wish: (wish: FileWish) => void,
  cancel: () => void,
): (reply: FileReply) => void {
  const { words, chooses, filters, title, places } = question;
  const saves = chooses === 'name';
  let view: FolderView = question.folder;
  let prompt: NamePrompt | undefined;
  let savedName: string | undefined;

  const filterChoice = element(
    'select',
    { 'aria-label': words.fileType, change: () => changeFilter() },
    ...filters.map(({ name }, index) => element('option', { value: index }, name)),
  );
  let filter = 0;
  const hasType = ({ name }: FolderEntry) => filters.length === 0 || isOfType(name, filters[filter]!);

  const name = element('input', { class: 'field', id: 'name', value: question.name, spellcheck: 'false' });
  const refusal = element('p', { class: 'refusal', role: 'alert' });
  const button = element('button', { class: 'button default', click: () => accept() }, question.button);
  const trail = element('div', {
    class: 'trail',
    click: () => typeLocation(''),
    keydown: (event: KeyboardEvent) => moveAmong([...trail.querySelectorAll('button')], event),
  });
  const location = element('input', {
    class: 'field',
    'aria-label': words.location,
    placeholder: words.typeLocation,
    spellcheck: 'false',
    blur: () => {
      location.replaceWith(trail);
      refusal.textContent = '';
    },
  });
  const up = element(
    'button',
    { class: 'button quiet', 'aria-label': words.up, title: words.up, click: () => wish({ do: 'up' }) },
    icon('up'),
  );
  const list = new FileList({
    language: body.ownerDocument.documentElement.lang,
    words,
    several: question.several,
    usable: ({ folder }) => folder || chooses !== 'folders',
    onChosen: () => follow(),
    onOpen: () => open(),
  });
  const placeButtons = places.map(({ kind, name }, index) =>
    element(
      'button',
      { click: () => wish({ do: 'place', index }) },
      icon(kind),
      element('span', { dir: 'auto' }, name),
    ),
  );

  const dialog = element(
    'dialog',
    { class: 'files', 'aria-labelledby': 'title' },
    element(
      'header',
      {},
      element('h1', { id: 'title' }, title),
      saves
        ? element('div', { class: 'name' }, element('label', { for: 'name' }, question.nameLabel), name)
        : undefined,
      element(
        'div',
        { class: 'way' },
        up,
        trail,
        question.mayCreate
          ? element('button', { class: 'button quiet', click: () => nameFolder() }, icon('new-folder'), words.newFolder)
          : undefined,
      ),
      refusal,
    ),
    element(
      'nav',
      { 'aria-label': words.places, keydown: (event: KeyboardEvent) => moveAmong(placeButtons, event) },
      ...placeButtons,
    ),
    list.element,
    element(
      'footer',
      {},
      filters.length > 1 ? element('div', { class: 'type' }, filterChoice, icon('down')) : undefined,
      button,
      element('button', { class: 'button', click: () => cancel() }, words.cancel),
    ),
  );

  const show = () => {
    refusal.textContent = '';
    trail.replaceChildren(...trailButtons());
    trail.scrollLeft = trail.scrollWidth; // of a long way the end is what matters
    up.disabled = view.atTop;
    placeButtons.forEach((place, index) => {
      place.tabIndex = index === Math.max(0, view.place) ? 0 : -1;
      if (index === view.place) place.setAttribute('aria-current', 'location');
      else place.removeAttribute('aria-current');
    });
    const entries = view.entries.filter((entry) => entry.folder || hasType(entry));
    const nothing = view.entries.length > 0 ? words.noneOfType : words.emptyFolder;
    list.show(entries, view.problem ?? nothing, view.marked);
  };

  const trailButtons = () =>
    view.trail.flatMap((step, index) => [
      ...(index > 0 ? [icon('next')] : []),
      element(
        'button',
        {
          class: 'button quiet',
          dir: 'auto',
          tabindex: index === view.trail.length - 1 ? 0 : -1,
          click: (event: Event) => {
            event.stopPropagation();
            wish({ do: 'trail', index });
          },
        },
        step,
      ),
    ]);

  /** What is chosen in the list decides what the button does. */
  const follow = () => {
    const { chosen } = list;
    const file = chosen.find((entry) => !entry.folder);
    if (saves && file) name.value = file.name;
    if (saves) button.disabled = name.value.trim() === '';
    else button.disabled = chosen.length === 0 && chooses === 'files';
  };

  /** Enter or a double click: a folder opens, a file is the answer. */
  const open = () => {
    const [first, ...more] = list.chosen;
    if (first?.folder && more.length === 0) wish({ do: 'enter', name: first.name });
    else accept();
  };

  const accept = () => {
    const { chosen } = list;
    if (button.disabled) return;
    if (saves) save(false);
    else if (chooses === 'files' && chosen[0]?.folder) open();
    else {
      const wanted = chosen.filter((entry) => chooses !== 'files' || !entry.folder);
      wish({ do: 'choose', names: wanted.map((entry) => entry.name) });
    }
  };

  const save = (replace: boolean) => {
    savedName = name.value;
    wish({ do: 'save', name: savedName.trim(), filter, replace });
  };

  const changeFilter = () => {
    const stem = nameWithoutEnding(name.value, filters.slice(filter, filter + 1));
    filter = filterChoice.selectedIndex;
    const ending = filters[filter]!.extensions[0];
    if (stem !== name.value && ending !== undefined && ending !== '*') name.value = `${stem}.${ending}`;
    show();
  };

  const typeLocation = (start: string) => {
    trail.replaceWith(location);
    location.value = start;
    location.focus();
  };

  const nameFolder = () => {
    prompt = askForName(body, words, (folder) => wish({ do: 'create', name: folder }));
  };

  const enter = () => {
    if (dialog.ownerDocument.activeElement === location) wish({ do: 'type', path: location.value });
    else accept();
  };
  const escape = () => {
    if (dialog.ownerDocument.activeElement === location) list.focus();
    else cancel();
  };
  name.addEventListener('input', () => {
    refusal.textContent = '';
    follow();
  });
  dialog.addEventListener('keydown', (event) => {
    const inField = (event.target as Element).matches('input');
    if (event.ctrlKey && event.key === 'l') typeLocation('');
    else if (!inField && /^[/~]$/.test(event.key)) typeLocation(event.key);
    else if ((event.altKey && event.key === 'ArrowUp') || (!inField && event.key === 'Backspace')) wish({ do: 'up' });
    else return;
    event.preventDefault();
  });
  dialog.addEventListener('paste', (event) => {
    if ((event.target as Element).matches('input')) return;
    typeLocation(event.clipboardData?.getData('text') ?? '');
    event.preventDefault();
  });

  showDialog(body, dialog, { focus: undefined, enter, escape });
  show();
  if (saves) {
    name.focus();
    name.setSelectionRange(0, nameWithoutEnding(name.value, filters).length);
  } else list.focus();

  return ({ folder, refusal: reason, replace }) => {
    if (reason !== undefined && prompt?.isOpen) prompt.refuse(reason);
    else if (reason !== undefined) refusal.textContent = reason;
    if (replace) showMessage(body, replace, ({ response }) => response === 0 && save(true));
    if (!folder) return;
    if (prompt?.isOpen) prompt.close();
    if (name.value === savedName) name.value = question.name; // it was the name of this folder
    view = folder;
    show();
    if (!saves || dialog.ownerDocument.activeElement === location) list.focus();
  };
}
