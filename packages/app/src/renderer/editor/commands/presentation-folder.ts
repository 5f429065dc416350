/** What authors do with the folder of their presentation: give it another name, and open it elsewhere. */
import type { RuntimeState } from '../../session/runtime-state.ts';
import { windowSession, presentationsBridge } from '../state/editor-page.ts';
import { editorUi, setEditorUi } from '../state/editor-ui-store.ts';
import { awaitName } from '../state/typed-names.ts';

/** The name in the toolbar becomes a field. */
export const askForName = (): void => setEditorUi({ renaming: (editorUi().renaming ?? 0) + 1 });

/** Comes after all that was typed. @returns why it can't be called so */
export function renamePresentation(name: string): Promise<string | null> {
  const refusal = askToRename(name);
  awaitName(refusal.then((message) => message === null));
  return refusal;
}

async function askToRename(name: string): Promise<string | null> {
  const answer = await windowSession().runtime.commandAside(({ sessionId }) =>
    presentationsBridge().runtimeRenamePresentation({ sessionId, name }),
  );
  return answer?.status === 'refused' ? answer.message : null;
}

export const revealPresentation = () => presentationsBridge().revealPresentation();

/** The presentation can't be saved in its folder. Its author chooses another one, in which it goes on. */
export const salvagePresentation = () => presentationsBridge().salvagePresentation();

/** What is typed is written first: Obsidian reads the file. */
export async function openInObsidian(): Promise<void> {
  const { runtime } = windowSession();
  await runtime.save();
  await runtime.command(({ sessionId }) => presentationsBridge().openInObsidian({ sessionId }));
}

/** Asks anew whenever the window shows another folder. */
export function followObsidianVault(): () => void {
  const { runtime } = windowSession();
  let asked: string | undefined;
  const look = async ({ snapshot }: RuntimeState): Promise<void> => {
    const root = snapshot?.document.root;
    if (root === asked) return;
    asked = root;
    setEditorUi({ inObsidianVault: false });
    if (!snapshot) return;
    const { sessionId } = snapshot;
    const inObsidianVault = await presentationsBridge()
      .canOpenInObsidian({ sessionId })
      .catch(() => false);
    if (asked === root) setEditorUi({ inObsidianVault });
  };
  void look(runtime.getState());
  return runtime.subscribe((state) => void look(state));
}
