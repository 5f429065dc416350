/** "Change theme": the presentation's own themes, and beside them those that every presentation can have. */
import { text } from '@velmora/core/interface/text/current-text';
import { humanizeThemeKey } from '@velmora/core/themes/names';
import { type CSSProperties, useCallback, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { NewPresentationTheme } from '../../../../shared/contracts/new-presentations.ts';
import type { PresentationTheme } from '../../../../shared/contracts/themes.ts';
import { useMenus } from '../../../kit/controls/menu-service.ts';
import { useAsyncAnswer } from '../../../kit/dialogs/async-answer.ts';
import { DialogError } from '../../../kit/dialogs/dialog-actions.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { failureSentence } from '../../../session/failure-sentences.ts';
import {
  ALL_CATEGORIES,
  shownGroups,
  type ThemeCategoryGroup,
  themesByCategory,
  type ThemeChoice,
} from '../../../theme-picker/theme-catalogue.ts';
import { ThemeDialogPage } from '../../../theme-picker/theme-dialog-page.tsx';
import type { ThemeTileStanding } from '../../../theme-picker/theme-tile-group.tsx';
import { LayoutPicture } from '../../controls/layout-picture.tsx';
import { changeTheme, runThemeOperation, themesChanged } from '../../commands/themes.ts';
import { runtimeNow, themesBridge, useRuntime } from '../../state/editor-page.ts';
import { shownFailure } from '../../state/shown-failure.ts';
import { themeDialogs } from '../../state/theme-dialogs.ts';

/**
 * Shows the presentation's own themes and the general ones in one picker and changes the
 * presentation to the chosen one. Both lists are read together, grouped for the page, and matched
 * with the layouts in use to find out what can be chosen and what to say about it. Changing,
 * importing, exporting and deleting run through one wrapper that keeps the busy flag and the
 * failure; only a successful change closes the dialog. When `made` changes in the dialog store,
 * the lists and the drawn samples are to be read again.
 */
export function ChangeThemeDialog() {
  const isOpen = useStore(themeDialogs, (state) => state.changes);
  const close = () => themeDialogs.setState({ changes: false });
  // Listens as long as this component is mounted, even while the dialog is closed. What
  // onThemeInstalled returns becomes the effect's cleanup.
  useEffect(() => themesBridge().onThemeInstalled(({ notice }) => themesChanged(notice)), []);
  return (
    <ModalDialog browser className="flat-dialog theme-chooser" open={isOpen} onClose={close}>
      <ThemeChange onClose={close} />
    </ModalDialog>
  );
}

interface OfferedThemes {
  readonly own: readonly PresentationTheme[];
  /** Without those that the presentation has already. */
  readonly others: readonly NewPresentationTheme[];
}

async function readThemes(): Promise<OfferedThemes> {
  const { snapshot } = runtimeNow();
  const bridge = themesBridge();
  // Without a snapshot there are no own themes, and the general ones are still read. If one
  // request fails, neither list is offered.
  const [own, all] = await Promise.all([
    snapshot ? bridge.presentationThemes({ sessionId: snapshot.sessionId }) : [],
    bridge.newPresentationThemes(),
  ]);
  // Compared by themeId, because equal keys don't mean the same theme. With own ids x, y and
  // general ids x, z, only z stays among the others.
  const known = new Set(own.map(({ themeId }) => themeId));
  return { own, others: all.filter(({ themeId }) => !known.has(themeId)) };
}

/** Themes that are made, renamed and deleted from here. */
const heard = (changed: () => void) =>
  themeDialogs.subscribe((now, before) => {
    // The same store also holds whether the dialog is open and which theme is being named; those
    // changes need no new reading.
    if (now.made !== before.made) changed();
  });

function ThemeChange({ onClose }: { readonly onClose: () => void }) {
  const { title, description, themes: label, choose, cancel, missingTheme } = text.theme.chooser;
  const { commands } = text;
  const used = useRuntime(({ snapshot }) => snapshot?.document.presentation.theme);
  const isMissing = useRuntime(({ snapshot }) => snapshot?.master === null);
  const [failure, setFailure] = useState<string | null>(null);
  const [choice, setChoice] = useState<ThemeChoice>({ category: ALL_CATEGORIES, selectedId: null });
  /** Selected as soon as it is listed: first the theme in use, then what was imported. */
  const [awaited, setAwaited] = useState(used === undefined ? null : OWN + used);
  const [isBusy, setBusy] = useState(false);
  const { answer: offered, failure: unread } = useAsyncAnswer(readThemes, { heard, failed: failureSentence });

  const groups = offered ? themeGroups(offered, used) : [];
  const themes = groups.flatMap((group) => group.themes);
  // Own themes without a picture, under their prefixed ids. Their tiles get a sample drawn from
  // the presentation instead.
  const drawn = new Set(offered?.own.filter(({ hasPicture }) => !hasPicture).map(({ themeKey }) => OWN + themeKey));
  const catalog = shownGroups(groups, choice);
  const standings = new Map(offered ? standingsOf(offered, used) : []);
  const { selected } = catalog;
  const standing = selected ? standings.get(selected.id) : undefined;
  const unchosen = offered ? undefined : choose.loading;
  const inUse = standing?.current && !isBusy ? choose.inUse : undefined; // while it is chosen it comes into use
  // A selected theme gives its own reason, being in use before being refused. With none selected,
  // the reason is that the themes are still loading, and once they are there it is undefined.
  const reason = selected ? (inUse ?? standing?.refusal) : unchosen;

  // Clears the old failure and sets the busy flag for the time of the work. The work answers
  // whether the dialog is done: true closes it with the flag still set, while false or an error
  // makes it usable again, with the error shown.
  const act = async (work: () => Promise<boolean>) => {
    setFailure(null);
    setBusy(true);
    try {
      if (await work()) return onClose(); // and nothing can be pressed any more
    } catch (error) {
      setFailure(shownFailure(error));
    }
    setBusy(false);
  };
  const use = (theme: NewPresentationTheme) => {
    const { current, refusal } = standings.get(theme.id) ?? {};
    // Repeats the conditions on the choice itself, so that a theme in use, a refused one or a
    // second choice during running work has no effect, whichever way it came.
    if (current || refusal !== undefined || isBusy) return;
    // The prefix tells which kind it is: "own:plain" is sent as themeKey "plain", a general theme
    // as catalogKey with its id unchanged.
    const chosen = theme.id.startsWith(OWN) ? { themeKey: theme.themeKey } : { catalogKey: theme.id };
    void act(() => changeTheme({ theme: chosen, name: theme.name, canvas: theme.canvas }));
  };
  const bringIn = () =>
    act(async () => {
      const answer = await runThemeOperation({ operation: 'install' });
      // The new theme isn't in the list before the next reading, so its id waits here until the
      // page has revealed it. An answer without a key leaves the awaited theme as it was.
      if (answer?.themeKey !== undefined) setAwaited(OWN + answer.themeKey);
      // False keeps the dialog open, so that the imported theme can be looked at and chosen.
      return false;
    });
  const run = (operation: 'delete' | 'export', themeKey: string) =>
    act(async () => {
      await runThemeOperation({ operation, themeKey });
      return false;
    });
  const openMenu = useThemeMenu({ install: bringIn, run });
  // Undefined for a general theme and when nothing is selected, which disables the export button.
  const ownKey = selected?.id.startsWith(OWN) ? selected.themeKey : undefined;
  return (
    <ThemeDialogPage
      title={title}
      description={isMissing ? missingTheme : description}
      cancelInfo={cancel.info}
      confirm={choose}
      reason={reason}
      label={label}
      themes={themes}
      catalog={catalog}
      busy={isBusy}
      info={({ id }) => standings.get(id)?.info ?? ''}
      standing={(theme) => {
        // Only own themes get a menu, and only those in `drawn` a picture. The spreads leave the
        // other tiles without these properties instead of setting them to undefined.
        const { current, refusal } = standings.get(theme.id) ?? {};
        const isOwn = theme.id.startsWith(OWN);
        return {
          current: current ?? false,
          refusal,
          ...(isOwn && { menu: ({ x, y }) => openMenu(x, y, theme, current) }),
          ...(drawn.has(theme.id) && { picture: <ThemeSamplePicture theme={theme} /> }),
        };
      }}
      empty={<p className="muted">{unread === null ? text.themes.loading : text.themes.unavailable}</p>}
      reveal={awaited}
      leading={
        <div className="dialog-buttons">
          <button
            type="button"
            className="button"
            disabled={isBusy}
            data-info-title={text.openDialogs.installTheme.title}
            data-info={text.theme.chooser.import.info}
            onClick={() => void bringIn()}
          >
            {commands['import-theme'].label}
          </button>
          <button
            type="button"
            className="button"
            disabled={isBusy || ownKey === undefined}
            data-info-title={text.openDialogs.exportTheme.title}
            data-info={text.theme.chooser.export.info}
            data-info-reason={ownKey === undefined ? text.theme.chooser.export.notOwn : undefined}
            onClick={() => ownKey !== undefined && void run('export', ownKey)}
          >
            {commands['export-theme'].label}
          </button>
        </div>
      }
      status={<DialogError message={failure ?? unread} />}
      onRevealed={() => setAwaited(null)}
      onChoose={setChoice}
      onContextMenu={(event) => openMenu(event.clientX, event.clientY)}
      onChooseTheme={use}
      onClose={onClose}
    />
  );
}

/** A theme that was made or changed here is drawn as it is now. */
function ThemeSamplePicture({ theme: { themeKey, canvas, preview } }: { readonly theme: NewPresentationTheme }) {
  // A new function comes only with another key, so rendering the tile again gives no cause to load
  // the sample again.
  const load = useCallback(async () => {
    const { snapshot } = runtimeNow();
    return snapshot && themesBridge().themeSample({ sessionId: snapshot.sessionId }, themeKey);
  }, [themeKey]);
  // Only an explicit false counts as unfinished. Where there is no sample at all, undefined !==
  // false is true and the answer is whole.
  const { answer } = useAsyncAnswer(load, { heard, isWhole: (sample) => sample?.isWhole !== false });
  // The theme's still preview stands here until a sample has come, and stays if there is no
  // snapshot to draw one from.
  if (!answer) return <img src={preview} alt="" draggable={false} />;
  return (
    <span className="layout-tile-picture theme-tile-sample" style={{ '--slide-width': canvas.width } as CSSProperties}>
      <LayoutPicture preview={answer.preview} fonts={answer.fonts} size={canvas} />
    </span>
  );
}

/** Begins the ids of the presentation's own themes: one may have the key of a theme that everybody has. */
const OWN = 'own:';

/** The theme in use comes first. */
function themeGroups({ own, others }: OfferedThemes, used: string | undefined): readonly ThemeCategoryGroup[] {
  const { ownThemes: label, ownThemesInfo: info } = text.theme.chooser;
  // toSorted leaves the answer's list alone and keeps the order of equals: with b in use, a, b, c
  // becomes b, a, c.
  const inOrder = own.toSorted((a, b) => Number(b.themeKey === used) - Number(a.themeKey === used));
  // Fills in what the page expects of general themes, so that both kinds can stand in the same
  // groups.
  const themes = inOrder.map((theme) => ({ ...theme, id: OWN + theme.themeKey, fromHub: false, exampleSlides: 0 }));
  // The group is left out when it has no themes, so no empty category is offered.
  return [...(themes.length > 0 ? [{ key: 'own', label, info, themes }] : []), ...themesByCategory(others)];
}

/**
 * No refusal means that the theme may be chosen; `info` is there in either case.
 */
type Standing = Pick<ThemeTileStanding, 'current' | 'refusal'> & { readonly info: string };

function standingsOf({ own, others }: OfferedThemes, used: string | undefined): [string, Standing][] {
  const { themeInfo, currentThemeInfo, carries } = text.theme.chooser;
  const { snapshot } = runtimeNow();
  const names = new Map(snapshot?.layouts.map(({ key, name }) => [key, name]));
  // Each layout in use counts once, however many slides have it. The empty list makes flatMap drop
  // slides without a layout.
  const layouts = new Set(snapshot?.document.presentation.slides.flatMap(({ layout }) => layout ?? []));
  // A layout that slides use but the snapshot doesn't list has no name, so one is made from its
  // key.
  const nameOf = (key: string) => names.get(key) ?? humanizeThemeKey(key);
  // Those of a lost theme can't come along: its slides get others.
  const missingIn = (keys: readonly string[]) => [...layouts].filter((key) => snapshot?.master && !keys.includes(key));
  // Layouts that the theme lacks are named in the text; if it has them all, the general text is
  // enough.
  const infoFor = (missing: readonly string[]) => (missing.length > 0 ? carries(missing.map(nameOf)) : themeInfo);
  return [
    ...own.map((theme): [string, Standing] => {
      const id = OWN + theme.themeKey;
      // Returns before any layouts are compared, so the theme in use gets no refusal.
      if (theme.themeKey === used) return [id, { current: true, info: currentThemeInfo }];
      const missing = missingIn(theme.layouts);
      // A missing layout can come along only if the present theme lists it and the other one
      // doesn't hold it as broken. If slides use a and b, the other theme has a, and the present
      // one doesn't list b, then b is stuck and the theme is refused.
      const stuck = missing.filter((key) => theme.brokenLayouts.includes(key) || !names.has(key));
      const { missingLayouts } = text.presentationRuntime.theme;
      // A refusal that came with the theme goes before the one worked out from its layouts.
      const refusal = theme.refusal ?? (stuck.length > 0 ? missingLayouts(theme.name, stuck.map(nameOf)) : undefined);
      return [id, { refusal, info: infoFor(missing) }];
    }),
    ...others.map((theme): [string, Standing] => [theme.id, { info: infoFor(missingIn(theme.layouts)) }]),
  ];
}

interface ThemeMenuWork {
  readonly install: () => Promise<void>;
  readonly run: (operation: 'delete' | 'export', themeKey: string) => Promise<void>;
}

function useThemeMenu({ install, run }: ThemeMenuWork) {
  const menus = useMenus();
  const words = text.theme.chooser.menu;
  // With a theme the menu acts on that one, and without it on the collection as a whole. Being in
  // use bars only deletion; an undefined standing counts as not in use.
  return (x: number, y: number, theme?: NewPresentationTheme, isCurrent = false): void => {
    const items = theme
      ? ([
          { id: 'rename', label: words.rename },
          { id: 'export', label: words.export },
          { type: 'separator' },
          { id: 'delete', label: words.delete, enabled: !isCurrent },
        ] as const)
      : ([
          { id: 'new', label: words.newTheme, enabled: runtimeNow().snapshot?.master !== null },
          { id: 'install', label: words.install },
        ] as const);
    void menus.menu(items, { x, y }, (id) => {
      if (id === 'new') themeDialogs.setState({ naming: { kind: 'new' } });
      if (id === 'install') void install();
      // The entries below belong to the menu of a single theme and need its key.
      if (!theme) return;
      const { themeKey, name } = theme;
      // Only opens the naming through the store; deleting and exporting go through `run`, and so
      // through the dialog's busy flag.
      if (id === 'rename') themeDialogs.setState({ naming: { kind: 'rename', themeKey, name } });
      if (id === 'delete' || id === 'export') void run(id, themeKey);
    });
  };
}
