/** Shows a colour with its name, and opens the picker beside the inspector. */
import { Popover } from '@base-ui/react/popover';
import { useRef, useState, type KeyboardEvent } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import { valueInSentence } from '@velmora/core/interface/text/phrases';
import { useMenus } from '../controls/menu-service.ts';
import { useSurface } from '../dialogs/dialog-stack.ts';
import { FOCUSABLE } from '../focus/elements.ts';
import { useGiveFocusBack } from '../focus/return-focus.ts';
import { encodeInfoRows } from '../help/info-rows.ts';
import { choicePaint, describeColorChoice } from './color-choice.ts';
import { copyColor, pastedColor } from './color-clipboard.ts';
import { ColorPicker } from './color-picker.tsx';
import type { ColorButtonProps } from './color-props.ts';
import { placeColorPopover } from './popover-place.ts';

/**
 * The button keeps only whether the picker is open. The choice itself belongs to the caller: it
 * comes in as `value`, and both the picker and the context menu give a new one to `onCommit`.
 */
export function ColorButton(props: ColorButtonProps) {
  const { label, authoredLabel, value, specials = [], defaultRole = null, colorValues, reason, opaque = false } = props;
  const [open, setOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  const popover = useRef<HTMLDivElement>(null);
  const giveFocusBack = useGiveFocusBack();
  // Written on opening and read on closing, to tell a picker opened with the pointer from one
  // opened by key. It is a ref because nothing drawn depends on it.
  const isPressed = useRef(false);
  const menus = useMenus();
  useSurface(open);

  const words = text.colorPicker;
  const { name, detail, marked } = describeColorChoice(value, specials, defaultRole);
  // Empty for a mixture, for a role that the scheme lacks and for a special choice without a
  // colour. The menu then can't copy, and the swatch is drawn as empty or mixed.
  const paint = choicePaint(value, specials, colorValues);
  const title = authoredLabel ?? label;
  const openMenu = (place: { readonly x: number; readonly y: number }) =>
    void menus.menu(
      [
        { id: 'copy', label: words.copy, enabled: Boolean(paint) },
        { id: 'paste', label: words.paste },
      ],
      place,
      async (id) => {
        // `paint` is the colour from the drawing in which the menu was opened.
        if (id === 'copy' && paint) await copyColor(paint);
        // This is `false` for any other item and `undefined` when the clipboard holds no colour,
        // and in both cases nothing is committed.
        const pasted = id === 'paste' && (await pastedColor(opaque));
        if (pasted) props.onCommit({ type: 'hex', hex: pasted });
      },
    );
  return (
    <Popover.Root
      open={open}
      onOpenChangeComplete={(isOpen) => {
        // Called once closing is complete, not when it starts.
        if (!isOpen) props.onClosed?.();
      }}
      onOpenChange={(next, { reason: why, event }) => {
        setOpen(next);
        if (next) {
          // `detail` counts the clicks of a pointer press, so it is 1 or more there. A click made
          // by Enter or Space has 0 and counts as a key.
          isPressed.current = event instanceof MouseEvent && event.detail > 0;
          return;
        }
        // Every closing withdraws the preview, so that a colour merely tried out doesn't stay on
        // show.
        props.onPreview?.(null);
        // Who came by key goes on from the button.
        if (why === 'outside-press' || isPressed.current) setTimeout(giveFocusBack, 0);
      }}
    >
      <Popover.Trigger
        ref={button}
        className="scene-color-button"
        aria-label={words.buttonName(title, name, detail ?? undefined)}
        disabled={props.disabled || reason !== undefined}
        data-info-title={title}
        data-info-authored={authoredLabel === undefined ? undefined : ''}
        data-info={
          props.info ?? words.button.info(authoredLabel === undefined ? label : valueInSentence(authoredLabel))
        }
        data-info-keys={encodeInfoRows(words.button.rows)}
        data-info-reason={reason}
        onContextMenu={(event) => {
          // Keeps the browser's own context menu from opening as well.
          event.preventDefault();
          openMenu({ x: event.clientX, y: event.clientY });
        }}
      >
        <i
          className={value.type === 'mixed' ? 'paint is-mixed' : paint ? 'paint' : 'paint is-none'}
          style={{ background: paint ?? undefined }}
        />
        <span className={value.type === 'mixed' ? 'muted' : marked === null ? undefined : 'is-marked'}>{name}</span>
        {detail && <span className="unit">{detail}</span>}
      </Popover.Trigger>
      <Popover.Portal>
        <Popover.Positioner
          className="popover-layer"
          align="start"
          collisionAvoidance={{ side: 'none', align: 'none' }}
          anchor={() => ({
            // The popover is tied to a point without size instead of the button. With collision
            // avoidance off, the place worked out here is not shifted afterwards.
            getBoundingClientRect() {
              // Before the popup is mounted its ref is empty, and a size of zero stands in for it.
              const { left, top } = placeColorPopover(button.current!, popover.current ?? NOT_THERE);
              return new DOMRect(left, top, 0, 0);
            },
          })}
        >
          <Popover.Popup
            ref={popover}
            className="popover color-picker"
            data-floating=""
            aria-label={words.picker(title)}
            onKeyDown={goRoundByTab}
          >
            <ColorPicker {...props} />
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  );
}

const NOT_THERE = { offsetWidth: 0, offsetHeight: 0 };

/** Tab stays in the picker: behind its last control comes the first. */
function goRoundByTab(event: KeyboardEvent<HTMLElement>): void {
  // A control in the picker that has already handled Tab itself keeps it.
  if (event.key !== 'Tab' || event.defaultPrevented) return;
  // Looked up at each press, since the picker's controls change with its view. Disabled and hidden
  // ones are left out, as the focus couldn't land there.
  const stops = [...event.currentTarget.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(
    (element) => element.tabIndex >= 0 && !element.matches(':disabled') && element.checkVisibility(),
  );
  const index = stops.indexOf(document.activeElement as HTMLElement);
  // With three stops, Tab on index 2 goes to 0, and Shift+Tab on 0 goes to 2. Focus outside the
  // stops gives -1, which counts as the start for Shift+Tab. In between, the browser moves the
  // focus.
  const isAtEnd = event.shiftKey ? index <= 0 : index === stops.length - 1;
  if (!isAtEnd) return;
  event.preventDefault();
  stops.at(event.shiftKey ? -1 : 0)?.focus();
}
