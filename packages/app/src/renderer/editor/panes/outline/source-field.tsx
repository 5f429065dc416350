/** The Markdown of a block, in a field that stands where its words stood. */
import { text } from '@velmora/core/interface/text/current-text';
import { type KeyboardEvent, type RefObject, useEffect, useLayoutEffect } from 'react';
import { SESSION_HISTORY } from '../../../kit/focus/focus-kind.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { useLatest } from '../../../kit/latest.ts';
import type { BlockView, OpenRequest, OutlineEditor } from './block-editor.ts';
import type { CaretGoal } from './caret-goal.ts';
import { caretRow, offsetInRow } from './caret-place.ts';
import { caretAt, select } from './field-selection.ts';
import { outlineReturn } from './lines/return-key.ts';
import { indentOutline } from './lines/tab-key.ts';
import { pressAgain } from './waiting-keys.ts';

/**
 * Handlers that answer a boolean say whether they dealt with the key or paste. True makes the
 * field cancel the browser's own handling, false leaves it to the browser.
 */
export interface SourceFieldProps {
  readonly field: RefObject<HTMLTextAreaElement | null>;
  readonly editor: OutlineEditor;
  readonly editing: NonNullable<BlockView['editing']>;
  readonly direction: 'ltr' | 'rtl' | 'auto' | undefined;
  readonly language: string | undefined;
  readonly isTitle: boolean;
  /** What the words are on the slide, such as its title. */
  readonly label: string;
  readonly readOnly: boolean;
  /**
   * Passed in rather than kept here, since the x it holds has to go along when the caret leaves
   * this block for the next one.
   */
  readonly goal: CaretGoal;
  readonly onStep: (direction: 'previous' | 'next', request: OpenRequest) => boolean;
  /** Return where nothing more is to come in the block. False: it means a new line. */
  readonly onReturn: (field: HTMLTextAreaElement) => boolean;
  /** False: the field takes it as it is. */
  readonly onPaste: (field: HTMLTextAreaElement, pasted: string) => boolean;
  /** Backspace in an empty block. */
  readonly onErase: () => boolean;
}

/**
 * The textarea is uncontrolled: `editing.value` only fills it at first, and from then on the words
 * live in the element. `editor` hears of typing through native listeners, while keys go through
 * `pressed`, which either edits by `editor.keyEdit`, leaves the block, or lets the browser act.
 */
export function OutlineSource(props: SourceFieldProps) {
  const { field, editor, editing, direction, language, isTitle, label, readOnly, goal } = props;
  const { source, sourceInfo, sourceRows } = text.slideList.outline;
  // Read through a ref, so that a later change of `editing` doesn't run the effect below again and
  // throw the caret back to where the block was opened.
  const opened = useLatest(editing);
  // The order matters: the field needs the focus and its caret in place before the key that opened
  // it is pressed again, or the character would land elsewhere. As a layout effect it is done
  // before the browser paints.
  useLayoutEffect(() => {
    const element = field.current!;
    const { request, typed } = opened.current;
    element.focus({ preventScroll: true });
    placeCaret(element, request);
    element.scrollIntoView({ block: 'nearest' });
    if (typed !== null) pressAgain(typed);
  }, [field, opened]);
  useEffect(() => {
    const element = field.current!;
    // The framework's own events don't tell what kind of typing it is.
    const before = (event: InputEvent): void => editor.beforeInput(element, event.inputType);
    const input = (event: Event): void => {
      // Typing moves the caret sideways, so the column kept from earlier steps up or down no
      // longer holds.
      goal.clear();
      editor.input(element, event as InputEvent);
    };
    element.addEventListener('beforeinput', before);
    element.addEventListener('input', input);
    return () => {
      element.removeEventListener('beforeinput', before);
      element.removeEventListener('input', input);
    };
  }, [field, editor, goal]);

  return (
    <textarea
      ref={field}
      className={`outline-block outline-source${isTitle ? ' is-title' : ''}`}
      dir={direction}
      lang={language}
      rows={1}
      spellCheck
      defaultValue={editing.value}
      readOnly={readOnly}
      data-draft-field=""
      {...{ [SESSION_HISTORY]: '' }}
      aria-label={text.canvas.editText(label)}
      data-info-title={source}
      data-info={sourceInfo}
      data-info-keys={encodeInfoRows(sourceRows)}
      onMouseDown={() => goal.clear()}
      onCompositionStart={() => editor.composing(true)}
      onCompositionEnd={() => editor.composing(false)}
      onPaste={(event) => {
        const { currentTarget, clipboardData } = event;
        // A read-only field never asks `onPaste`. When that answers false, the browser inserts the
        // plain text and the `input` listener reports it.
        if (!readOnly && props.onPaste(currentTarget, clipboardData.getData('text/plain'))) event.preventDefault();
      }}
      // In another window the author may be looking something up.
      onBlur={() => document.hasFocus() && editor.close()}
      onKeyDown={(event) => {
        // While an input method is composing, Enter, Escape and the arrows belong to it and must
        // not close or leave the block.
        if (event.nativeEvent.isComposing || !pressed(event, props)) return;
        takeKey(event);
        event.preventDefault();
      }}
    />
  );
}

function placeCaret(field: HTMLTextAreaElement, request: OpenRequest): void {
  const { length } = field.value;
  switch (request.kind) {
    case 'line':
      // `x` is where the caret stood in the block it came from, so it goes to the nearest place in
      // the first or last row rather than to its start.
      select(field, caretAt(offsetInRow(field, request.line, request.x)));
      break;
    case 'all':
      field.select();
      break;
    case 'edge':
      // Coming back from the block below opens at 'end', the offset behind the last character;
      // going on to the next opens at 0.
      select(field, caretAt(request.edge === 'start' ? 0 : length));
      break;
    case 'words':
      select(field, caretAt(request.offset));
      break;
    case 'selection':
      select(field, request.selection);
  }
}

// Keys. Each answers whether it did something itself.

function pressed(event: KeyboardEvent<HTMLTextAreaElement>, props: SourceFieldProps): boolean {
  const { key, shiftKey, altKey, ctrlKey, metaKey, currentTarget: field } = event;
  const { editor, readOnly } = props;
  // Chords are left to commands and the browser. Shift is let through here, since Tab, Enter and
  // the arrows each treat it in their own way.
  if (altKey || ctrlKey || metaKey) return false;
  const { value, selectionStart: start, selectionEnd: end } = field;
  switch (key) {
    case 'Escape':
      editor.close();
      return true;
    case 'Tab': {
      // It never leaves the field: that is what F6 does.
      const edit = readOnly ? null : indentOutline(value, start, end, shiftKey);
      // Even with nothing to indent, or in a read-only field, the key counts as handled; otherwise
      // the browser would move the focus away.
      if (edit) editor.keyEdit(field, edit, 'formatIndent');
      return true;
    }
    case 'Enter': {
      // Shift+Enter stays a plain line break made by the browser.
      if (shiftKey || readOnly) return false;
      // The block's owner is asked first, because Return may lead out of the block; only then may
      // the lines be edited. With no edit either, the browser adds the line itself.
      if (props.onReturn(field)) return true;
      const edit = outlineReturn(value, start, end);
      if (edit) editor.keyEdit(field, edit, 'insertParagraph');
      return edit !== null;
    }
    case 'Backspace':
      // With any character left, Backspace is ordinary deleting in the field.
      return value === '' && !readOnly && props.onErase();
    case 'ArrowUp':
    case 'ArrowDown':
      // With Shift or a selection, the arrow extends or collapses that selection, which the
      // browser does by itself.
      return !shiftKey && start === end && movedByRow(field, key === 'ArrowUp', props);
    case 'ArrowLeft':
    case 'ArrowRight':
      return !shiftKey && start === end && leftAtEnd(field, key === 'ArrowLeft', props);
    default:
      return false;
  }
}

function movedByRow(field: HTMLTextAreaElement, isUp: boolean, { goal, onStep }: SourceFieldProps): boolean {
  const row = caretRow(field);
  // Only the outermost rows lead out. In a block of three rows, Up in the second stays inside,
  // while Up in the first opens the previous block in its last row at the same `x`.
  if (isUp ? row.isFirst : row.isLast) {
    const x = goal.keep(row.x);
    const hasMoved = isUp
      ? onStep('previous', { kind: 'line', line: 'last', x })
      : onStep('next', { kind: 'line', line: 'first', x });
    // Remembered only after the step worked. At the first or last block `onStep` answers false and
    // the browser handles the key.
    if (hasMoved) goal.cross(x);
    return hasMoved;
  }
  // As long as no block was crossed the browser keeps its own column. After crossing it knows only
  // the new caret, so rows are then walked here with the `x` that was brought along.
  if (goal.crossed === null) return false;
  select(field, caretAt(offsetInRow(field, isUp ? 'above' : 'below', goal.crossed)));
  return true;
}

function leftAtEnd(field: HTMLTextAreaElement, isLeft: boolean, { goal, onStep }: SourceFieldProps): boolean {
  goal.clear();
  // Left means back only where text runs left to right. In a right-to-left field, Left is `true
  // === false`, so it goes forward and leaves at the end of the text. The computed style is asked
  // because `dir` may be 'auto' or absent.
  const isBack = isLeft === (getComputedStyle(field).direction === 'ltr');
  // Compared with `selectionStart` alone, which is enough since the caller has made sure that
  // nothing is selected.
  if (field.selectionStart !== (isBack ? 0 : field.value.length)) return false;
  return onStep(isBack ? 'previous' : 'next', { kind: 'edge', edge: isBack ? 'end' : 'start' });
}
