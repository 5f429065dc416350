/** Presents, or offers the other ways to. While a show takes long to start, it can be stopped here. */
import './present-button.css';
import { text } from '@velmora/core/interface/text/current-text';
import { commandEnabled } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { AppWindow, ChevronDown, Play, Square } from 'lucide';
import { type MouseEvent, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { PresentIn } from '../../../../shared/app-settings.ts';
import { Icon } from '../../../kit/controls/icon.tsx';
import { placeBelow, useMenus } from '../../../kit/controls/menu-service.ts';
import { Spinner } from '../../../kit/controls/spinner.tsx';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { cancelShowStart } from '../../commands/present.ts';
import { editorBridge } from '../../state/editor-page.ts';
import { showStart } from '../../state/show-start.ts';

/** A line stands between them and the last one. */
const WAYS: readonly AppCommandId[] = ['present-full-screen', 'present-in-window', 'present'];

/**
 * Gathers the state from the menus and from the start of a show, and leaves the drawing to
 * PresentSplitButton. Presses go out as commands, except for the stop, which calls
 * `cancelShowStart` directly.
 */
export function PresentButton() {
  // Asked as if nothing were frozen, so that "can't be presented" and "has to wait" stay apart.
  // Both disable the button, but each gives its own reason.
  const isOffered = useMenuState((state) => commandEnabled('present-current', { ...state, frozen: false }));
  const isHeld = useMenuState((state) => state.frozen);
  // True only for an open presentation without slides. With no presentation at all the button gets
  // no reason from here.
  const isEmpty = useMenuState(({ hasPresentation, hasSlides }) => hasPresentation && !hasSlides);
  // Empty while no show is starting; otherwise its `isShown` tells `shown` from `pressed`. A start
  // under way also lifts `held`, so the button isn't disabled in the middle of the start it made
  // itself.
  const press = useStore(showStart, (start) => start.press);
  const isRunning = useStore(showStart, (start) => start.isRunning);
  return (
    <PresentSplitButton
      disabled={!isOffered}
      reason={isEmpty ? text.presentationRuntime.present.noVisibleSlides : undefined}
      held={isHeld && !press}
      starting={press && (press.isShown ? 'shown' : 'pressed')}
      running={isRunning}
      onCommand={(command) => void dispatchCommand(command)}
      onCancel={cancelShowStart}
    />
  );
}

export interface PresentSplitButtonProps {
  readonly disabled: boolean;
  /** Why it is. */
  readonly reason?: string | undefined;
  /** Something else has to be finished first. */
  readonly held?: boolean;
  /** Null: no show is about to start. */
  readonly starting: 'pressed' | 'shown' | null;
  /** A show runs, and can be brought up to date. */
  readonly running?: boolean;
  readonly onCommand: (command: AppCommandId) => void;
  readonly onCancel: () => void;
}

/**
 * Goes through up to three looks. With `starting` null both halves can be used. With `pressed` the
 * main half is marked busy and the options are blocked, but the icon and words stay. With `shown`
 * come the spinner and the starting words, and a stop button replaces the options. A start that
 * ends before it is `shown` therefore never brings up the spinner.
 */
function PresentSplitButton(props: PresentSplitButtonProps) {
  const { disabled, reason, held = false, starting, running = false, onCommand, onCancel } = props;
  const { present, presentOptions, output } = text.toolbar;
  const menus = useMenus();
  const inWindow = usePresentIn() === 'window';
  const isShown = starting === 'shown';
  // The default action of a mouse down would move the focus to the button and away from what is
  // being edited.
  const keepFocus = (event: MouseEvent) => event.preventDefault();
  const openOptions = (event: MouseEvent<HTMLButtonElement>) => {
    const item = (id: AppCommandId) => ({ id, label: text.commands[id].label });
    const items = [...WAYS.map(item), { type: 'separator' } as const, item('rehearse')];
    // A null id means that nothing was chosen, and sends no command.
    const chosen = (id: string | null) => id !== null && onCommand(id as AppCommandId);
    menus.menu(items, placeBelow(event), chosen).catch((error: unknown) => {
      console.error('Could not open the presentation options', error);
    });
  };
  // The main button is not disabled by a start: its handler ignores presses while `starting` is
  // set, so it can keep the focus. The stop button doesn't look at `held`, only at `disabled`.
  return (
    <div className="scene-present" role="group" aria-label={output}>
      <button
        type="button"
        className={starting ? 'button scene-present-main is-starting' : 'button scene-present-main'}
        disabled={disabled || held}
        aria-busy={starting !== null}
        data-info-title={present.title}
        data-info={isShown ? present.startingInfo : running ? present.runningInfo : present.info}
        data-info-reason={disabled ? reason : held ? text.heldBySurface : undefined}
        onMouseDown={keepFocus}
        onClick={() => !starting && onCommand('present-current')}
      >
        {isShown ? <Spinner /> : <Icon of={inWindow ? AppWindow : Play} className={inWindow ? '' : 'go'} />}
        <span className="scene-present-words" data-other={isShown ? present.title : present.starting}>
          {isShown ? present.starting : present.title}
        </span>
      </button>
      {isShown ? (
        <button
          type="button"
          className="button scene-present-options is-stop"
          disabled={disabled}
          aria-label={present.stop}
          data-info-title={present.stop}
          data-info={present.stopInfo}
          onMouseDown={keepFocus}
          onClick={onCancel}
        >
          <Icon of={Square} />
        </button>
      ) : (
        <button
          type="button"
          className="button scene-present-options"
          disabled={disabled || held || starting !== null}
          aria-haspopup="menu"
          aria-label={presentOptions.label}
          data-info-title={presentOptions.label}
          data-info={presentOptions.info}
          onClick={openOptions}
        >
          <Icon of={ChevronDown} />
        </button>
      )}
    </div>
  );
}

/** The settings have a window of their own, so it is read again whenever this one comes forward. */
function usePresentIn(): PresentIn {
  // Full screen is assumed until the settings have been read. The value only chooses the icon;
  // which way the show runs is left to the command.
  const [presentIn, setPresentIn] = useState<PresentIn>('fullScreen');
  useEffect(() => {
    const read = () => {
      editorBridge()
        .settingsSnapshot()
        .then(({ appSettings }) => setPresentIn(appSettings.presentIn))
        .catch(() => undefined); // the window is closing
    };
    // A window that is already in front gets no focus event, so the first reading can't wait for
    // one.
    read();
    window.addEventListener('focus', read);
    // Takes the same function that was added; another one would leave the listener on the window
    // after the button is gone.
    return () => window.removeEventListener('focus', read);
  }, []);
  return presentIn;
}
