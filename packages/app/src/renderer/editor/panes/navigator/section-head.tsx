/** The heading of a section: folds its slides up, selects them, and can be renamed where it stands. */
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { readableLines } from '@velmora/core/base/text/writing-direction';
import { text } from '@velmora/core/interface/text/current-text';
import type { SectionRecord } from '@velmora/core/presentation/file/records';
import { ChevronDown } from 'lucide';
import { memo, useRef } from 'react';
import { Icon } from '../../../kit/controls/icon.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { renameSection } from '../../commands/sections.ts';
import { RenameField } from '../../controls/rename-field.tsx';
import { openSections, typeSectionName } from '../../state/open-sections.ts';
import type { DropSide } from './slide-drag.ts';

/**
 * All props but the section record are plain values, so the shallow comparison of memo can tell
 * when nothing has changed.
 */
export interface SectionHeadProps {
  readonly section: SectionRecord;
  readonly open: boolean;
  /**
   * Counts skipped slides too, also while the list hides them. It is drawn only while the section
   * is folded.
   */
  readonly count: number;
  /** How many of its slides use the media that are selected in the library. */
  readonly usingMedia: number;
  /** Some of its slides have 3D objects that aren't filmed for shows yet. */
  readonly unrendered: boolean;
  /**
   * The section itself is selected, which is more than having some selected slides in it.
   */
  readonly selected: boolean;
  /**
   * Its name is being typed. When the list is disabled the plain name is drawn all the same.
   */
  readonly renamed: boolean;
  readonly disabled: boolean;
  readonly drop: DropSide | null;
}

/**
 * The chevron folds by itself, but the name button has no handler of its own: presses and double
 * clicks bubble to the list, which finds the section by data-vq-section. The marks for media and
 * 3D objects appear only while folded, when the slides can't show them themselves.
 */
export const SectionHead = memo(function SectionHead(props: SectionHeadProps) {
  const { section, open, count, usingMedia, unrendered, selected, renamed, disabled, drop } = props;
  const { section: words, sectionName, mediaInSection, unrendered3d } = text.slideList;
  const button = useRef<HTMLButtonElement>(null);
  // Each part brings its own leading space, so a selected head with a drop mark ends up as
  // "scene-section-head is-selected is-drop-before".
  const look = `${selected ? ' is-selected' : ''}${drop ? ` is-drop-${drop}` : ''}`;
  // Not draggable while the name is typed, so that pulling the pointer through the field selects
  // text.
  return (
    <div className={`scene-section-head${look}`} data-vq-section={section.id} draggable={!disabled && !renamed}>
      <button
        type="button"
        className="scene-section-disclosure"
        aria-expanded={open}
        aria-label={words.disclosure(!open, section.name)}
        data-info-title={words.title}
        data-info={words.disclosureInfo}
        tabIndex={-1}
        onClick={() => openSections([section.id], !open)}
      >
        <Icon of={ChevronDown} className="scene-section-chevron" />
      </button>
      {renamed && !disabled ? (
        <RenameField
          name={section.name}
          label={sectionName.label}
          info={sectionName.info}
          disabled={disabled}
          write={(typed) => {
            // An empty or unchanged name sends no command, so the old name stays and no needless
            // change is made. The answer is true in either case.
            const name = oneLineName(typed);
            if (name !== '' && name !== section.name) void renameSection(section.id, name);
            return true;
          }}
          onClose={(byKey) => {
            // Ends the renaming, upon which the name button is drawn in place of the field.
            typeSectionName(null);
            // The button doesn't exist while the field does, so its ref is filled only after the
            // next drawing. Someone who closed the field with a key goes on from the name; after a
            // pointer press the focus is left alone.
            if (byKey) requestAnimationFrame(() => button.current?.focus({ preventScroll: true }));
          }}
        />
      ) : (
        <button
          ref={button}
          type="button"
          className="scene-section-name author-words"
          data-takes-focus=""
          aria-pressed={selected}
          data-info-title={words.title}
          data-info={words.info}
          data-info-keys={encodeInfoRows(words.rows)}
        >
          {readableLines(section.name) || text.app.untitledSection}
        </button>
      )}
      {!open && usingMedia > 0 && (
        <span
          className="scene-section-media"
          role="img"
          aria-label={mediaInSection.label(usingMedia)}
          data-info-title={mediaInSection.label(usingMedia)}
          data-info={mediaInSection.info}
        />
      )}
      {!open && unrendered && (
        <span
          className="scene-section-unrendered"
          role="img"
          aria-label={unrendered3d.section}
          data-info-title={unrendered3d.section}
          data-info={unrendered3d.sectionInfo}
        />
      )}
      {!open && <span className="scene-section-count">{count}</span>}
    </div>
  );
});
