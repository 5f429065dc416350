/** The author's own stars for a theme. */
import { text } from '@velmora/core/interface/text/current-text';
import { type KeyboardEvent, useRef, useState } from 'react';
import { useStore } from 'zustand';
import type { HubThemeView } from '../../../shared/contracts/theme-hub.ts';
import { radioArrowTarget } from '../../kit/focus/radio-arrows.ts';
import type { ThemesStore } from './themes-store.ts';

/**
 * Ascending and without gaps, since a star's place among the buttons is taken to be its number
 * less one.
 */
const STARS = [1, 2, 3, 4, 5] as const;

export interface ThemeRatingProps {
  readonly store: ThemesStore;
  readonly view: HubThemeView;
  readonly tab: number;
  /** Shows where one signs in. Where nobody can, there is nothing to see for those who aren't. */
  readonly onSignIn: (() => void) | undefined;
}

export function ThemeRating({ store, view, tab, onSignIn }: ThemeRatingProps) {
  const { id, viewer } = view;
  // Undefined when nothing is on its way for this theme. A rating being taken back is an object
  // with null stars, so test the object and not its stars.
  const sent = useStore(store, ({ rating }) => rating.get(id));
  const [hovered, setHovered] = useState<number | null>(null);
  const [focused, setFocused] = useState<number | null>(null);
  const group = useRef<HTMLDivElement>(null);
  const words = text.themesWindow.rate;
  // Stands below the hooks, which have to run in the same order on each render, signed in or not.
  if (!viewer.signedIn) {
    return (
      onSignIn && (
        <p className="themes-rating">
          {words.label}
          <button
            type="button"
            className="text-link"
            tabIndex={tab}
            data-info-title={words.signIn.label}
            data-info={words.signIn.info}
            onClick={onSignIn}
          >
            {words.signIn.label}
          </button>
        </p>
      )
    );
  }

  const current = viewer.rating;
  // What was sent goes before the pointer, and the pointer before the stored rating. With 3 stored
  // and the pointer on 5, five are lit; after a click they stay lit without the pointer; if the
  // hub refuses, the entry goes and three are lit again. Taking a rating back lights none.
  const lit = sent ? (sent.stars ?? 0) : (hovered ?? current ?? 0);
  // Only one star is reached by Tab: the focused one, else the rated one, else the first.
  const inTabOrder = focused ?? current ?? 1;
  // Counts only the buttons inside the group, so the one that removes the rating has to stay
  // outside it.
  const buttonOf = (star: number) => group.current?.querySelectorAll('button')[star - 1];
  const rate = (star: number) => {
    // The stars are only aria-disabled while a rating is on its way, which keeps them focusable
    // but lets clicks through. This check is what stops a second request.
    if (!sent && star !== current) void store.rateHubTheme(view, star);
  };
  const pressKey = (event: KeyboardEvent) => {
    if (event.altKey || event.ctrlKey || event.metaKey) return;
    // Places count from 0 and stars from 1: with star 3 in the tab order the place is 2, and a
    // target of 3 focuses star 4. Arrows move only the focus; a rating needs a press.
    const target = radioArrowTarget(event.key, inTabOrder - 1, STARS.length);
    if (target === undefined) return;
    event.preventDefault();
    buttonOf(target + 1)?.focus();
  };
  return (
    <div className="themes-rating" data-info-reason={sent ? words.pending : undefined}>
      <span id={`rating-${id}`}>{words.label}</span>
      <div
        ref={group}
        className="themes-stars"
        role="radiogroup"
        aria-labelledby={`rating-${id}`}
        onPointerLeave={() => setHovered(null)}
        onBlur={({ currentTarget, relatedTarget }) => {
          // Blur bubbles here when the focus goes from star to star, too. Only when it leaves the
          // group does the tab order return to the rated star.
          if (!currentTarget.contains(relatedTarget)) setFocused(null);
        }}
        onKeyDown={pressKey}
      >
        {STARS.map((star) => (
          <button
            key={star}
            type="button"
            role="radio"
            className={star <= lit ? 'is-lit' : undefined}
            aria-checked={star === current}
            aria-disabled={sent !== undefined}
            aria-label={words.star(star)}
            tabIndex={star === inTabOrder ? 0 : -1}
            data-info-title={words.label}
            data-info={words.info}
            onPointerEnter={() => setHovered(star)}
            onFocus={() => setFocused(star)}
            onClick={() => rate(star)}
          >
            ★
          </button>
        ))}
      </div>
      {current !== null && (
        <button
          type="button"
          className="text-link"
          tabIndex={tab}
          disabled={sent !== undefined}
          data-info-title={words.remove.label}
          data-info={words.remove.info}
          onClick={() => {
            // Comes first because the button pressed here is disabled as soon as the rating is
            // sent, and disappears once there is none. The focus would be lost with it.
            buttonOf(inTabOrder)?.focus();
            void store.rateHubTheme(view, null);
          }}
        >
          {words.remove.label}
        </button>
      )}
    </div>
  );
}
