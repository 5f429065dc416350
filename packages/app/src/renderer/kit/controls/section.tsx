/** The parts of a pane that open and close, and their titles. */
import { ChevronDown } from 'lucide';
import { createContext, useContext, useEffect, useRef, type MouseEvent } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import type { InspectorSectionProps, InspectorTitleProps, SectionMoreProps, SectionSwitch } from '../control-props.ts';
import { useStoredOpen } from '../stored/open-sections.ts';
import { Icon } from './icon.tsx';

/** Whether this section and every one around it stand open. */
const SectionVisibleContext = createContext(true);

/**
 * A foldable part of the inspector built on the details element, whose open state is held by React
 * and the store instead of the browser. It can carry a switch in its heading.
 */
export function InspectorSection({
  title,
  children,
  onPrepare,
  sub = false,
  reveal = null,
  toggle,
}: InspectorSectionProps) {
  // The key is made from the title, so a section with another title has a state of its own. Unless
  // something is stored, it starts open.
  const [open, setOpen] = useStoredOpen(`inspector:${title}`, true);
  // Passed on to what is inside: an open section within a closed one gives false.
  const visible = useContext(SectionVisibleContext) && open;
  const section = useRef<HTMLDetailsElement>(null);

  // The last `reveal` that was dealt with. The effect below has no dependencies and runs after
  // each render, and this comparison keeps it from opening the section again after the author has
  // folded it. A value already present at the first render counts as new. Going back to null is
  // remembered too, so the same value can reveal once more afterwards.
  const revealed = useRef<unknown>(null);
  useEffect(() => {
    if (reveal === revealed.current) return;
    revealed.current = reveal;
    if (reveal === null || reveal === undefined) return;
    setOpen(true);
    section.current?.scrollIntoView({ block: 'nearest' });
  });

  // The browser would toggle the details element itself on a press. That is prevented, so only the
  // state decides.
  const flip = (event: MouseEvent) => {
    event.preventDefault();
    // `onPrepare` runs before anything moves and can refuse by returning false. Returning nothing,
    // or not being given, lets the section flip.
    if (onPrepare?.() !== false) setOpen(!open);
  };
  /** In a section that is switched off there is nothing to fold: its name switches it on. */
  const isOff = toggle && !toggle.checked && !toggle.mixed && toggle.reason === undefined;
  // The press must not reach the summary, whose `flip` would change the open state as well.
  // `toggle` is certain to exist here, because `isOff` is only true with one.
  const switchOn = (event: MouseEvent) => {
    event.preventDefault();
    event.stopPropagation();
    toggle!.onChange(true);
    setOpen(true);
  };
  return (
    <details ref={section} className={sub ? 'scene-inspector-section is-sub' : 'scene-inspector-section'} open={open}>
      <summary
        data-info-title={title}
        data-info={text.inspector.section.toggleInfo(title)}
        aria-label={toggle && title}
        onMouseDown={keepFocus}
        onClick={flip}
      >
        <Icon of={ChevronDown} className="scene-section-chevron" />
        {toggle && <SwitchOfSection title={title} {...toggle} />}
        <span onClick={isOff ? switchOn : undefined}>{title}</span>
      </summary>
      <SectionVisibleContext value={visible}>
        <div className="scene-inspector-stack">{children}</div>
      </SectionVisibleContext>
    </details>
  );
}

/**
 * The checkbox in a section's heading. Here only a `reason` disables it.
 */
function SwitchOfSection(props: SectionSwitch & { readonly title: string }) {
  const { title, info, reason, checked, mixed = false, onChange } = props;
  // It sits inside the summary, so a press that went further up would also fold the section. The
  // default isn't prevented, and the box still changes.
  const stop = (event: MouseEvent) => event.stopPropagation();
  return (
    <input
      ref={(input) => {
        if (input) input.indeterminate = mixed;
      }}
      type="checkbox"
      aria-checked={mixed ? 'mixed' : checked}
      className="scene-section-switch"
      aria-label={title}
      data-info-title={title}
      data-info={info}
      data-info-reason={reason}
      disabled={reason !== undefined}
      checked={checked}
      onMouseDown={stop}
      onClick={stop}
      onChange={(event) => onChange(event.currentTarget.checked)}
    />
  );
}

/** Further rows of a section, closed until somebody wants them. */
export function SectionMore({ title, children, label, info, onPrepare }: SectionMoreProps) {
  // The suffix keeps this state apart from that of the section with the same title. It starts
  // closed.
  const [open, setOpen] = useStoredOpen(`inspector:${title}:more`, false);
  // Closed rows are hidden but stay mounted, so what they hold isn't lost when they are folded.
  const visible = useContext(SectionVisibleContext) && open;
  const shown = label ?? text.inspector.section.more(title);
  return (
    <>
      <div className="scene-section-more-row">
        <button
          type="button"
          className="scene-section-more"
          aria-expanded={open}
          data-info-title={shown}
          data-info={info ?? text.inspector.section.toggleInfo(shown)}
          onMouseDown={keepFocus}
          onClick={() => {
            // Refusing works as in a section: false from `onPrepare` leaves the rows as they are.
            if (onPrepare?.() !== false) setOpen(!open);
          }}
        >
          <Icon of={ChevronDown} className="scene-section-chevron" />
          {shown}
        </button>
      </div>
      <SectionVisibleContext value={visible}>
        <div className="scene-inspector-stack scene-section-more-rows" hidden={!open}>
          {children}
        </div>
      </SectionVisibleContext>
    </>
  );
}

/**
 * The heading alone, or in a row with its actions if there are some. `ref` points at the heading
 * in both cases.
 */
export function InspectorTitle({ children, sub = false, name, className, ref, actions }: InspectorTitleProps) {
  // Conditions that don't hold leave false or undefined here, which the filter drops. With `sub`
  // and a name this gives `scene-inspector-title is-sub is-named`.
  const classes = ['scene-inspector-title', sub && 'is-sub', name !== undefined && 'is-named', className];
  const heading = (
    <h3 ref={ref} className={classes.filter(Boolean).join(' ')}>
      {children}
      {name !== undefined && <em className="author-words">{name}</em>}
    </h3>
  );
  if (!actions) return heading;
  return (
    <div className="scene-inspector-title-row">
      {heading}
      <div className="scene-inspector-title-actions">{actions}</div>
    </div>
  );
}

/** A press does its work and leaves the keyboard where it is. */
const keepFocus = (event: MouseEvent) => event.preventDefault();
