/** The author's styles for pictures: one is chosen for the picture at hand, and all are kept in order here. */
import './style-library.css';
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Restyle } from '@velmora/core/objects/records/property-values';
import { type MouseEvent, useCallback, useState } from 'react';
import type { StyleEntry, StyleRequest } from '../../../../../shared/contracts/image-generation.ts';
import type { MenuEntryItem } from '../../../../kit/control-props.ts';
import { useMenus } from '../../../../kit/controls/menu-service.ts';
import { useAsyncAnswer } from '../../../../kit/dialogs/async-answer.ts';
import { ModalDialog } from '../../../../kit/dialogs/modal-dialog.tsx';
import type { GenerationContext } from '../generation-context.ts';
import { restyleLabel, restyleMatches, restyleOf } from '../restyles.ts';
import { StyleLibraryFooter } from './footer.tsx';
import { type EditedStyle, NEW_STYLE, StyleEditorFor } from './style-editor.tsx';
import { OriginalStyleTile, StyleTile } from './tiles.tsx';

/**
 * What the dialog needs from the picture at hand. The library itself isn't passed in: it is loaded
 * through the bridge in `context`.
 */
export interface StyleLibraryDialogProps {
  readonly context: Pick<GenerationContext, 'bridge' | 'failureWords'>;
  /** What lies behind the picture on its slide, as CSS. */
  readonly background: string | undefined;
  /** The address of the picture before any restyle. */
  readonly original: string | null;
  /**
   * The restyle that the picture has now, or undefined for a picture in its original state.
   */
  readonly restyle: Restyle | undefined;
  /** False: an open field of the editor is in the way. */
  readonly onChoose: (restyle: Restyle | null) => Promise<boolean>;
  readonly onClose: () => void;
}

/**
 * Only the frame. Selection, editing and loading live in `StyleLibrary`, inside the modal.
 */
export function StyleLibraryDialog(props: StyleLibraryDialogProps) {
  return (
    <ModalDialog open browser className="flat-dialog style-library" onClose={props.onClose}>
      <StyleLibrary {...props} />
    </ModalDialog>
  );
}

/** The original, the style that only the picture has, or one of the library by its id. */
type Selected = 'original' | 'image' | { readonly id: string };

/**
 * Joins three kinds of tiles into one selection and routes menus, editor and footer to the library
 * hook. Nothing reaches the picture before `use` calls `onChoose`; changes to library styles, by
 * contrast, are sent to the host at once.
 */
function StyleLibrary({ context, background, original, restyle, onChoose, onClose }: StyleLibraryDialogProps) {
  const words = text.imageStyle;
  const menus = useMenus();
  const library = useStyleLibrary(context);
  const { entries } = library;
  // A working copy, seeded once from the prop. Editing the picture's style in the dialog replaces
  // this copy, while `restyle` still tells what the picture really has.
  const [current, setCurrent] = useState(restyle);
  // Null until a tile is selected by hand or by a finished action. Until then the selection is
  // derived below, so it can move to the right tile when the list arrives.
  const [chosen, setChosen] = useState<Selected | null>(null);
  const [edited, setEdited] = useState<EditedStyle | null>(null);

  // Compares content, not ids, because a restyle carries no id. Where two library styles have the
  // same name, prompt and transparency, the first in the list counts as the picture's own.
  const own = entries?.find(({ definition }) => restyleMatches(current, definition));
  // Waits for the list: before it arrives nobody can tell whether the library has this style, and
  // the extra tile would show up only to vanish again.
  const isOwnShown = current !== undefined && entries !== null && !own;
  // An explicit choice wins, then the library style that matches the picture, then the picture's
  // own style, and last the original. A picture with the style of entry `style-1` thus starts with
  // that tile selected.
  const selected = chosen ?? (own ? { id: own.id } : current ? 'image' : 'original');
  const isSelected = ({ id }: StyleEntry): boolean => typeof selected === 'object' && selected.id === id;

  // Runs inside `library.run`, so the footer shows progress meanwhile and a failure ends up there
  // as its error text.
  const use = () =>
    library.run(selected === 'original' ? words.restoring : words.applying, async () => {
      // With the original selected no entry matches, so `style` stays undefined and turns into the
      // null that asks for the original.
      const style = selected === 'image' ? current : entries?.find(isSelected);
      // A library entry has a `definition` and a bare `Restyle` has none, which tells the two
      // apart. Only the entry needs conversion.
      const next = style && ('definition' in style ? restyleOf(style.definition) : style);
      // A refusal is thrown so that `run` reports it. The throw also skips `onClose`, which keeps
      // the dialog and its selection in place for another try.
      if (!(await onChoose(next ?? null))) throw new AuthorError(text.imageGeneration.editNotSaved);
      onClose();
    });
  const request = async (asked: StyleRequest, busy = words.updating) => {
    // `run` gives undefined after a failure, and an answer may come without ids. Both become an
    // empty list here, and the selection stays as it was.
    const [id] = (await library.request(asked, busy)) ?? [];
    // Only the first id is selected: an answer with the ids `a`, `b` and `c` selects `a`.
    if (id !== undefined) setChosen({ id });
  };
  const edit = ({ id, definition }: StyleEntry) => setEdited({ kind: 'library', id, definition });

  // The common part of both menus: it opens at the pointer and passes on the id that was picked.
  const openMenu = (event: MouseEvent, items: readonly MenuEntryItem[], choose: (id: string) => void) => {
    // Keeps the browser's own context menu from opening. It comes before the busy check, so that
    // menu stays away during work too.
    event.preventDefault();
    // The tiles lie inside the dialog body, which has a menu handler as well. Without this a right
    // click on a style would go on to ask for the library's menu.
    event.stopPropagation();
    if (library.busy !== null) return;
    // A null id means that no entry was picked, and nothing is done.
    void menus.menu(items, { x: event.clientX, y: event.clientY }, (id) => id !== null && choose(id));
  };
  const openLibraryMenu = (event: MouseEvent) =>
    openMenu(event, libraryMenu(entries ?? []), (id) => {
      // The other ids of `libraryMenu` double as actions of the request, which the cast relies on.
      // An entry added there whose id is no such action needs a branch of its own here.
      if (id === 'new') setEdited(NEW_STYLE);
      else void request({ action: id as 'import' | 'export' });
    });
  const openStyleMenu = (event: MouseEvent, entry: StyleEntry) =>
    openMenu(event, styleMenu(entry), (action) => {
      const { id } = entry;
      // Editing only opens the editor. Generating a sample has its own words for the progress
      // line; the ids that remain are passed on as actions, as in the library's menu.
      if (action === 'edit') edit(entry);
      else if (action === 'generate-preview') void request({ action, id }, words.generatingPreview);
      else void request({ action: action as 'export' | 'duplicate' | 'delete', id });
    });

  return (
    <>
      <Dialog.Title>{words.title}</Dialog.Title>
      <Dialog.Description className="dialog-description">{words.info}</Dialog.Description>
      <div className="dialog-body" onContextMenu={openLibraryMenu}>
        <div className="style-tiles">
          <OriginalStyleTile
            selected={selected === 'original'}
            background={background}
            original={original}
            onSelect={() => setChosen('original')}
            onMenu={openLibraryMenu}
          />
          {isOwnShown && (
            <StyleTile
              selected={selected === 'image'}
              name={restyleLabel(current)}
              preview={undefined}
              background={background}
              note={words.onThisImage}
              onSelect={() => setChosen('image')}
              onEdit={() => setEdited({ kind: 'image', restyle: current })}
              onMenu={openLibraryMenu}
            />
          )}
          {entries?.map((entry) => (
            <StyleTile
              key={entry.id}
              id={entry.id}
              selected={isSelected(entry)}
              name={entry.definition.name}
              preview={entry.preview}
              background={background}
              note={entry === own ? words.onThisImage : entry.preview?.outdated ? words.previewOutdated : undefined}
              onSelect={() => setChosen({ id: entry.id })}
              onEdit={() => edit(entry)}
              onMenu={(event) => openStyleMenu(event, entry)}
            />
          ))}
        </div>
        {entries?.length === 0 && <p className="muted">{words.empty}</p>}
      </div>
      <StyleLibraryFooter
        busy={library.busy}
        error={library.error}
        originalSelected={selected === 'original'}
        isOriginal={selected === 'original' && restyle === undefined}
        onCreate={() => setEdited(NEW_STYLE)}
        onChoose={() => void use()}
        onClose={onClose}
      />
      {edited && (
        <StyleEditorFor
          edited={edited}
          failureWords={context.failureWords}
          onSaveCurrent={(next) => {
            // Changes only the dialog's copy. The picture gets the edited style when the footer's
            // button applies it.
            setCurrent(next);
            setChosen('image');
          }}
          onSaveToLibrary={async (definition, id) => {
            // Calls `save` rather than `request`, so a failure rejects through to the editor's
            // form instead of being caught by `run` and shown in the footer behind it. The `id` is
            // left out altogether for a new style, not sent as undefined.
            const { styleIds } = await library.save({ action: 'save', definition, ...(id !== undefined && { id }) });
            if (styleIds?.[0] !== undefined) setChosen({ id: styleIds[0] });
          }}
          onClose={() => setEdited(null)}
        />
      )}
    </>
  );
}

/** The styles, and the one thing that is being done with them. */
function useStyleLibrary({ bridge, failureWords }: StyleLibraryDialogProps['context']) {
  // Stays the same function as long as the bridge does, so a mere render doesn't hand the hook
  // below a different loader.
  const load = useCallback(() => bridge.imageStyles({ action: 'list' }), [bridge]);
  const { answer, failure, settle } = useAsyncAnswer(load, { front: false, failed: failureWords });
  const [doing, setDoing] = useState<string | null>(null);
  const [error, setError] = useState<string | null>(null);
  // Loading counts as being busy, and ends with either an answer or a failure.
  const isLoading = !answer && failure === null;

  // Sends a request and settles the list with the answer, so no second `list` request follows a
  // change. It catches nothing: the caller decides where a failure is shown.
  const save = async (request: StyleRequest) => {
    const changed = await bridge.imageStyles(request);
    settle(changed);
    return changed;
  };
  // The comma after `Answer` keeps the type parameter from being read as a JSX tag. A failure of
  // the work resolves to undefined instead of rejecting, which is why callers can drop the promise
  // with `void`. Calls aren't queued here; the footer and the menus check `busy` beforehand.
  const run = async <Answer,>(what: string, work: () => Promise<Answer>): Promise<Answer | undefined> => {
    setDoing(what);
    // Clears the message of the last action, which would otherwise come back once this one
    // succeeds.
    setError(null);
    try {
      // The `await` matters: without it a rejection would pass by the `catch`, and `finally` would
      // end the busy state while the work still runs.
      return await work();
    } catch (reason) {
      setError(failureWords(reason));
      return undefined;
    } finally {
      setDoing(null);
    }
  };
  return {
    entries: answer?.entries ?? null,
    busy: doing ?? (isLoading ? text.imageStyle.loading : null),
    error: error ?? failure,
    save,
    run,
    /** @returns the ids of the styles that were made or changed */
    request: (asked: StyleRequest, what: string) => run(what, async () => (await save(asked)).styleIds),
  };
}

const SEPARATOR = { type: 'separator' } as const;

/**
 * Exporting needs at least one style. A list that failed to load is passed as empty and so can't
 * be exported either.
 */
function libraryMenu(entries: readonly StyleEntry[]): readonly MenuEntryItem[] {
  const words = text.imageStyle.libraryMenu;
  return [
    { id: 'new', label: words.new },
    SEPARATOR,
    { id: 'import', label: words.import },
    { id: 'export', label: words.exportAll, enabled: entries.length > 0 },
  ];
}

/**
 * The wording of the sample's entry depends on whether there is one already; its id is the same in
 * both cases.
 */
function styleMenu({ preview }: StyleEntry): readonly MenuEntryItem[] {
  const words = text.imageStyle.styleMenu;
  return [
    { id: 'edit', label: words.edit },
    { id: 'duplicate', label: words.duplicate },
    { id: 'generate-preview', label: preview ? words.regeneratePreview : words.generatePreview },
    SEPARATOR,
    { id: 'export', label: words.export },
    SEPARATOR,
    { id: 'delete', label: words.delete },
  ];
}
