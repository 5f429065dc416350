/** Where a section begins in the filmstrip. It stands for all its slides. */
import { readableLines } from '@velmora/core/base/text/writing-direction';
import { text } from '@velmora/core/interface/text/current-text';
import type { SectionRecord } from '@velmora/core/presentation/file/records';
import type { DropSide } from './slide-drag.ts';

/**
 * Has no open state and no count, since the filmstrip never folds a section.
 */
export interface SectionMarkProps {
  readonly section: SectionRecord;
  /**
   * Counted from 1 by the list. It makes up the spoken label, and the help title too if the
   * section has no name.
   */
  readonly number: number;
  readonly selected: boolean;
  readonly drop: DropSide | null;
}

/**
 * As in the section heading, the button has no handler: data-vq-section lets the list tell which
 * section was pressed. Unlike the heading, the mark itself isn't draggable.
 */
export function SectionMark({ section, number, selected, drop }: SectionMarkProps) {
  const { filmstrip } = text.slideList;
  return (
    <div className={`scene-section-mark${drop ? ` is-drop-${drop}` : ''}`} data-vq-section={section.id}>
      <button
        type="button"
        className="scene-section-name author-words"
        data-takes-focus=""
        aria-label={filmstrip.section(number)}
        aria-pressed={selected}
        data-info-title={section.name || filmstrip.section(number)}
        data-info={filmstrip.sectionInfo}
      >
        {readableLines(section.name) || text.app.untitledSection}
      </button>
    </div>
  );
}
