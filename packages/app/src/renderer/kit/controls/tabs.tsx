/** The tabs above a panel. The panel has the id that `panelOf` gives, and is labelled by its tab. */
import type { KeyboardEvent } from 'react';
import type { TabsProps } from '../control-props.ts';
import { radioArrowTarget } from '../focus/radio-arrows.ts';
import { Icon } from './icon.tsx';

export const panelOf = (tabs: string): string => `${tabs}-panel`;
export const tabOf = (tabs: string, tab: string): string => `${tabs}-${tab}`;

export function Tabs<Id extends string>({ id, label, tabs, shown, onShow, iconOnly = false }: TabsProps<Id>) {
  const move = (event: KeyboardEvent) => {
    if (event.altKey || event.ctrlKey || event.metaKey) return;
    const index = tabs.findIndex((tab) => tab.id === shown);
    const ends: Readonly<Record<string, number>> = { Home: 0, End: tabs.length - 1 };
    const target = tabs[ends[event.key] ?? radioArrowTarget(event.key, index, tabs.length) ?? -1];
    if (!target) return;
    event.preventDefault();
    event.stopPropagation();
    onShow(target.id);
    document.getElementById(tabOf(id, target.id))?.focus();
  };
  return (
    <div className="scene-segmented scene-tabs" role="tablist" aria-label={label} onKeyDown={move}>
      {tabs.map((tab) => (
        <button
          key={tab.id}
          id={tabOf(id, tab.id)}
          type="button"
          role="tab"
          className={tab.id === shown ? 'scene-segment is-active' : 'scene-segment'}
          aria-selected={tab.id === shown}
          aria-controls={panelOf(id)}
          aria-label={iconOnly ? tab.label : undefined}
          tabIndex={tab.id === shown ? 0 : -1}
          data-info-title={tab.label}
          data-info={tab.info}
          onClick={() => onShow(tab.id)}
        >
          {tab.icon && <Icon of={tab.icon} />}
          {!iconOnly && <span>{tab.label}</span>}
        </button>
      ))}
    </div>
  );
}
