/**
 * The notes as the window's open edit, for as long as the keyboard is in them: commands format their words, and what is
 * typed in one go is one step of the presentation's history.
 */
import { type EditorSession, editorSessions } from '../../../kit/editor-sessions.ts';
import type { SlideTextEditor } from '../../../rich-text-editor/slide-text-editor.ts';
import type { DocumentMirror } from '../../../session/document-mirror.ts';
import { wordsSession } from '../../canvas/text/edit-session.ts';

export interface NotesBinding {
  readonly slideId: string;
  readonly editor: SlideTextEditor;
  readonly mirror: Pick<DocumentMirror, 'beginTextSession' | 'endTextSession'>;
}

export class NotesEditSession {
  #binding: NotesBinding | undefined;
  #published: EditorSession | undefined;
  #step = '';
  #writesOn = false;
  #held = '';
  #frame = 0;

  get active(): boolean {
    return this.#published !== undefined;
  }

  get editor(): SlideTextEditor | undefined {
    return this.#binding?.editor;
  }

  bind(binding: NotesBinding): void {
    this.#binding = binding;
  }

  unbind(): void {
    this.#held = this.editor?.takeHeldTyping() ?? '';
    this.finish();
    this.#binding = undefined;
  }

  /** False: another edit can't end. */
  begin(): boolean {
    cancelAnimationFrame(this.#frame);
    const { slideId } = this.#binding ?? {};
    if (slideId === undefined) return false;
    if (!this.#published) {
      const session = this.#sessionOf(slideId);
      if (!editorSessions.publish(session)) return false;
      this.#published = session;
      this.boundary();
    }
    this.#writesOn = true;
    return true;
  }

  /** What is typed from here on is another step of the history. */
  readonly boundary = (label?: Parameters<DocumentMirror['beginTextSession']>[1]): void => {
    if (!this.active) return;
    this.#step = `notes-${crypto.randomUUID()}`;
    this.#binding?.mirror.beginTextSession(this.#step, label);
  };

  finish(): true {
    cancelAnimationFrame(this.#frame);
    const [session, binding] = [this.#published, this.#binding];
    if (!session || !binding) return true;
    this.#published = undefined;
    binding.editor.settleTyping();
    binding.mirror.endTextSession(this.#step);
    binding.editor.editor.view.dom.blur();
    editorSessions.publish(null, session);
    return true;
  }

  /** The keyboard may only have gone to another control of the pane: the next frame tells. */
  blurred(hasLeft: () => boolean): void {
    cancelAnimationFrame(this.#frame);
    this.#frame = requestAnimationFrame(() => {
      if (hasLeft()) this.finish();
    });
  }

  /**
   * A command or an undo has led to another slide while its author was writing: there the writing goes on.
   *
   * @returns what he typed that still waits, only once; nothing when he wasn't writing
   */
  writesOn(): string | undefined {
    const held = this.#writesOn ? this.#held : undefined;
    this.#writesOn = false;
    return held;
  }

  /** The author went somewhere else. */
  movedOn(): void {
    this.#writesOn = false;
  }

  #sessionOf(slideId: string): EditorSession {
    const finish = (): true => this.finish();
    return {
      ...wordsSession(() => this.editor),
      textTarget: { slideId, objectId: null },
      dirty: false, // each key is in the shared document at once
      commit: finish,
      flush: () => true,
      cancel: finish,
      discard: finish,
      history: () => false,
      canHistory: () => false,
    };
  }
}
