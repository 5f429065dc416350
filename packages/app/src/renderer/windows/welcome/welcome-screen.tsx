/** What a window shows until a presentation is open: a greeting, new presentations, and those that were open last. */
import './welcome.css';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useStore } from 'zustand';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type { NewPresentationTheme } from '../../../shared/contracts/new-presentations.ts';
import type { presentationsContract } from '../../../shared/contracts/presentations.ts';
import { useAsyncAnswer } from '../../kit/dialogs/async-answer.ts';
import { useFullKeyboardAccess } from '../../kit/focus/full-keyboard-access.ts';
import { ApplicationMenuButton } from '../../kit/controls/application-menu-button.tsx';
import { described } from '../../kit/help/described.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { useExampleSlides } from '../../theme-picker/examples-checkbox.tsx';
import { ALL_CATEGORIES, shownCatalogue } from '../../theme-picker/theme-catalogue.ts';
import {
  createPresentation,
  themeDeletion,
  type ThemeHost,
  useNewPresentationThemes,
} from '../../theme-picker/theme-requests.ts';
import { welcomeStore } from '../../theme-picker/welcome-store.ts';
import { AllThemesPane } from './all-themes-pane.tsx';
import { WelcomeErrorRow } from './error-row.tsx';
import { NewPresentationPane } from './new-presentation-pane.tsx';
import { RecentsSection } from './recents.tsx';
import { GreetingStage, PreviewStage } from './stage.tsx';
import { useNumberKeys, useWelcomeFocus } from './welcome-keys.ts';

/**
 * The presentations bridge without two of its methods, joined with what the theme requests need.
 */
export type WelcomeHost = ThemeHost &
  Omit<BridgeOf<typeof presentationsContract>, 'runtimeSaveCopy' | 'salvagePresentation'>;

export interface WelcomeScreenProps {
  readonly host: WelcomeHost;
  /** The window is opening a presentation. */
  readonly opening: boolean;
  /** Why it couldn't open the last one. */
  readonly openError: string | null;
}

/** This many themes are offered at once. */
const FIRST_THEMES = 3;
/**
 * One shared array, so that a missing list is the same value at each render.
 */
const NO_THEMES: readonly NewPresentationTheme[] = [];

/**
 * Shows one of two layouts: the catalogue of all themes while the store holds a welcomeCatalog,
 * otherwise the greeting with a few themes and the recents. Both create through the same function
 * and show the same error row.
 */
export function WelcomeScreen({ host, opening, openError }: WelcomeScreenProps) {
  const { creating, welcomeCatalog, welcomeReveal, focusThemes, themesError } = useStore(welcomeStore);
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  const [exampleSlides, setExampleSlides] = useExampleSlides();
  const [selectedId, setSelectedId] = useState<string | null>(null);
  // The store's creating and the window's opening both count as busy here, besides the work that
  // this screen starts itself.
  const { run, busy, activated, failure, fail } = useOpeningWork(creating || opening);

  const read = useNewPresentationThemes(host, true, failureSentence);
  const recents = useAsyncAnswer(
    useCallback(() => host.listRecents(), [host]),
    { failed: fail },
  );
  const themes = read ?? NO_THEMES;
  const first = themes.slice(0, FIRST_THEMES);
  // Until the author selects something, the first theme counts as chosen; null remains only when
  // there are no themes.
  const chosenId = selectedId ?? first[0]?.id ?? null;
  const catalog = shownCatalogue(themes, welcomeCatalog ?? { category: ALL_CATEGORIES, selectedId: null });

  const root = useRef<HTMLElement>(null);
  const themeGroup = useRef<HTMLDivElement>(null);
  const firstRecent = useRef<HTMLButtonElement>(null);
  // Null means still reading. A failed read counts as 0, because the greeting and the first focus
  // wait for a number and would otherwise never come. An answer with two rows gives 2.
  const recentCount = recents.answer?.length ?? (recents.failure === null ? null : 0);
  // The returned function only notes a wish; the hook's layout effect fulfils it after a render in
  // which the theme group is there.
  const toThemes = useWelcomeFocus(
    { root, themeGroup, firstRecent, activated },
    { recentCount, themeCount: themes.length, focusThemes, busy },
  );

  // The editor comes in its place, and has other things to describe.
  useEffect(() => () => described.setState({ info: null }), []);

  const create = ({ id }: NewPresentationTheme) =>
    void run(() => createPresentation(host, { catalogKey: id, createExampleSlides: exampleSlides }));
  // An empty list switches the number keys off in the catalogue and while busy. Otherwise only the
  // themes on offer have a number, so with three of them the key 4 does nothing.
  useNumberKeys(welcomeCatalog || busy ? NO_THEMES : first, create);

  // The row leaves the list at once, without waiting for the host. If the host then fails, the
  // message appears and the row stays away.
  const forget = async (forgotten: string) => {
    recents.settle((recents.answer ?? []).filter((recent) => recent.root !== forgotten));
    await host.forgetRecent(forgotten).catch(fail);
  };
  const examples = { checked: exampleSlides, disabled: busy, fullKeyboardAccess, onChange: setExampleSlides };
  const empty = <p className="muted">{themesError === null ? text.themes.loading : text.themes.unavailable}</p>;
  // The latest failure of the screen's own work goes first, then the window's, then that of the
  // themes.
  const message = failure ?? openError ?? themesError;
  // Revealing is offered only when the message shown is the window's openError, as it refers to
  // the presentation that couldn't be opened.
  const error = message !== null && (
    <WelcomeErrorRow
      message={message}
      fullKeyboardAccess={fullKeyboardAccess}
      onReveal={failure === null && openError !== null ? () => void run(() => host.revealPresentation()) : undefined}
    />
  );
  // A browser delivers a drop only where dragover was prevented, hence the handler that does
  // nothing else.
  return (
    <main
      className="welcome-screen"
      ref={root}
      onDragOver={(event) => event.preventDefault()}
      onDrop={(event) => {
        // Keeps the browser from handling the dropped file itself, such as by navigating to it.
        event.preventDefault();
        // Only the first item counts, and it must be read during the event, since the drag data is
        // out of reach afterwards. A file gets a message that names it; a folder, or dropped text
        // without an entry, is passed over here.
        const dropped = event.dataTransfer.items[0]?.webkitGetAsEntry();
        if (dropped?.isFile) fail(new AuthorError(text.welcome.notOpened(dropped.name)));
      }}
    >
      <ApplicationMenuButton className="scene-icon-button welcome-menu" />
      <div className="welcome">
        {welcomeCatalog ? (
          <>
            <PreviewStage theme={catalog.selected} busy={busy} examples={examples} onCreate={create} />
            <AllThemesPane
              themes={themes}
              catalog={catalog}
              busy={busy}
              fullKeyboardAccess={fullKeyboardAccess}
              empty={empty}
              reveal={welcomeReveal}
              onRevealed={() => welcomeStore.setState({ welcomeReveal: null })}
              onChoose={(choice) => welcomeStore.setState({ welcomeCatalog: choice })}
              onCreate={create}
              {...themeDeletion(host, failureSentence)}
              onBack={() => {
                // The theme group belongs to the other layout and isn't mounted yet. The wish
                // noted next is fulfilled once this change has been rendered.
                welcomeStore.setState({ welcomeCatalog: null });
                toThemes();
              }}
            >
              {error}
            </AllThemesPane>
          </>
        ) : (
          <>
            <GreetingStage recents={recentCount === null ? null : (recents.answer ?? [])} />
            <NewPresentationPane
              themes={first}
              themeCount={themes.length}
              selectedId={chosenId}
              busy={busy}
              roomy={recentCount === 0}
              fullKeyboardAccess={fullKeyboardAccess}
              empty={empty}
              groupRef={themeGroup}
              examples={examples}
              onSelect={setSelectedId}
              onCreate={create}
              onAllThemes={() => {
                // The catalogue opens with the same theme selected. The separate reveal value asks
                // the pane to bring it into view, and the pane's onRevealed clears it so that this
                // happens once.
                const choice = { category: ALL_CATEGORIES, selectedId: chosenId };
                welcomeStore.setState({ welcomeCatalog: choice, welcomeReveal: chosenId });
              }}
              onOpen={(button) => void run(() => host.openPresentation(), button)}
            >
              <RecentsSection
                rows={recents.answer ?? []}
                busy={busy}
                firstRef={firstRecent}
                onOpen={(folder, button) => void run(() => host.openPresentationWindow(folder), button)}
                onForget={(folder) => void forget(folder)}
                onLastForgotten={toThemes}
              />
              {error}
            </NewPresentationPane>
          </>
        )}
      </div>
    </main>
  );
}

/** What opens a presentation goes alone. Its control has the keyboard back when nothing came of it. */
function useOpeningWork(isOpening: boolean) {
  const [failure, setFailure] = useState<string | null>(null);
  const [asking, setAsking] = useState(false);
  // A ref, because noting the control needs no render; useWelcomeFocus reads it when busy ends.
  const activated = useRef<Element | null>(null);
  const busy = isOpening || asking;
  const fail = (error: unknown) => setFailure(failureSentence(error));

  // The default is evaluated at the call, so work started by a key or by a theme remembers
  // whatever has the keyboard at that moment.
  const run = async (work: () => Promise<unknown>, control: Element | null = document.activeElement) => {
    // A further request is dropped, not queued.
    if (busy) return;
    // Noted before asking is set, because the controls are disabled while busy and a disabled one
    // can lose the keyboard.
    activated.current = control;
    // An earlier message goes away as soon as a new attempt begins.
    setFailure(null);
    setAsking(true);
    // The catch turns a rejection into a message, so the next line runs after a failure as well
    // and the controls come back.
    await work().catch(fail);
    setAsking(false);
  };
  return { run, busy, activated, failure, fail };
}
