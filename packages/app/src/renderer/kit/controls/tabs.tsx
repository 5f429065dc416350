/** The tabs above or beside a panel. The panel has the id that `panelOf` gives, and is labelled by its tab. */
import type { KeyboardEvent, MouseEvent } from 'react';
import type { TabsProps } from '../control-props.ts';
import { Icon } from './icon.tsx';

/**
 * All tabs of a group share one panel, so its id needs only theirs. No tab may be called `panel`,
 * or `tabOf` would give the same id.
 */
export const panelOf = (tabs: string): string => `${tabs}-panel`;
export const tabOf = (tabs: string, tab: string): string => `${tabs}-${tab}`;

/** What each key adds to the place of the shown tab. */
const STEPS = {
  across: { ArrowLeft: -1, ArrowRight: 1 },
  down: { ArrowUp: -1, ArrowDown: 1 },
} as const satisfies Readonly<Record<string, Readonly<Record<string, number>>>>;

export function Tabs<Id extends string>(props: TabsProps<Id>) {
  const { id, label, tabs, shown, onShow, iconOnly = false, vertical = false } = props;
  const steps: Readonly<Record<string, number>> = vertical ? STEPS.down : STEPS.across;
  const move = (event: KeyboardEvent) => {
    if (event.altKey || event.ctrlKey || event.metaKey) return;
    // Home and End go to the first and last tab in either direction of the list.
    const ends: Readonly<Record<string, number>> = { Home: 0, End: tabs.length - 1 };
    const index = tabs.findIndex((tab) => tab.id === shown);
    const step = steps[event.key];
    // Arrows wrap around: with four tabs and the first shown, a step of -1 gives (0 - 1 + 4) % 4 =
    // 3, the last. Adding the length keeps the remainder from being negative. Any other key gives
    // -1, where there is no tab, and is left alone.
    const target = tabs[ends[event.key] ?? (step === undefined ? -1 : (index + step + tabs.length) % tabs.length)];
    if (!target) return;
    event.preventDefault();
    event.stopPropagation();
    // `onShow` can refuse with false, and then the focus stays on the tab that is still shown. The
    // target is found by the id that `tabOf` gave its button.
    if (onShow(target.id) !== false) document.getElementById(tabOf(id, target.id))?.focus();
  };
  const look = vertical ? 'scene-list-row' : 'scene-segment';
  return (
    <div
      className={vertical ? 'scene-side-tabs' : 'scene-segmented scene-tabs'}
      role="tablist"
      aria-label={label}
      aria-orientation={vertical ? 'vertical' : 'horizontal'}
      onKeyDown={move}
    >
      {tabs.map((tab) => (
        <button
          key={tab.id}
          id={tabOf(id, tab.id)}
          type="button"
          role="tab"
          className={tab.id === shown ? `${look} ${vertical ? 'is-selected' : 'is-active'}` : look}
          aria-selected={tab.id === shown}
          aria-controls={panelOf(id)}
          aria-label={iconOnly ? tab.label : undefined}
          tabIndex={tab.id === shown ? 0 : -1}
          data-info-title={tab.label}
          data-info={tab.info}
          onMouseDown={keepFocus}
          onClick={() => void onShow(tab.id)}
        >
          {tab.icon && <Icon of={tab.icon} />}
          {!iconOnly && <span>{tab.label}</span>}
        </button>
      ))}
    </div>
  );
}

/**
 * Pressing the mouse on a tab shows it without taking the focus from where the author was typing.
 */
const keepFocus = (event: MouseEvent) => event.preventDefault();
