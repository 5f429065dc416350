/**
 * The sidebar with all words of the presentation, to be written in one go: slides in the order of the navigator, each
 * with its blocks. The canvas shows the slide that the caret is in.
 */
import './outline.css';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { Plus } from 'lucide';
import { memo, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { deepActiveElement } from '../../../kit/focus/elements.ts';
import { InfoViewFooter } from '../../../kit/help/info-view.tsx';
import { useInfoView } from '../../../kit/stored/info-view-state.ts';
import { useLatest } from '../../../kit/latest.ts';
import { renderEntryOf } from '../../../session/render-state.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';
import { showPlace } from '../../state/selection.ts';
import { sectionGroups } from '../navigator/section-groups.ts';
import { type FollowShown, useShownThumbnails } from '../navigator/shown-thumbnails.ts';
import { SidebarViewMenu } from '../navigator/sidebar-view-menu.tsx';
import { outlineBlocks } from './outline-blocks.ts';
import { blockKey, OutlineRow } from './outline-row.tsx';
import { OutlinePaneControl } from './pane-control.ts';

/**
 * One array shared by all renders without a presentation: a fresh `[]` each time would make the
 * `useMemo` for `ordered` run again on every render.
 */
const NO_SLIDES: readonly ResolvedSlide[] = [];

export function OutlinePane() {
  const readOnly = useMenuState((state) => state.readOnly);
  const { open, toggle } = useInfoView();
  return (
    <nav className="scene-slide-navigation outline-pane">
      <div className="scene-pane-head">
        <SidebarViewMenu view="outline" />
        <IconButton
          label={text.commands['new-slide'].label}
          info={text.commands['new-slide'].detail}
          icon={Plus}
          disabled={readOnly}
          onClick={() => void dispatchCommand('new-slide')}
        />
      </div>
      <OutlineList readOnly={readOnly} />
      <InfoViewFooter open={open} floating onToggle={toggle} />
    </nav>
  );
}

/**
 * Keeps which slide is shown apart from which block was chosen last. `active` comes from the
 * runtime's selection, while `current` is a block key that `pane.choose` sets and that stays when
 * another slide is shown; that slide then gets null and its first row counts as current.
 */
function OutlineList({ readOnly }: { readonly readOnly: boolean }) {
  const presentation = useRuntime((state) => state.snapshot?.document.presentation);
  const active = useRuntime((state) => state.snapshot?.document.selection.activeSlideId ?? null);
  const list = useRef<HTMLDivElement>(null);
  const [current, setCurrent] = useState<string | null>(null);
  // Made once by the state initializer and never replaced. It holds a pending visit and the
  // waiting keys between renders, and the rows' effects list it as a dependency, so a new one per
  // render would make them all run again.
  const [pane] = useState(() => new OutlinePaneControl(list, setCurrent));
  const followShown = useShownThumbnails();
  // Has no dependency list, so it runs after every render of this list. Layout effects of children
  // come first: rows that were mounted in the same commit have put their handles into
  // `pane.handles` by now, and a visit that waited for one of them can go ahead.
  useLayoutEffect(() => pane.drawn());
  // Read while rendering: a slide that goes takes the keyboard with it.
  const hasKeys = useLatest(deepActiveElement()?.closest('.outline-list') != null);
  const isAwaited = useEditorUi((ui) => ui.awaitedWords === 'outline');
  // The flag is cleared before the pane moves on, so one request is answered once. Clearing it
  // runs this effect again, which then returns at once.
  useEffect(() => {
    if (!isAwaited) return;
    setEditorUi({ awaitedWords: null });
    pane.moveOn();
  }, [pane, isAwaited]);
  // A layout effect of the parent, so the newly shown slide has drawn its blocks and their handles
  // are registered. The pane can then focus the first block directly instead of waiting for a
  // later render.
  useLayoutEffect(() => pane.followSlide(active, hasKeys.current), [pane, active, hasKeys]);

  const { slides = NO_SLIDES, sections, locale } = presentation ?? {};
  // Slides are numbered by their place in this flattened order, from 1. Skipped ones are counted
  // too: they only get another form of number.
  const ordered = useMemo(() => sectionGroups(slides, sections).flatMap((group) => group.slides), [slides, sections]);
  return (
    <div
      ref={list}
      className="scene-slide-list outline-list"
      role="group"
      aria-label={text.slideList.outline.label}
      tabIndex={-1}
      data-keeps-keys=""
      onKeyDownCapture={(event) => pane.keyPressed(event.nativeEvent)}
      onWheel={pane.letGo}
    >
      {ordered.length === 0 && <p className="scene-empty-words">{text.app.mediaMenu.noSlides}</p>}
      {ordered.map((slide, index) => (
        <OutlineSlide
          key={slide.id}
          slide={slide}
          number={index + 1}
          active={slide.id === active}
          current={current?.startsWith(`${slide.id} `) ? current : null}
          language={locale}
          readOnly={readOnly}
          pane={pane}
          followShown={followShown}
        />
      ))}
    </div>
  );
}

interface OutlineSlideProps {
  readonly slide: ResolvedSlide;
  readonly number: number;
  /**
   * Blocks of the active slide are drawn even when it is out of sight, as the keyboard can only go
   * to rows that exist.
   */
  readonly active: boolean;
  /** The key of the block that the author was in last, if it is one of these. */
  readonly current: string | null;
  readonly language: string | undefined;
  readonly readOnly: boolean;
  readonly pane: OutlinePaneControl;
  readonly followShown: FollowShown;
}

/**
 * Draws the blocks only if the slide is near the visible part or active, and otherwise just a
 * number beside an empty space. Since `current` is handed only to the slide whose id begins the
 * key, a caret that moves within one slide leaves that prop unchanged for all others, and `memo`
 * can skip them.
 */
const OutlineSlide = memo(function OutlineSlide(props: OutlineSlideProps) {
  const { slide, number, active, current, language, readOnly, pane, followShown } = props;
  const item = useRef<HTMLDivElement>(null);
  // Starts false, so a slide that isn't active takes its guessed height until `followShown`
  // reports it near.
  const [isNear, setNear] = useState(false);
  useLayoutEffect(() => followShown(item.current!, setNear), [followShown]);
  // Slides that aren't drawn select undefined, as nothing in them would use the fields.
  const fields = useRuntime((state) =>
    isNear || active ? renderEntryOf(state, slide.id)?.section.animationScene?.context.fields : undefined,
  );
  const { outline, skippedNumber } = text.slideList;
  // Cuts the slide's id and the space off the key: for slide `s1`, `s1 title` from index 3 on is
  // `title`. With this id `outlineBlocks` keeps the block in which the author has just erased the
  // last letter.
  const written = current?.slice(slide.id.length + 1);
  // Null means not drawn, and only then is a height set. A drawn slide without blocks has an empty
  // list and takes its natural height.
  const blocks = isNear || active ? outlineBlocks(slide, written) : null;
  return (
    <div
      ref={item}
      className={`outline-slide${active ? ' is-active' : ''}${slide.skipped ? ' is-skipped' : ''}`}
      data-outline-slide={slide.id}
      style={blocks ? undefined : { height: likelyHeight(slide) }}
    >
      <button
        type="button"
        className="outline-slide-number"
        tabIndex={-1}
        data-info-title={text.slideList.slide.title}
        data-info={outline.slideInfo}
        onClick={() => void showPlace(slide.id)}
      >
        {slide.skipped ? skippedNumber(number) : number}
      </button>
      <div className="outline-blocks">
        {blocks?.map((block, index) => {
          // The same key names the row for React, for `pane.handles` and for `current`. A row
          // therefore never changes to another block, which matters because its editor is made
          // once for one slide and object. No more than one row is current: the chosen one, or the
          // first if none was chosen on the active slide.
          const key = blockKey({ slideId: slide.id, objectId: block.object.id });
          return (
            <OutlineRow
              key={key}
              slideId={slide.id}
              block={block}
              fields={fields}
              language={language}
              readOnly={readOnly}
              active={active}
              current={active && (current === null ? index === 0 : current === key)}
              pane={pane}
            />
          );
        })}
      </div>
    </div>
  );
});

/**
 * Height of one line in pixels, for the guess below.
 */
const LINE = 18;

/** Slides that nobody sees aren't drawn, but the bar beside the list should hardly move once they are. */
function likelyHeight({ objects }: ResolvedSlide): number {
  // Counts the line breaks in the words of all objects, whether or not the outline shows them.
  // Missing and empty words count 0, and lines that wrap count once.
  const lines = objects.reduce((count, { text: words }) => count + (words ? words.split('\n').length : 0), 0);
  // Words of two lines and of one give 18 * 3 + 6 = 60. A slide without words still gets one line,
  // 24, so it never collapses to nothing.
  return LINE * Math.max(1, lines) + 6;
}
