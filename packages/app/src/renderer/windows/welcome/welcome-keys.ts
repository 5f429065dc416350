/** Where the keyboard is on the welcome screen, and the number keys that make a presentation. */
import { useCallback, useEffect, useLayoutEffect, useRef, type RefObject } from 'react';
import type { NewPresentationTheme } from '../../../shared/contracts/new-presentations.ts';
import { isTaken, takeKey } from '../../kit/focus/taken-keys.ts';
import { useLatest } from '../../kit/latest.ts';

export interface WelcomePlaces {
  readonly root: RefObject<HTMLElement | null>;
  readonly themeGroup: RefObject<HTMLElement | null>;
  readonly firstRecent: RefObject<HTMLElement | null>;
  /** The control that started what is going on. */
  readonly activated: RefObject<Element | null>;
}

export interface WelcomeFocusState {
  /** Null until the recent presentations have been read. */
  readonly recentCount: number | null;
  readonly themeCount: number;
  /** Grows with each wish to have the keyboard at the themes. */
  readonly focusThemes: number;
  readonly busy: boolean;
}

/** @returns brings the keyboard to the themes, once they are shown */
export function useWelcomeFocus(places: WelcomePlaces, state: WelcomeFocusState): () => void {
  const { recentCount, themeCount, focusThemes, busy } = state;
  const began = useRef(false);
  const wish = useRef<{ readonly focused: Element | null } | null>(null);
  const lastWish = useRef(0);
  const wasBusy = useRef(false);

  const isOnScreen = () => {
    const { activeElement } = document;
    return !activeElement || activeElement === document.body || places.root.current!.contains(activeElement);
  };

  useLayoutEffect(() => {
    if (focusThemes !== lastWish.current) {
      lastWish.current = focusThemes;
      wish.current = { focused: document.activeElement };
    }
    if (wish.current && themeCount > 0 && places.themeGroup.current) {
      if (document.activeElement === wish.current.focused || isOnScreen()) focusThemeGroup(places);
      [wish.current, began.current] = [null, true];
    }
    if (!began.current && !wish.current && recentCount !== null && (recentCount > 0 || themeCount > 0)) {
      began.current = true;
      // The author hasn't used the keyboard yet, so nothing shows a ring.
      if (isOnScreen() && recentCount > 0) places.firstRecent.current?.focus(QUIETLY);
      else if (isOnScreen()) focusThemeGroup(places, QUIETLY);
    }
    if (wasBusy.current && !busy && isOnScreen()) {
      const control = places.activated.current;
      if (control instanceof HTMLElement && control !== document.body && control.isConnected) control.focus();
      else focusThemeGroup(places);
    }
    wasBusy.current = busy;
  });

  return useCallback(() => {
    wish.current = { focused: document.activeElement };
  }, []);
}

const QUIETLY: FocusOptions = { preventScroll: true, focusVisible: false } as FocusOptions;

function focusThemeGroup({ themeGroup }: WelcomePlaces, options?: FocusOptions): void {
  themeGroup.current?.querySelector<HTMLElement>('input:checked')?.focus(options);
}

/** The keys 1 to 9 make a presentation with the theme of that number. */
export function useNumberKeys(
  themes: readonly NewPresentationTheme[],
  create: (theme: NewPresentationTheme) => void,
): void {
  const latest = useLatest({ themes, create });
  useEffect(() => {
    const press = (event: KeyboardEvent) => {
      if (event.repeat || event.ctrlKey || event.metaKey || event.altKey || isTaken(event)) return;
      if (
        event.target instanceof Element &&
        event.target.closest('[role="dialog"], input:not([type="radio"], [type="checkbox"])')
      )
        return;
      const theme = /^[1-9]$/.test(event.key) ? latest.current.themes[Number(event.key) - 1] : undefined;
      if (!theme) return;
      takeKey(event);
      latest.current.create(theme);
    };
    window.addEventListener('keydown', press);
    return () => window.removeEventListener('keydown', press);
  }, [latest]);
}
