/** The heading of a section: folds its slides up, selects them, and can be renamed where it stands. */
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { SectionRecord } from '@velmora/core/presentation/file/records';
import { ChevronDown } from 'lucide';
import { memo, useEffect, useRef } from 'react';
import { Icon } from '../../../kit/controls/icon.tsx';
import type { EditorSessionChange } from '../../../kit/editor-sessions.ts';
import { NameField } from '../../../kit/fields/name-field.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { renameSection } from '../../commands/sections.ts';
import { useRenameSession } from '../../controls/rename-session.ts';
import { openSections, typeSectionName } from '../../state/open-sections.ts';
import type { DropSide } from './slide-drag.ts';

export interface SectionHeadProps {
  readonly section: SectionRecord;
  readonly open: boolean;
  readonly count: number;
  readonly selected: boolean;
  readonly renamed: boolean;
  readonly disabled: boolean;
  readonly drop: DropSide | null;
}

export const SectionHead = memo(function SectionHead(props: SectionHeadProps) {
  const { section, open, count, selected, renamed, disabled, drop } = props;
  const { section: words } = text.slideList;
  const button = useRef<HTMLButtonElement>(null);
  const look = `${selected ? ' is-selected' : ''}${drop ? ` is-drop-${drop}` : ''}`;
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
        <SectionNameField
          section={section}
          disabled={disabled}
          onCommit={renameSection}
          onClose={(byKey) => {
            typeSectionName(null);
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
          {section.name || text.app.untitledSection}
        </button>
      )}
      {!open && <span className="scene-section-count">{count}</span>}
    </div>
  );
});

export interface SectionNameFieldProps {
  readonly section: SectionRecord;
  readonly disabled: boolean;
  readonly onCommit: (sectionId: string, name: string) => unknown;
  readonly onClose: (byKey: boolean) => void;
  readonly onEditorSessionChange?: EditorSessionChange;
}

function SectionNameField(props: SectionNameFieldProps) {
  const { section, disabled, onCommit, onClose, onEditorSessionChange } = props;
  const { sectionName } = text.slideList;
  const input = useRef<HTMLInputElement>(null);
  const {
    text: shown,
    session,
    focus,
    type,
  } = useRenameSession({
    name: section.name,
    input,
    write(typed) {
      const name = oneLineName(typed);
      if (name !== '' && name !== section.name) void onCommit(section.id, name);
      return true;
    },
    cancel: () => onClose(false),
    onEditorSessionChange,
  });
  useEffect(() => {
    if (disabled) session.discard();
  }, [disabled, session]);
  return (
    <NameField
      ref={input}
      value={shown}
      label={sectionName.label}
      info={sectionName.info}
      onChange={type}
      onFocus={() => focus() || input.current?.blur()}
      onBlur={() => {
        session.blur();
        onClose(false);
      }}
      onKeep={() => session.commit() && onClose(true)}
      onLeave={() => {
        session.cancel();
        onClose(true);
      }}
    />
  );
}
