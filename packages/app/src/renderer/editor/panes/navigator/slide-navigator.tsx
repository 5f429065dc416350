/** The sidebar with the slides. */
import { text } from '@velmora/core/interface/text/current-text';
import { Plus } from 'lucide';
import { type KeyboardEvent, type MouseEvent, useEffect, useRef } from 'react';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { InfoViewFooter } from '../../../kit/help/info-view.tsx';
import { useInfoView } from '../../../kit/stored/info-view-state.ts';
import { type ListSelection, reduceListSelection } from '../../../session/list-selection.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { runtimeNow, useRuntime } from '../../state/editor-page.ts';
import { selectSlides } from '../../state/selection.ts';
import { SlideThumbnail } from './slide-thumbnail.tsx';

export function SlideNavigator() {
  const slides = useRuntime((state) => state.snapshot?.document.presentation.slides);
  const selection = useRuntime((state) => state.snapshot?.document.selection);
  const readOnly = useMenuState((state) => state.readOnly);
  const { open, toggle } = useInfoView();
  const list = useRef<HTMLDivElement>(null);
  const active = selection?.activeSlideId;
  useEffect(() => {
    if (active) list.current?.querySelector('[aria-current="true"]')?.scrollIntoView({ block: 'nearest' });
  }, [active]);
  return (
    <nav className="scene-slide-navigation">
      <div className="scene-pane-head">
        <h2>{text.slideList.slides}</h2>
        <IconButton
          label={text.commands['new-slide'].label}
          info={text.commands['new-slide'].detail}
          icon={Plus}
          disabled={readOnly}
          onClick={() => void dispatchCommand('new-slide')}
        />
      </div>
      <div
        ref={list}
        className="scene-slide-list"
        role="listbox"
        aria-label={text.slideList.slides}
        aria-multiselectable="true"
        tabIndex={0}
        data-focus-scope="slides"
        onKeyDown={walk}
      >
        {slides?.map(({ id, skipped }, index) => (
          <SlideThumbnail
            key={id}
            slideId={id}
            number={index + 1}
            skipped={skipped}
            active={id === active}
            selected={selection?.selectedSlideIds.includes(id) ?? false}
            onPress={(event) => press(event, id)}
          />
        ))}
      </div>
      <InfoViewFooter open={open} floating onToggle={toggle} />
    </nav>
  );
}

function press(event: MouseEvent, id: string): void {
  if (event.button !== 0) return;
  choose(event.shiftKey ? 'range' : event.ctrlKey || event.metaKey ? 'toggle' : 'select', id);
}

/** The arrow keys go from slide to slide, with Shift they select. */
function walk(event: KeyboardEvent): void {
  const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
  if (step === undefined || event.ctrlKey || event.metaKey || event.altKey) return;
  const { document } = runtimeNow().snapshot ?? {};
  const ids = document?.presentation.slides.map(({ id }) => id) ?? [];
  const next = ids[ids.indexOf(document?.selection.activeSlideId ?? '') + step];
  takeKey(event);
  event.preventDefault();
  if (next !== undefined) choose(event.shiftKey ? 'step' : 'select', next);
}

function choose(type: 'select' | 'toggle' | 'range' | 'step', id: string): void {
  const { document } = runtimeNow().snapshot ?? {};
  if (!document) return;
  const { selectedSlideIds, activeSlideId } = document.selection;
  const before: ListSelection = { selected: new Set(selectedSlideIds), cursor: activeSlideId };
  const order = document.presentation.slides.map((slide) => slide.id);
  const after = reduceListSelection(order, before, { type, id });
  void selectSlides([...after.selected], after.cursor);
}
