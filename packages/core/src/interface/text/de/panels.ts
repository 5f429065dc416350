/** The link editor, the Layers pane and the accessibility check. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the German text for the link editor, the Layers pane and the accessibility check from one
 * set of platform words. Fixed strings sit beside functions that the interface calls with the
 * current state, such as whether an object is shown, locked or collapsed. Labels for a kind, scope
 * or pane come from small lookups with a fallback, so a value without an entry still gets usable
 * text. Buttons are worded for what a click will do, not for the state the object is in.
 */
export const panelsText: Section<'link' | 'layers' | 'accessibility'> = (words) => {
  // Used for the link editor's open button, which saves pending changes before it follows the link
  // and needs the platform's verb for saving.
  const verbs = platformVerbs(words.mac);

  // Renaming uses Return on a Mac and F2 elsewhere. The value appears in the Layers help rows
  // beside the double-click, so it must follow the shortcut the pane responds to.
  const renameKey = words.mac ? words.return : 'F2';

  // The object is built once per call; strings that use the verbs or the rename key are fixed
  // then, while the functions are worded again whenever they are called.
  return {
    link: {
      title: 'Link',
      kind: {
        label: 'Link zu',
        accessibleName: 'Art des Links',
        info: 'Zu einer Webseite, E-Mail, Telefonnummer oder Folie verlinken.',
        webpage: 'Webseite',
        email: 'E-Mail',
        phone: 'Telefonnummer',
        slide: 'Folie',
      },
      destination: {
        // The field's label follows the kind of link: "An" for an email, "Nummer" for a phone. A
        // web page has no entry and takes the fallback "Link".
        label: (kind) => ownEntry({ slide: 'Folie', email: 'An', phone: 'Nummer' }, kind) ?? 'Link',
        accessibleName: 'Ziel des Links',
        webpagePlaceholder: 'https://example.com',
        slideInfo: 'Die Folie, zu der der Link führt.',
        slideRows: [inputRow('Ihre Nummer tippen', 'Diese Folie wählen')],
        slidePlaceholder: 'Folie wählen',
        // Slide 3 titled "Preise" gives "3. Preise". Without a title the full stop goes too,
        // leaving "3", so the choice does not end in a dangling ordinal.
        slideChoice: (number, title) => (title ? `${number}. ${title}` : `${number}`),
        info: 'Die Adresse oder Nummer, zu der der Link führt.',
      },
      display: { label: 'Anzeige', accessibleName: 'Anzeigetext des Links', info: 'Der Text des Links.' },
      remove: { label: 'Entfernen', title: 'Link entfernen', info: 'Den Link entfernen. Text oder Objekt bleibt.' },
      open: {
        info: `Deine Änderungen ${verbs.save} und dem Link folgen.`,
        // Names the action that following the link leads to, such as writing an email or calling.
        // Web pages use the fallback "Link öffnen".
        label: (kind) =>
          ownEntry({ slide: 'Gehe zur Folie', email: 'E-Mail schreiben', phone: 'Anrufen' }, kind) ?? 'Link öffnen',
      },
      chooseSlide: 'Wähle eine Folie in dieser Präsentation.',
      enterDisplay: 'Gib den Text ein, der gezeigt werden soll.',
      unavailable: 'Der Link konnte nicht geändert werden.',
    },
    layers: {
      title: 'Ebenen',
      kinds: {
        text: 'Text',
        table: 'Tabelle',
        image: 'Bild',
        video: 'Video',
        audio: 'Audio',
        'web-video': 'Webvideo',
        shape: 'Form',
        path: 'Pfad',
        icon: 'Symbol',
        line: 'Linie',
        chart: 'Diagramm',
        group: 'Gruppe',
        camera: 'Kamera',
        world: 'Welt',
        model: '3D-Modell',
        light: 'Licht',
        'shadow-catcher': 'Schattenfänger',
        floor: 'Boden',
      },
      stageLights: { key: 'Hauptlicht', top: 'Oberlicht' },
      camera: {
        title: 'Kamera',
        info: 'Die Kamera auswählen. Brennweite, Position und Bewegungsunschärfe stehen im Tab „Kamera“.',
      },
      visibility: {
        // Names what the click does, so a shown object gets "Ausblenden". Swapping the two would
        // describe the state and mislead the user.
        title: (shown) => (shown ? 'Ausblenden' : 'Einblenden'),
        // Includes the object's name, so that the same button on different rows can be told apart
        // when read aloud. German puts the verb after the name: "Logo ausblenden".
        label: (shown, name) => `${name} ${shown ? 'ausblenden' : 'einblenden'}`,
        info: 'Ein ausgeblendetes Objekt ist weder auf der Arbeitsfläche noch beim Präsentieren und Exportieren zu sehen.',
      },
      lock: {
        // A locked object offers to lift the protection, an unlocked one to add it, the same
        // action-first rule as for visibility.
        title: (locked) => (locked ? 'Schutz aufheben' : 'Schützen'),
        // The name changes place with the state: "Schutz von Logo aufheben" when locked, "Logo
        // schützen" when not. That is why whole phrases are chosen here and not just a verb.
        label: (locked, name) => (locked ? `Schutz von ${name} aufheben` : `${name} schützen`),
        info: 'Ein geschütztes Objekt kann nicht bewegt, bearbeitet oder gelöscht werden.',
        // While a theme is edited, a lock binds what lies further down, not the place where it is
        // set. On the master it holds for layouts and slides; any other scope gets the layout
        // wording, where it holds for slides.
        themeInfo: (scope) =>
          scope === 'master'
            ? 'Ein geschütztes Objekt kann auf Layouts und Folien nicht bewegt, bearbeitet oder gelöscht werden. Im Master geht das weiterhin.'
            : 'Ein geschütztes Objekt kann auf Folien nicht bewegt, bearbeitet oder gelöscht werden. Auf diesem Layout geht das weiterhin.',
      },
      group: {
        // A collapsed group offers "ausklappen", an open one "einklappen", since the label gives
        // the coming action.
        label: (collapsed, name) => `${name} ${collapsed ? 'ausklappen' : 'einklappen'}`,
        title: 'Gruppe',
        info: 'Die Gruppe aus- oder einklappen.',
      },
      children: {
        title: 'Untergeordnete Objekte',
        info: 'Die Objekte aus- oder einklappen, die sich mit diesem bewegen.',
      },
      // The layout and the master have their own phrases because the preposition differs. A slide
      // has no entry and uses the fallback.
      empty: (scope) =>
        ownEntry({ layout: 'Keine Objekte auf diesem Layout.', master: 'Keine Objekte im Master.' }, scope) ??
        'Keine Objekte auf dieser Folie.',
      master: 'Master',
      masterObject: {
        title: 'Objekt des Masters',
        // An object of the master can be locked or hidden from both places, but the way to edit it
        // differs: from a layout the user is sent to the master, while on a slide selecting it is
        // enough.
        info: (scope) =>
          scope === 'layout'
            ? 'Schütze es auf diesem Layout, blende es ein oder aus. Bearbeite es im Master.'
            : 'Schütze es auf dieser Folie, blende es ein oder aus. Wähle es aus, um es zu bearbeiten.',
        // States the place as well as the name, because hiding a master's object here applies to
        // this slide or layout. With a shown "Logo" on a layout it reads "Logo auf diesem Layout
        // ausblenden".
        label: (shown, name, scope) =>
          `${name} auf ${scope === 'layout' ? 'diesem Layout' : 'dieser Folie'} ${shown ? 'ausblenden' : 'einblenden'}`,
        // Follows the wording of the ordinary lock label, with the place added so that the
        // protection is not taken for the one set on the master.
        lockLabel: (locked, name, scope) => {
          // Any scope other than "layout" is worded as a slide, matching the visibility label
          // above.
          const place = scope === 'layout' ? 'auf diesem Layout' : 'auf dieser Folie';
          // The place stands before the verb in both forms: "Schutz von Logo auf dieser Folie
          // aufheben" and "Logo auf dieser Folie schützen".
          return locked ? `Schutz von ${name} ${place} aufheben` : `${name} ${place} schützen`;
        },
      },
      dock: {
        divider: { label: 'Höhe der Ebenen', info: 'Ziehen, um die Größe zu ändern.' },
        heading: {
          title: 'Ebenen',
          info: 'Ebenen ein- oder ausblenden.',
          rows: [inputRow(words.secondaryClickStart, 'Links neben das Informationsfenster bewegen')],
        },
        columnInfo: 'Die Objekte der aktuellen Folie, des Layouts oder Masters, auch ausgeblendete.',
        columnRows: [
          inputRow('Ziehen', 'Neu ordnen oder gruppieren'),
          inputRow(['Auf Namen doppelklicken', words.or, renameKey], 'Umbenennen'),
          commandRow('toggle-layers', 'Ein- oder ausblenden'),
          inputRow(words.secondaryClickStart, 'Unter das Informationsfenster bewegen'),
        ],
      },
      paneDivider: {
        // Names the divider by the pane it resizes, so that several dividers on screen remain
        // distinct. A pane without an entry is labelled as the inspector's.
        label: (pane) =>
          ownEntry(
            { left: 'Breite der Seitenleiste', layers: 'Breite der Ebenen', media: 'Breite der Medien' },
            pane,
          ) ?? 'Breite des Informationsfensters',
        info: 'Ziehen, um die Größe zu ändern.',
      },
    },
    accessibility: {
      title: 'Barrierefreiheit',
      close: { label: 'Barrierefreiheit schließen', info: 'Zum Informationsfenster zurückkehren.' },
      empty: 'Keine Probleme gefunden.',
      layout: 'Layout',
      // The number is grouped the German way, unlike in the link editor's slideChoice, which
      // inserts it as it is.
      slide: (number) => `Folie ${groupedNumber(number)}`,
      reveal: 'Dieses Objekt auf seiner Folie auswählen.',
      // Both figures go in as given, so rounding and the decimal sign must be settled before the
      // call. Passing "3,2" and "4,5" gives "Kontrast 3,2:1, nötig 4,5:1".
      contrast: (ratio, needed) => `Kontrast ${ratio}:1, nötig ${needed}:1`,
      // The locale is fixed to German, so the percentage follows the language of this text and not
      // that of the presentation.
      enlarged: (percent) => `Mit ${percentText(percent, 'de')} seiner Pixel gezeigt`,
      description: {
        label: 'Alternativtext',
        placeholder: 'Beschreibe, was zu sehen ist',
        info: 'Screenreader lesen ihn vor.',
        chartInfo: 'Screenreader lesen ihn statt der Beschriftungen und Werte des Diagramms vor.',
      },
      decorative: { label: 'Als dekorativ markieren', info: 'Screenreader überspringen es.' },
      repair: {
        color: { label: 'Textfarbe', info: 'Dieses Problem verschwindet, sobald der Text genug Kontrast hat.' },
        stroke: { info: 'Dieses Problem verschwindet, sobald die Kontur genug Kontrast hat.' },
        opacity: {
          label: 'Deckkraft',
          ariaLabel: 'Deckkraft des Texts in %',
          info: 'Volle Deckkraft gibt den meisten Kontrast.',
        },
      },
      kinds: {
        'missing-alt': {
          label: 'Ohne Alternativtext',
          info: 'Bilder, Videos, Symbole, Diagramme und 3D-Modelle ohne Alternativtext.',
        },
        'low-text-contrast': { label: 'Schwer lesbar', info: 'Text mit zu wenig Kontrast.' },
        'image-enlarged': {
          label: 'Vergrößert',
          info: 'Bilder, die größer gezeigt werden, als ihre Auflösung erlaubt.',
        },
      },
    },
  };
};
