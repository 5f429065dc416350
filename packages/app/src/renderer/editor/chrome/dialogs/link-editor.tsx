/** The popover in which a link is made, changed, followed and taken away. A press beside it keeps what was typed. */
import './link-editor.css';
import { Popover } from '@base-ui/react/popover';
import { text } from '@velmora/core/interface/text/current-text';
import { linkDestination } from '@velmora/core/scene/link-reader';
import { type FormEvent, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'zustand';
import { Refusal } from '../../../kit/controls/refusal.tsx';
import { PopoverFooter, SelectRow } from '../../../kit/controls/rows.tsx';
import { useSurface } from '../../../kit/dialogs/dialog-stack.ts';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { focusAtOnce } from '../../../kit/focus/initial-focus.ts';
import { placePopover } from '../../../kit/popover/placement.ts';
import { messageSentence } from '../../../session/failure-sentences.ts';
import { giveKeysToWork } from '../../commands/command-panels.ts';
import { applyLinkEdit, type LinkEdit } from '../../commands/links.ts';
import { type LinkKind, linkTarget, typedLink } from '../../plans/link-targets.ts';
import { useRuntimeData } from '../../state/editor-page.ts';
import { closeLinkEditor, type LinkRequest, linkRequests } from '../../state/link-requests.ts';
import { titleOf } from '../../state/shown-objects.ts';

/**
 * Edits one link at a time, as asked for by the request in linkRequests; these kinds are offered
 * in this order. Kind and typed text are held apart, and linkTarget makes the target from them on
 * each render, null when they give none. Done, open, remove and a press outside all end in
 * applyLinkEdit, and all but remove ask refusal first. Cancelling closes the editor without
 * writing.
 */
const KINDS: readonly LinkKind[] = ['webpage', 'email', 'phone', 'slide'];

export function LinkEditor() {
  const request = useStore(linkRequests, (state) => state.request);
  return request && <OpenLinkEditor request={request} />;
}

function OpenLinkEditor({ request }: { readonly request: LinkRequest }) {
  const { initial } = request;
  const popup = useRef<HTMLDivElement>(null);
  const field = useRef<HTMLInputElement>(null);
  // The stored target is split into kind and text on mount only; from then on the fields are the
  // source of the link.
  const [{ kind, typed }, setLink] = useState(() => typedLink(initial.target));
  const [display, setDisplay] = useState(initial.display ?? '');
  /** Why it couldn't be kept. Typing on takes it away. */
  const [problem, setProblem] = useState<string | null>(null);
  const slides = useRuntimeData(({ snapshot }) =>
    (snapshot?.document.presentation.slides ?? []).map((slide) => ({ id: slide.id, title: titleOf(slide) })),
  );
  useSurface();

  // Derived and not stored, so it can't fall out of step with the fields. A null target also
  // disables the button that follows the link.
  const target = linkTarget({ kind, typed });
  const showsDisplay = initial.canEditDisplay;
  // Gives the first reason against the link, or null. Blank words to display come first, then a
  // missing target, then a target whose destination is invalid.
  const refusal = (): string | null => {
    if (showsDisplay && display.trim() === '') return text.link.enterDisplay;
    // Only a slide has to be chosen. For the other kinds a null target is no mistake: keep reads
    // it as no link at all.
    if (target === null) return kind === 'slide' ? text.link.chooseSlide : null;
    const destination = linkDestination(target);
    return destination.kind === 'invalid' ? messageSentence({ code: destination.reason }) : null;
  };
  // The typed words go along only if their field is shown and a link remains. Taking a link away
  // passes the words it was opened with, so edits to them are dropped.
  const editTo = (to: string | null): LinkEdit => ({
    target: to,
    display: showsDisplay && to !== null ? display : initial.display,
  });
  /** The press itself may take the selection away, and this editor with it. */
  const keepOnPress = useEffectEvent(({ target: pressed }: PointerEvent): void => {
    // A press inside the popup is part of editing, and a refused link is not written. Neither
    // focus nor a message is asked for here, since the press is already leading elsewhere.
    if (!popup.current?.contains(pressed as Node) && refusal() === null) void applyLinkEdit(editTo(target));
  });
  // Registered once, with no dependencies: the effect event sees the latest fields at each press,
  // where a plain closure would write those of the first render.
  useEffect(() => {
    const press = (event: PointerEvent) => keepOnPress(event);
    // On the document: a choice that is still being typed is taken on the window, which comes first.
    document.addEventListener('pointerdown', press, { capture: true });
    // The capture flag has to match the one used when adding, or the listener would stay on the
    // document.
    return () => document.removeEventListener('pointerdown', press, { capture: true });
  }, []);
  // Refused links show their reason and stay open. With a null target, a link that never existed
  // is simply cancelled, while an existing one is written as null and so removed.
  const keep = async (follow = false): Promise<void> => {
    const refused = refusal();
    if (refused !== null) setProblem(refused);
    else if (target === null && initial.target === undefined) cancel();
    else await write(target, follow);
  };
  const write = async (to: string | null, follow = false): Promise<void> => {
    const isWritten = await applyLinkEdit(editTo(to), { restoreFocus: true, follow });
    // If the edit wasn't applied, the message appears in the editor with the fields as they are,
    // so another attempt is possible.
    if (!isWritten) setProblem(text.link.unavailable);
    else if (!request.text) giveKeysToWork();
  };
  // Also answers the popover's own wishes to close, which therefore write nothing.
  const cancel = (): void => {
    closeLinkEditor(true);
    if (!request.text) giveKeysToWork();
  };
  // Merges into the latest link, so typing needs to pass only typed and leaves the kind alone. The
  // old problem belongs to the old words and goes.
  const change = (next: Partial<ReturnType<typeof typedLink>>): void => {
    setLink((link) => ({ ...link, ...next }));
    setProblem(null);
  };
  /** Words that are called like a slide most likely lead there. */
  const suggested = (next: LinkKind): string => {
    // Text typed for one kind makes no sense for another, so switching to any kind but slide
    // starts empty. Choosing the same kind again keeps what was typed, as the select doesn't call
    // this then.
    if (next !== 'slide') return '';
    // With "Results " as the displayed words, a slide titled "Results" is preselected; the first
    // match wins. Untitled slides are passed over, or empty words would match them. No match
    // leaves the choice empty.
    return slides.find(({ title }) => title !== '' && title === initial.display?.trim())?.id ?? '';
  };
  const submit = (event: FormEvent): void => {
    // Without this the browser would submit the form itself and load a page.
    event.preventDefault();
    void keep();
  };

  const { destination, kind: kinds, display: displayed, remove, open } = text.link;
  return (
    <Popover.Root open onOpenChange={cancel}>
      <Popover.Portal>
        <Popover.Positioner
          className="popover-layer"
          align="start"
          collisionAvoidance={{ side: 'none', align: 'none' }}
          anchor={() => ({ getBoundingClientRect: () => placeBeside(request, popup.current) })}
        >
          <Popover.Popup
            ref={popup}
            className="popover link-editor"
            data-floating=""
            aria-label={text.link.title}
            initialFocus={() => focusAtOnce(popup.current, field.current)}
            finalFocus={false}
          >
            <form onSubmit={submit}>
              <SelectRow
                label={kinds.label}
                ariaLabel={kinds.accessibleName}
                info={kinds.info}
                value={kind}
                options={KINDS.map((value) => ({ value, label: kinds[value] }))}
                onChange={(next) => change({ kind: next, typed: next === kind ? typed : suggested(next) })}
              />
              {kind === 'slide' ? (
                <SelectRow
                  label={destination.label(kind)}
                  ariaLabel={destination.accessibleName}
                  info={destination.slideInfo}
                  infoKeys={destination.slideRows}
                  value={typed}
                  unnamed={slides.some(({ id }) => id === typed) ? undefined : destination.slidePlaceholder}
                  options={slides.map(({ id, title }, index) => ({
                    value: id,
                    label: destination.slideChoice(index + 1, title),
                    authored: true,
                  }))}
                  onChange={(slideId) => change({ typed: slideId })}
                />
              ) : (
                <label className="scene-property-row">
                  <span>{destination.label(kind)}</span>
                  <TextField
                    ref={field}
                    value={typed}
                    aria-label={destination.accessibleName}
                    placeholder={kind === 'webpage' ? destination.webpagePlaceholder : undefined}
                    data-info-title={destination.label(kind)}
                    data-info={destination.info}
                    spellCheck={false}
                    invalid={problem !== null}
                    onChange={(words) => change({ typed: words })}
                  />
                </label>
              )}
              {showsDisplay && (
                <label className="scene-property-row">
                  <span>{displayed.label}</span>
                  <TextField
                    authored
                    value={display}
                    aria-label={displayed.accessibleName}
                    data-info-title={displayed.label}
                    data-info={displayed.info}
                    onChange={(words) => {
                      setDisplay(words);
                      // Blank display words can be the reason for the refusal, so typing here
                      // clears it just as a change of the target does.
                      setProblem(null);
                    }}
                  />
                </label>
              )}
              {problem !== null && <Refusal message={problem} />}
              <PopoverFooter
                leading={
                  initial.target === undefined ? undefined : (
                    <button
                      type="button"
                      className="button"
                      data-info-title={remove.title}
                      data-info={remove.info}
                      onClick={() => void write(null)}
                    >
                      {remove.label}
                    </button>
                  )
                }
                trailing={
                  <span className="link-editor-actions">
                    <button
                      type="button"
                      className="button"
                      disabled={target === null}
                      data-info-title={open.label(kind)}
                      data-info={open.info}
                      onClick={() => void keep(true)}
                    >
                      {open.label(kind)}
                    </button>
                    <button type="submit" className="button is-default">
                      {text.dialog.done}
                    </button>
                  </span>
                }
              />
            </form>
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  );
}

function placeBeside(request: LinkRequest, popup: HTMLElement | null): DOMRect {
  // Without an anchor the popover is placed as if beside a point at the middle of the window's top
  // edge: in a window 1,200 wide, left and right are both 600.
  const anchor = request.anchor() ?? { left: innerWidth / 2, right: innerWidth / 2, top: 0, bottom: 0 };
  // Before the popup is in the page its size counts as 0 by 0.
  const size = { width: popup?.offsetWidth ?? 0, height: popup?.offsetHeight ?? 0 };
  const { left, top } = placePopover(anchor, size, { width: innerWidth, height: innerHeight });
  // A rectangle without size, because placePopover has already worked out the corner. The
  // positioner aligns to that point with its collision handling off, so it doesn't shift the
  // result again.
  return new DOMRect(left, top, 0, 0);
}
