/** One block of the outline: its words, or the field in which they are typed. */
import type { FieldTexts } from '@velmora/core/words/rich-text/text-blocks';
import { memo, useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import type { OutlineCaret, WordsPlace } from '../../../kit/editor-sessions.ts';
import { type BlockView, type OpenRequest, OutlineEditor } from './block-editor.ts';
import type { CaretGoal } from './caret-goal.ts';
import { OutlineDrawnBlock } from './drawn-block.tsx';
import type { OutlineBlock } from './outline-blocks.ts';
import { OutlineSource } from './source-field.tsx';
import { outlineText } from './text-operation.ts';

/**
 * What a drawn row puts into `pane.handles`, so that the pane can reach it without rendering.
 */
export interface RowHandle {
  readonly editor: OutlineEditor;
  /**
   * Has the field rendered before it returns, so the pane can paste into the focused field right
   * away. On false the pane's move fails too.
   */
  readonly open: (request: OpenRequest) => boolean;
  /**
   * Reaches only the drawn form of the block, and does nothing if the row has none at that moment.
   */
  readonly focus: () => void;
}

/** What a row asks of the pane. It stays the same as long as the pane is there. */
export interface OutlinePaneActions {
  /**
   * By `blockKey`. A missing entry means that the row isn't drawn: the pane then remembers the
   * visit and selects the slide.
   */
  readonly handles: Map<string, RowHandle>;
  readonly goal: CaretGoal;
  readonly choose: (place: WordsPlace) => void;
  /**
   * Crosses to the neighbouring slide at either end and passes over slides without blocks. True
   * also when the row there has yet to be drawn; false when there is no neighbour or it doesn't
   * open.
   */
  readonly step: (from: WordsPlace, direction: 'previous' | 'next', request?: OpenRequest) => boolean;
  readonly goTo: (caret: OutlineCaret) => void;
  readonly goOn: (from: WordsPlace, field: HTMLTextAreaElement) => boolean;
  readonly paste: (from: WordsPlace, field: HTMLTextAreaElement, pasted: string) => boolean;
  /**
   * Goes to the end of the previous block first, and deletes the slide only if this was its first
   * block and the slide is blank. False when there is no block before.
   */
  readonly erase: (from: WordsPlace) => boolean;
  /** The author was typing in a row that isn't there any more, or whose slide isn't shown any more. */
  readonly moveOn: () => void;
}

/**
 * The space is needed: the list finds a slide's key by its id and the space, so `s1` doesn't match
 * `s12 title`.
 */
export const blockKey = ({ slideId, objectId }: WordsPlace): string => `${slideId} ${objectId}`;

export interface OutlineRowProps {
  readonly slideId: string;
  readonly block: OutlineBlock;
  readonly fields: FieldTexts | undefined;
  readonly language: string | undefined;
  readonly readOnly: boolean;
  /** Its slide is the one that is shown. */
  readonly active: boolean;
  /** The keyboard comes here. */
  readonly current: boolean;
  readonly pane: OutlinePaneActions;
}

/**
 * Switches between the field and the drawn words by `view`, which only the editor sets. While
 * `view.typed` isn't null, it is drawn in place of the object's own words.
 */
export const OutlineRow = memo(function OutlineRow(props: OutlineRowProps) {
  const { slideId, block, fields, language, readOnly, active, current, pane } = props;
  const { object, isTitle, label, lock } = block;
  const { id: objectId } = object;
  // Belongs to the row and not to the field's component, because the editor gets it before there
  // is a field and keeps it after the field has gone.
  const field = useRef<HTMLTextAreaElement>(null);
  const row = useRef<HTMLDivElement>(null);
  const [view, setView] = useState<BlockView>({ editing: null, typed: null });
  // Made once, with the ids of the first render. That holds because the list keys each row by
  // exactly these ids.
  const [editor] = useState(() => {
    const choose = (): void => pane.choose({ slideId, objectId });
    return new OutlineEditor({ slideId, objectId, field, choose, goTo: pane.goTo, show: setView });
  });

  // The next key is for the field already.
  const open = useCallback(
    (request: OpenRequest, typed?: string): boolean => flushSync(() => editor.open(request, typed)),
    [editor],
  );
  // A layout effect, so that the handle is there when the list's own layout effects look for it in
  // the same commit.
  useLayoutEffect(() => {
    const key = blockKey({ slideId, objectId });
    const focus = (): void => row.current?.querySelector<HTMLElement>('.outline-drawn')?.focus();
    const handle = { editor, open, focus };
    pane.handles.set(key, handle);
    // Removes only its own handle: another one may have been registered under this key since.
    return () => {
      if (pane.handles.get(key) === handle) pane.handles.delete(key);
    };
  }, [pane, slideId, objectId, editor, open]);

  // Runs on mount as well, so `close` is also called on editors that were never opened, in rows of
  // slides that are merely near.
  useEffect(() => {
    if (active) return;
    editor.close();
    if (editor.takeKeys()) pane.moveOn();
  }, [active, editor, pane]);
  // Hands the editor each new state of the object, beginning with the one at mount.
  useEffect(() => {
    if (editor.takeIn(object)) pane.moveOn();
  }, [object, editor, pane]);
  // Only the cleanup does anything, and as its dependencies stay the same, that is when the row
  // goes. `moveOn` waits for a microtask so that it runs after React's pass of cleanups and not in
  // the middle of it.
  useEffect(
    () => () => {
      editor.close();
      if (editor.takeKeys()) queueMicrotask(pane.moveOn);
    },
    [editor, pane],
  );

  // The cells of a table stand as on the slide, whichever way their words are read.
  const set = 'textDirection' in object ? object.textDirection : undefined;
  // A direction set on the object wins. With `auto` the browser goes by the first letter that has
  // a direction.
  const direction = set ?? (object.type === 'table' ? undefined : 'auto');
  const place = { slideId, objectId };
  return (
    <div ref={row}>
      {view.editing ? (
        <OutlineSource
          field={field}
          editor={editor}
          editing={view.editing}
          direction={direction}
          language={language}
          isTitle={isTitle}
          label={label}
          readOnly={readOnly || lock !== undefined}
          goal={pane.goal}
          onStep={(toward, request) => pane.step(place, toward, request)}
          onReturn={(element) => pane.goOn(place, element)}
          onPaste={(element, pasted) => pane.paste(place, element, pasted)}
          onErase={() => pane.erase(place)}
        />
      ) : (
        <OutlineDrawnBlock
          objectId={objectId}
          markdown={view.typed ?? outlineText(object)}
          fields={fields}
          direction={direction}
          language={language}
          isTable={object.type === 'table'}
          isTitle={isTitle}
          label={label}
          lock={lock}
          current={current}
          takeKeys={() => editor.takeKeys()}
          open={open}
          onFocus={() => pane.choose(place)}
          onStep={(toward) => pane.step(place, toward)}
        />
      )}
    </div>
  );
});
