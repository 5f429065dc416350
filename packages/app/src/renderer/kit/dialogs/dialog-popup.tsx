/** The box of every dialog of a page. It stands inside of the base dialog's root, portal and backdrop. */
import { Dialog } from '@base-ui/react/dialog';
import { useCallback, useContext, useLayoutEffect, useRef, type Ref, type RefObject } from 'react';
import { useFocusMemory } from '../focus/dialog-focus.ts';
import { useFullKeyboardAccess } from '../focus/full-keyboard-access.ts';
import { focusAtOnce } from '../focus/initial-focus.ts';
import { ReturnFocusContext, useGiveFocusBack } from '../focus/return-focus.ts';
import { useLatest } from '../latest.ts';
import { DialogNoticeContext, WindowNoticeContext } from './dialog-actions.tsx';
import { useIsFrontDialog, useStandingEntry } from './dialog-stack.ts';
import { useDialogHeightHold } from './height-hold.ts';
import { useMoveByTitle } from './move-by-title.ts';

export interface DialogPopupProps extends Omit<
  Dialog.Popup.Props,
  'className' | 'initialFocus' | 'finalFocus' | 'ref'
> {
  /** Else it is the first in the order of Tab. */
  readonly initialFocus?: RefObject<HTMLElement | null> | undefined;
  /** Gives the keyboard to where it belongs then. Else it goes back to where it was. */
  readonly onLeave?: (() => void) | undefined;
  readonly open?: boolean | undefined;
  /** It browses a list, so it keeps its height. */
  readonly browser?: boolean | undefined;
  /** It is moved by its title. */
  readonly movable?: boolean | undefined;
  /** Undo and redo reach the presentation while it is in front. */
  readonly history?: boolean | undefined;
  readonly className?: string | undefined;
  readonly ref?: Ref<HTMLDivElement> | undefined;
}

export function DialogPopup({
  children,
  open = true,
  browser = false,
  movable = false,
  history = false,
  className = 'flat-dialog',
  initialFocus,
  onLeave,
  ref,
  ...popup
}: DialogPopupProps) {
  const id = useStandingEntry({ kind: 'dialog', open, history, lasting: true });
  const isFront = useIsFrontDialog(id);
  const windowNotice = useContext(WindowNoticeContext);
  const notice = isFront ? windowNotice : null;
  const holdHeight = useDialogHeightHold(browser && open, Boolean(notice));
  const element = useRef<HTMLDivElement | null>(null);
  useMoveByTitle(element, movable && open);
  const giveFocusBack = useFocusMemory(open);
  const givePageFocus = useGiveFocusBack();
  const { fullKeyboardAccess } = useFullKeyboardAccess(open);
  /** @returns what is left for the base library to do */
  const leave = useLatest((): boolean => {
    if (!onLeave) return !(element.current && (giveFocusBack(element.current) || givePageFocus()));
    onLeave();
    return false;
  });
  const hasLeft = useRef(false);
  useLayoutEffect(() => {
    // At once: the base library would wait until nothing is seen of it any more, and take the keyboard from what was
    // opened or typed in meanwhile.
    hasLeft.current = !open && !leave.current();
  }, [open, leave]);
  const classes = [className, browser && 'is-browser', fullKeyboardAccess && 'has-full-keyboard-access'];

  const take = useCallback(
    (next: HTMLDivElement | null) => {
      element.current = next;
      holdHeight(next);
      if (typeof ref === 'function') ref(next);
      else if (ref) ref.current = next;
    },
    [holdHeight, ref],
  );
  return (
    <Dialog.Popup
      {...popup}
      finalFocus={() => !hasLeft.current && leave.current()}
      initialFocus={() => focusAtOnce(element.current, initialFocus?.current)}
      ref={take}
      className={classes.filter(Boolean).join(' ')}
    >
      <ReturnFocusContext value={keepKeyboard}>
        <DialogNoticeContext value={notice}>{children}</DialogNoticeContext>
      </ReturnFocusContext>
    </Dialog.Popup>
  );
}

/** What stands in a dialog doesn't give the keyboard to the page behind it. */
const keepKeyboard = () => false;
