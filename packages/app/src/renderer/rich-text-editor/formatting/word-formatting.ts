/** What commands, the toolbar and the inspector do to the selected words. Each change is one step of the history. */
import type { Editor } from '@tiptap/core';
import type { Transaction } from '@tiptap/pm/state';
import { isMarkdownWeightMark } from '@velmora/core/words/rich-text/marks';
import { matchPresentationField } from '@velmora/core/words/markdown/field-syntax';
import { isTextStep, type TextStep } from '../../../shared/history-step-names.ts';
import type { TextEditorOptions } from '../editor-options.ts';
import { type ListCommand, listEdit, possibleListEdits, selectedListKind } from '../lists/list-commands.ts';
import { isStyled, withoutStyle } from './clear-style.ts';
import { isMarkActive, typingMarks } from './mark-activity.ts';
import { FORMATS, isTextFormat, markOfFormat, type TextFormat, withMarkToggled } from './toggle-format.ts';
import {
  commonWeight,
  readsEverywhere,
  toggleChanges,
  weightChanges,
  weightPieces,
  withLookChanges,
} from './weight-changes.ts';
import { withColorPreview, type WordColors, wordColors, withWordColor } from './word-colors.ts';

export type FormatState = Readonly<Record<TextFormat, boolean>>;

/**
 * Turns the wishes of commands and panels into transactions. Changing methods take the editor's
 * state, have a helper build a transaction or nothing, and hand it to edit, whose answer they
 * return; previewWordColor is the exception and dispatches by itself. Changing methods first ask
 * isEditable, while wordColor, wordWeight and listKind only ask isDestroyed, so they also answer
 * for an editor that can't be edited.
 */
export abstract class WordFormatting {
  abstract readonly editor: Editor;
  abstract readonly isEditable: boolean;
  protected abstract readonly isDestroyed: boolean;
  protected abstract readonly options: TextEditorOptions;
  /** One step of the history; false when there is nothing to do. */
  protected abstract edit(label: TextStep | undefined, transaction: Transaction | null | undefined): boolean;

  /** False: the format does nothing here. */
  toggleFormat(format: string, isOn?: boolean): boolean {
    if (!this.isEditable || !isTextFormat(format)) return false;
    const { state } = this.editor;
    if (format === 'bold' || format === 'italic') {
      // Bold and italic go by how the words are drawn. Without pieces, as in code, they fall
      // through to the plain toggling of marks below.
      const pieces = weightPieces(state, this.options.table);
      if (pieces.length > 0) {
        const changes = toggleChanges(format, pieces, this.options.look, isOn);
        return this.edit('style', withLookChanges(state, pieces, changes));
      }
    }
    return this.edit('style', withMarkToggled(state, markOfFormat(state.schema, format), isOn));
  }

  formatState(): FormatState {
    const { state } = this.editor;
    const pieces = weightPieces(state, this.options.table);
    // Chooses between look and mark just as toggleFormat does, so a format shown as on is one that
    // the next toggle turns off. The length check matters because readsEverywhere is true for no
    // pieces.
    const isOn = (format: TextFormat) =>
      (format === 'bold' || format === 'italic') && pieces.length > 0
        ? readsEverywhere(format, pieces, this.options.look)
        : isMarkActive(state, markOfFormat(state.schema, format));
    // Object.fromEntries loses the key names for the type checker. The cast holds because FORMATS
    // supplies every TextFormat.
    return Object.fromEntries(FORMATS.map((format) => [format, isOn(format)])) as unknown as FormatState;
  }

  clearStyle(): boolean {
    return this.styled() && this.edit('style', withoutStyle(this.editor.state));
  }

  styled(): boolean {
    return this.isEditable && isStyled(this.editor.state);
  }

  setWordColor(color: string | null): boolean {
    // The schema is asked first because withWordColor takes the colour mark for granted.
    const hasColors = this.isEditable && this.options.schema !== 'table';
    return hasColors && this.edit('color', withWordColor(this.editor.state, color));
  }

  /**
   * Goes straight to the view, since trying out a colour is no step of the history. True means
   * that the preview was dispatched, also when null or a text that is no colour merely cleared it.
   * setWordColor ends the preview on its own when it sets a colour.
   */
  previewWordColor(color: string | null): boolean {
    if (!this.isEditable || this.options.schema === 'table') return false;
    this.editor.view.dispatch(withColorPreview(this.editor.state, color));
    return true;
  }

  wordColor(): WordColors | null {
    if (this.isDestroyed || this.options.schema === 'table') return null;
    return wordColors(this.editor.state, this.options.look);
  }

  /** The weight that all selected words are drawn in; null when they differ or have none of their own. */
  wordWeight(): number | null {
    // A destroyed editor is treated like one without pieces, so its state is never read.
    const pieces = this.isDestroyed ? [] : weightPieces(this.editor.state, this.options.table);
    return pieces.length > 0 ? commonWeight(pieces, this.options.look) : null;
  }

  /**
   * In code there are no pieces, so withLookChanges returns nothing and edit has nothing to do.
   */
  setWordWeight(weight: number): boolean {
    if (!this.isEditable) return false;
    const { state } = this.editor;
    const pieces = weightPieces(state, this.options.table);
    return this.edit('weight', withLookChanges(state, pieces, weightChanges(pieces, weight, this.options.look)));
  }

  /** The object has another weight now: words that had one of their own give it up. */
  followWeight(): boolean {
    if (!this.isEditable) return false;
    const { state } = this.editor;
    const pieces = weightPieces(state, this.options.table);
    // Only the weight mark goes; a bold mark stays. For one piece with a weight of its own and one
    // without, the changes are [{ weight: null }, undefined]. If no piece has one, all are
    // undefined and no step is made.
    const changes = pieces.map(({ marks }) => (marks.some(isMarkdownWeightMark) ? { weight: null } : undefined));
    return this.edit('weight', withLookChanges(state, pieces, changes));
  }

  // Lists

  canFormatList(command: ListCommand): boolean {
    // For a toolbar that wants to know whether a command would do anything; formatList doesn't
    // depend on it having been called.
    return this.isEditable && this.options.schema !== 'table' && possibleListEdits(this.editor.state).has(command);
  }

  formatList(command: ListCommand): boolean {
    return (
      this.isEditable && this.options.schema !== 'table' && this.edit('list', listEdit(this.editor.state, command))
    );
  }

  /** What all selected blocks are; nothing when they differ. */
  listKind(): ListCommand | undefined {
    return this.isDestroyed || this.options.schema === 'table' ? undefined : selectedListKind(this.editor.state);
  }

  // Fields

  canInsertField(): boolean {
    if (!this.isEditable) return false;
    const { parent } = this.editor.state.selection.$from;
    // Looks only at the block where the selection starts. It must hold inline content, and code
    // blocks are left out.
    return parent.inlineContent && !parent.type.spec.code;
  }

  insertField(name: string): boolean {
    // The name is tested in the form it has in Markdown: 'date' is tried as '{{date}}', and a name
    // that doesn't match as a field there is refused.
    if (!this.canInsertField() || !matchPresentationField(`{{${name}}}`)) return false;
    const { state } = this.editor;
    // The field looks like the next letter would, save for code, which withMarkToggled likewise
    // keeps to text.
    const marks = typingMarks(state).filter(({ type }) => type.name !== 'code');
    const field = state.schema.nodes.field!.create({ name }, null, marks);
    // A field whose step name isn't known is still inserted, only without a label for the history.
    const step = `insert-${name}`;
    // False stops replaceSelectionWith from giving the field the marks found at that place, which
    // would replace the ones chosen above and could bring code back.
    return this.edit(isTextStep(step) ? step : undefined, state.tr.replaceSelectionWith(field, false).scrollIntoView());
  }
}
