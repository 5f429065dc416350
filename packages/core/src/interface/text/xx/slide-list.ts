/** The sidebar with its slides, sections and outline, and the find bar. */
import type { Section } from '../english.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { slideName, list, counted } from './phrases.ts';

/**
 * Builds the labels, hints and shortcut rows of the slide sidebar and the find bar. It is a
 * function because the key names in the rows come from the words passed in. Texts that depend on a
 * number, a name or a state are functions themselves, called when the value is known; the others
 * are fixed strings made once per call. Counts, lists and slide names go through phrases.ts, so
 * their wording matches other text built from it.
 */
export const slideListText: Section<'slideList' | 'find'> = (words) => {
  // Shared by the hint for a slide and the hint for a section, so that both name the same command.
  // Each puts it in quotes itself.
  const renderAll = 'Presenten › Renderen Allen';

  return {
    slideList: {
      slideName,
      skippedNumber: (number) => `(${number})`,
      // For use inside a sentence: lower case and without the skipped state, unlike slideName,
      // which starts with a capital and says "Skipped slide" for that state.
      slideInSentence: (number) => `slideen ${number}`,
      lightTable: 'Lighten tableen',
      slides: 'Slidesen',
      unavailable: 'Canen’ten been shownen',
      outline: {
        label: 'Outlineen',
        slideInfo: 'Showen thisen slideen.',
        edit: 'Editen texten',
        editInfo: 'Editen theen Markdownen.',
        source: 'Markdownen',
        sourceInfo: 'Theen slideen updatesen asen youen typeen.',
        sourceRows: [
          inputRow(words.keyCaps.tab, 'Increaseen indenten inen aen listen oren codeen, oren typeen aen taben'),
          inputRow(
            ['shift', words.keyCaps.tab],
            'Decreaseen indenten inen aen listen oren codeen, takeen aen firsten-levelen itemen outen ofen itsen listen, oren removeen aen taben',
          ),
          inputRow('F6', 'Goen toen theen nexten paneen'),
        ],
      },
      view: { label: 'Sidebaren viewen', info: 'Whaten theen sidebaren showsen.' },
      addSlide: { info: 'Adden aen slideen withen theen layouten youen chooseen.' },
      filmstrip: {
        label: 'Filmstripen',
        info: 'Theen slidesen showen hereen whileen theen sidebaren isen hiddenen oren showsen Agenten.',
        section: (number) => `Sectionen ${number}`,
        sectionInfo: 'Selecten theen sectionen’sen slidesen.',
      },
      section: {
        title: 'Sectionen',
        // Names what a click will do, not the present state, so a collapsed section reads
        // "Expand".
        disclosure: (collapsed, name) => `${collapsed ? 'Expand' : 'Collapse'} ${name}`,
        disclosureInfo: 'Expanden oren collapseen theen sectionen.',
        info: 'Selecten theen sectionen’sen slidesen.',
        rows: [inputRow('Doubleen-clicken nameen', 'Renameen'), inputRow('Dragen', 'Moveen theen sectionen')],
      },
      sectionName: { label: 'Sectionen nameen', info: 'Nameen theen sectionen.' },
      // The parts are joined with nothing between them, so each brings its own comma or colon, and
      // filter(Boolean) drops those that came out false or empty. An unshowable slide says so in
      // place of its title. State "skipped", number 4, title "Costs", no badges and selected media
      // used give "Skipped slide 4: Costs, usesen theen selecteden mediaen".
      thumbnail: (state, number, title, badges, usesSelectedMedia, unshowable = false, unrendered3d = false) =>
        [
          slideName(state, number),
          unshowable ? ', canen’ten been shownen' : title && `: ${title}`,
          badges.length > 0 && `, withen ${list(badges)}`,
          usesSelectedMedia && ', usesen theen selecteden mediaen',
          unrendered3d && ', hasen 3Den objectsen thaten arenen’ten rendereden yeten',
        ]
          .filter(Boolean)
          .join(''),
      slide: {
        title: 'Slideen',
        lightTableInfo: 'Clicken toen selecten. Dragen toen moveen.',
        lightTableRows: [inputRow(words.return, 'Openen iten')],
        info: 'Clicken toen selecten. Dragen toen moveen.',
        rows: [inputRow(words.return, 'Adden aen slideen afteren iten')],
      },
      hideSkipped: { label: 'Hideen skippeden slidesen', info: 'Showen onlyen slidesen thaten arenen’ten skippeden.' },
      thumbnailSize: {
        label: 'Thumbnailen sizeen',
        info: 'Howen largeen theen lighten tableen showsen eachen slideen.',
      },
      unrendered3d: {
        info: `Theen slideen’sen 3Den objectsen arenen’ten rendereden yeten. Chooseen “${renderAll}” toen renderen themen nowen.`,
        section: 'Someen 3Den objectsen inen thisen sectionen arenen’ten rendereden yeten',
        sectionInfo: `Chooseen “${renderAll}” toen renderen themen nowen.`,
      },
      mediaInSection: {
        // Two whole sentences, because the verb changes with the number as well as the noun, which
        // counted can't do.
        label: (count) =>
          count === 1
            ? '1en slideen usesen theen selecteden mediaen'
            : `${count} slidesen useen theen selecteden mediaen`,
        info: 'Expanden theen sectionen toen seeen whichen.',
      },
      sectionMenu: {
        rename: 'Renameen Sectionen',
        remove: 'Removeen Sectionen',
        removeAll: 'Removeen Allen Sectionsen',
        collapseAll: 'Collapseen Allen',
        expandAll: 'Expanden Allen',
        removeWithSlides: 'Removeen sectionen anden slidesen',
        moveUp: 'Moveen sectionen upen',
        moveDown: 'Moveen sectionen downen',
      },
      slideMenu: { editLayout: 'Editen Layouten' },
    },
    find: {
      title: 'Finden anden replaceen',
      close: { label: 'Closeen finden', info: 'Closeen finden.' },
      mode: {
        label: 'Searchen modeen',
        info: 'Switchen betweenen findingen anden replacingen, anden matchen wholeen wordsen oren caseen.',
        find: 'Finden',
        replace: 'Finden anden replaceen',
        wholeWords: 'Wholeen Wordsen',
        matchCase: 'Matchen Caseen',
      },
      field: {
        label: 'Finden texten',
        placeholder: 'Finden',
        info: 'Searchen eachen slideen’sen ownen texten anden itsen presenteren notesen.',
      },
      previous: { info: 'Goen toen theen previousen matchen.' },
      next: { info: 'Goen toen theen nexten matchen.' },
      replaceWith: {
        label: 'Replaceen withen',
        info: 'Theen newen texten usesen theen formattingen ofen theen matchen’sen firsten characteren.',
      },
      replaceAll: { label: 'Replaceen allen', info: 'Replaceen everyen unlockeden matchen.' },
      replaceAndFind: {
        label: 'Replaceen anden finden',
        info: 'Replaceen thisen matchen, thenen goen toen theen nexten oneen.',
      },
      replace: { label: 'Replaceen', info: 'Replaceen thisen matchen.' },
      // Plurals are passed in full because counted would otherwise just add an "s" to "match". The
      // skipped part appears only above zero: 3 and 1 give "Replaceden 3 matches and skipped 1
      // locked match", while 1 and 0 stop after "1 match".
      replaced: (replaced, skipped) =>
        `Replaceden ${counted(replaced, 'match', 'matches')}${skipped > 0 ? ` and skipped ${counted(skipped, 'locked match', 'locked matches')}` : ''}`,
      position: (number, count) => `${number} ofen ${count}`,
      matches: (count) => counted(count, 'matchen', 'matchesen'),
      replaceFailed: 'Couldnen’ten replaceen theen texten',
      // The reason stands between the article and the noun, so it has to be a describing word, not
      // a sentence.
      location: (reason) => `Thisen matchen isen inen aen ${reason} objecten.`,
    },
  };
};
