/** What became of a PowerPoint export, in the place of the inspector. Each change leads to its object. */
import './export-report.css';
import type { PowerPointReport } from '@velmora/core/automation/powerpoint-report';
import { groupedBy } from '@velmora/core/base/data/lists';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { X } from 'lucide';
import { memo, useEffect, useMemo } from 'react';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { useRuntime } from '../../state/editor-page.ts';
import { closeExportReport } from '../../state/export-report.ts';
import { followSelection, selectionNow, showPlace } from '../../state/selection.ts';

/**
 * Two things can close this pane besides its own button: a change of selection, and a click on the
 * canvas or the layers. The click is needed because choosing an object that is already selected
 * may change nothing that followSelection could tell.
 */
export function ExportReportPane({ report }: { readonly report: PowerPointReport }) {
  const { title, close, conversion, conversionNote } = text.powerPointExport;
  useEffect(() => {
    window.addEventListener('click', clicked);
    // A call without an earlier selection is passed over, so the first selection to arrive doesn't
    // close the report.
    const stopFollowing = followSelection((_, before) => before && giveWay());
    // Both have to end with the pane. A listener left behind would go on calling
    // closeExportReport, also for a report opened later.
    return () => {
      window.removeEventListener('click', clicked);
      stopFollowing();
    };
  }, []);
  return (
    <section className="scene-export-report" aria-label={title}>
      <header className="scene-pane-head">
        <h2>{title}</h2>
        <IconButton icon={X} {...close} onClick={closeExportReport} />
      </header>
      <div className="scene-export-report-body">
        <ReportedFonts {...report} />
        <section>
          <h3>{conversion}</h3>
          <p>{conversionNote}</p>
        </section>
        {report.warnings.length > 0 && <Changes warnings={report.warnings} />}
      </div>
    </section>
  );
}

/** Who selects objects wants the inspector, unless the report led there. */
function giveWay(): void {
  // A place in the report is a button, which holds the focus while showPlace selects its object.
  // Focus inside the pane therefore marks a selection that the report itself made.
  const isLed = document.activeElement?.closest('.scene-export-report');
  // A selection without objects, such as a slide alone, leaves the report open.
  if (!isLed && selectionNow()?.objectIds.length) closeExportReport();
}

/** The object may have been selected before. */
function clicked({ target }: MouseEvent): void {
  // The target may lie deep inside the canvas or the list, so its ancestors are searched. A click
  // that leaves no object selected passes this test but is stopped in giveWay.
  if (target instanceof Element && target.closest('.materialized-canvas-viewport, .scene-layers-list')) giveWay();
}

/**
 * The list shows the embedded fonts if there are any, and otherwise those that were not embedded.
 * With A embedded and B not, A is listed and B is named only in the sentence below. With nothing
 * embedded, B appears in both.
 */
function ReportedFonts({ slideCount, embeddedFonts, fontsNotEmbedded }: PowerPointReport) {
  const { slides, fonts, fontsUsed, fontsNote, fontsMissing } = text.powerPointExport;
  const isCarried = embeddedFonts.length > 0;
  return (
    <section>
      <h3>
        {isCarried ? fonts : fontsUsed}
        <span>{slides(slideCount)}</span>
      </h3>
      <div className="scene-export-fonts">
        {(isCarried ? embeddedFonts : fontsNotEmbedded).map((name) => (
          <span key={name} className="author-words">
            {name}
          </span>
        ))}
      </div>
      {isCarried && <p>{fontsNote}</p>}
      {fontsNotEmbedded.length > 0 && <p>{fontsMissing(fontsNotEmbedded)}</p>}
    </section>
  );
}

const NO_SLIDES: readonly ResolvedSlide[] = [];

/** Each is said once, with the places it is true of. What is true of many slides comes last. */
function Changes({ warnings }: Pick<PowerPointReport, 'warnings'>) {
  const slides = useRuntime(({ snapshot }) => snapshot?.document.presentation.slides) ?? NO_SLIDES;
  const changes = useMemo(() => {
    // Warnings with the same sentence become one entry, so the number in the heading counts
    // sentences. If one sentence holds for 4 places and another for 1, the heading says 2 and the
    // second comes first. Equal counts keep the order of their groups, because the sort is stable.
    const ofSentence = groupedBy(warnings, ({ sentence }) => sentence);
    return [...ofSentence].sort(([, some], [, others]) => some.length - others.length);
  }, [warnings]);
  // Numbers come from the slides as they stand now, so they follow a later move. The map is new at
  // each drawing, but its entries are spread into separate props, so an unchanged slide and number
  // still spare ChangePlace a drawing.
  const places = new Map(slides.map((slide, index) => [slide.id, { slide, number: index + 1 }]));
  return (
    <section>
      <h3>
        {text.powerPointExport.conversionChanges}
        <span>{changes.length}</span>
      </h3>
      <ul className="scene-export-changes">
        {changes.map(([sentence, told]) => (
          <li key={sentence}>
            <p>{sentence}</p>
            {told.map(({ slideId = '', objectId }, index) => {
              // A slide that is no longer in the presentation has no place here. Its button is
              // left out while the sentence stays.
              const place = places.get(slideId);
              return place && <ChangePlace key={index} {...place} objectId={objectId} />;
            })}
          </li>
        ))}
      </ul>
    </section>
  );
}

interface ChangePlaceProps {
  readonly slide: ResolvedSlide;
  /** From 1. */
  readonly number: number;
  /**
   * Undefined when the warning names no object; the button then leads to the slide.
   */
  readonly objectId: string | undefined;
}

/** Drawn anew only when its own slide changes: a report can be long, and stands beside while its author types. */
const ChangePlace = memo(function ChangePlace({ slide, number, objectId }: ChangePlaceProps) {
  const { changeAt, goToObject, goToSlide } = text.powerPointExport;
  const name = text.accessibility.slide(number);
  // An object deleted since the export isn't found either. The button then loses the object's
  // name, and showPlace gets the slide alone.
  const object = slide.objects.find(({ id }) => id === objectId);
  const reveal = () => void showPlace(slide.id, object?.id);
  return (
    <button type="button" data-info-title={name} data-info={object ? goToObject : goToSlide} onClick={reveal}>
      {name}
      {object && <span className="author-words">{changeAt('', objectDisplayName(object))}</span>}
    </button>
  );
});
