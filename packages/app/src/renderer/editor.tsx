/**
 * The page of the windows in which presentations are open. Until it is told to open one it shows the start window. Its
 * session is the real one, with undo and saving; for now the slides are only looked at.
 */
import { DEFAULT_MENU_STATE, type MenuState } from '@velmora/core/interface/commands/menu-state';
import { MATERIALIZED_SCENE_CSS } from '@velmora/core/markup/styles/stylesheet';
import { createRoot } from 'react-dom/client';
import { PageConnection } from '../bridge/page-bridge.ts';
import { applicationContract } from '../shared/contracts/application.ts';
import { flushContract } from '../shared/contracts/flush.ts';
import { pageHostContract } from '../shared/contracts/page-host.ts';
import { runtimeEditsContract } from '../shared/contracts/runtime-edits.ts';
import type { ProjectionSlide } from '../shared/contracts/runtime-snapshot.ts';
import { runtimeContract } from '../shared/contracts/runtime.ts';
import type { EditorCommand } from '../shared/editor-commands.ts';
import { renderEntryOf } from './session/render-state.ts';
import { isRuntimeReadOnly, type RuntimeState } from './session/runtime-state.ts';
import { RuntimeStore } from './session/runtime-store.ts';
import { type PlainDeck, type PlainIssue, PlainView } from './windows/plain-view/plain-view.ts';
import { StartWindow } from './windows/start-window.tsx';

/**
 * One bridge for all five contracts, so the store and the listeners below share a connection. A
 * name that stood in two contracts would be taken from the later one.
 */
const host = new PageConnection().bridge({
  ...pageHostContract,
  ...applicationContract,
  ...runtimeContract,
  ...runtimeEditsContract,
  ...flushContract,
});
const store = new RuntimeStore(host);
const stage = document.getElementById('stage')!;
const start = createRoot(document.getElementById('root')!);
const view = new PlainView();

/**
 * The Record type demands an entry for each EditorCommand, so a new command doesn't compile until
 * it is handled here.
 */
const COMMANDS: Readonly<Record<EditorCommand, () => Promise<unknown>>> = {
  undo: () => store.undo(),
  redo: () => store.redo(),
  save: () => store.save(),
};

/**
 * A failure of the store ends here as an issue in the view, which is why the caller need not await
 * or catch.
 */
async function open(root: string): Promise<void> {
  try {
    await store.open(root);
  } catch (error) {
    view.show({ issues: [{ sentence: (error as Error).message }] });
  }
}

store.subscribe((state, before) => {
  const { snapshot } = state;
  stage.hidden = !snapshot;
  // Empties the root but keeps it mounted, so it could be drawn into again.
  if (snapshot) start.render(null);
  // Drawings also change the state; the host hears of the menus only when the snapshot is another
  // object.
  if (snapshot !== before.snapshot) host.updateMenuState(menuState(state));
  if (snapshot) view.show(shownDeck(state));
});
store.bindFlush(() => true);

host.onCommand((request) => {
  if (request.open !== undefined) void open(request.open);
  else if (request.command !== undefined && Object.hasOwn(COMMANDS, request.command)) {
    // The cast holds because hasOwn has just found the name; an inherited one such as "toString"
    // doesn't get here.
    void COMMANDS[request.command as EditorCommand]();
  }
});
// The window goes only after the save or the close has been awaited. If either rejects, the lines
// after it don't run and the window stays.
host.onUnsavedChoice(async ({ choice, ending }) => {
  if (choice === 'save') await store.save();
  else await store.close(true);
  if (ending === 'quit') host.quit();
  else host.closeWindow();
});
// Stands after both listeners are registered, so nothing the host sends in answer to it can miss
// them.
host.windowListening();
void host.applicationFacts().then((facts) => {
  // The facts arrive later, and a presentation may have been opened meanwhile. Without this check
  // the start window would be drawn over it.
  const { snapshot, opening } = store.getState();
  if (!snapshot && !opening) start.render(<StartWindow {...facts} />);
});

function menuState(state: RuntimeState): MenuState {
  const { snapshot } = state;
  if (!snapshot) return DEFAULT_MENU_STATE;
  // A step without a name becomes null here, since an undefined one would overwrite the default in
  // the spread below.
  const { canUndo, canRedo, undoName = null, redoName = null } = snapshot.history;
  const readOnly = isRuntimeReadOnly(state);
  return { ...DEFAULT_MENU_STATE, hasPresentation: true, readOnly, canUndo, canRedo, undoName, redoName };
}

/** What there is to see of the presentation: its slides as they were drawn last, and what is wrong with it. */
function shownDeck(state: RuntimeState): PlainDeck {
  // Callers must have checked that there is a snapshot.
  const { render, document } = state.snapshot!;
  // The early render fills in until there is a surface render. With neither, the deck has no
  // slides and carries only its issues.
  const surface = state.surfaceRender ?? state.earlyRender?.latest;
  const { message, status } = document.persistence;
  // A refused render explains itself; otherwise the issues come from the projection that is shown,
  // which may be older than the document.
  const problems = render.status === 'refused' ? render.issues : (surface?.projection.issues ?? []);
  return {
    ...(surface && {
      slides: {
        ...surface.master.size,
        fonts: surface.projection.fonts,
        css: MATERIALIZED_SCENE_CSS,
        sections: document.presentation.slides.map(({ id: slideId }) => {
          // A slide that has no drawing yet gets an empty section, so the number and order of the
          // slides still match the document.
          const section = renderEntryOf(state, slideId)?.section;
          return { slideId, html: section ? htmlOf(section) : '<section></section>' };
        }),
      },
    }),
    issues: [
      ...(message !== undefined && status !== 'saved' ? [{ sentence: message }] : []),
      ...problems.map(({ message: sentence, location: { file, line } = {} }): PlainIssue => ({
        sentence,
        ...(line !== undefined && { place: `${file}:${line}` }),
      })),
    ],
  };
}

/**
 * The tag only opens the section, so the end is added here: "<section>" with the parts "a" and "b"
 * gives four lines, the last being "</section>".
 */
function htmlOf({ open: tag, parts }: ProjectionSlide): string {
  return [tag, ...parts.map(({ html }) => html), '</section>'].join('\n');
}
