/** The link editor, the Layers pane and the accessibility check. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';

/**
 * Builds the French text of three interface sections from the platform's words. Most entries are
 * fixed strings; an entry is a function where the sentence depends on something known only when it
 * is shown, such as a scope, a name or a state. From `words` it takes the key names, the word for
 * "or" and the name of the secondary click, so the hints about renaming and moving the pane differ
 * between a Mac and other systems.
 */
export const panelsText: Section<'link' | 'layers' | 'accessibility'> = (words) => {
  // The shortcut for renaming: the Return key on a Mac, F2 elsewhere. The row in `columnRows`
  // below joins it to the double-click with `words.or`, so it has to be a bare key name without an
  // article.
  const renameKey = words.mac ? words.return : 'F2';

  return {
    link: {
      title: 'Lien',
      kind: {
        label: 'Lien vers',
        accessibleName: 'Type de lien',
        info: 'Lien vers une page web, une adresse e-mail, un numéro de téléphone ou une diapositive.',
        webpage: 'Page web',
        email: 'E-mail',
        phone: 'Numéro de téléphone',
        slide: 'Diapositive',
      },
      destination: {
        // A web page has no entry of its own here. It falls through to "Lien", as does any kind
        // that the record doesn't list.
        label: (kind) => ownEntry({ slide: 'Diapositive', email: 'À', phone: 'Numéro' }, kind) ?? 'Lien',
        accessibleName: 'Destination du lien',
        webpagePlaceholder: 'https://example.com',
        slideInfo: 'Diapositive de destination.',
        slideRows: [inputRow('Saisir son numéro', 'Choisir cette diapositive')],
        slidePlaceholder: 'Choisir une diapositive',
        // Slide 3 titled "Budget" reads "3. Budget". An empty title is falsy, so an untitled slide
        // reads "3", without a trailing full stop and space.
        slideChoice: (number, title) => (title ? `${number}. ${title}` : `${number}`),
        info: 'Adresse ou numéro auquel mène le lien.',
      },
      display: { label: 'Affichage', accessibleName: 'Texte affiché du lien', info: 'Texte du lien.' },
      remove: { label: 'Retirer', title: 'Retirer le lien', info: 'Retirer le lien. Le texte ou l’objet reste.' },
      open: {
        info: 'Enregistrer vos modifications, puis suivre le lien.',
        // The button says what following the link will do. A web page again takes the fallback,
        // "Ouvrir le lien", so a new kind shows that wording until it gets an entry here.
        label: (kind) =>
          ownEntry({ slide: 'Aller à la diapositive', email: 'Écrire un e-mail', phone: 'Appeler' }, kind) ??
          'Ouvrir le lien',
      },
      chooseSlide: 'Choisissez une diapositive de cette présentation.',
      enterDisplay: 'Saisissez le texte à afficher.',
      unavailable: 'Impossible de modifier le lien.',
    },
    layers: {
      title: 'Calques',
      kinds: {
        text: 'Texte',
        table: 'Tableau',
        image: 'Image',
        video: 'Vidéo',
        audio: 'Audio',
        'web-video': 'Vidéo web',
        shape: 'Figure',
        path: 'Tracé',
        icon: 'Icône',
        line: 'Ligne',
        chart: 'Graphique',
        group: 'Groupe',
        camera: 'Caméra',
        world: 'Monde',
        model: 'Modèle 3D',
        light: 'Lumière',
        'shadow-catcher': 'Récepteur d’ombres',
        floor: 'Sol',
      },
      stageLights: { key: 'Lumière principale', top: 'Lumière du dessus' },
      camera: {
        title: 'Caméra',
        info: 'Sélectionner la caméra. Sa focale, sa position et son flou de mouvement sont dans l’onglet Caméra.',
      },
      visibility: {
        // Names the action, not the state: an object that is shown gets "Masquer".
        title: (shown) => (shown ? 'Masquer' : 'Afficher'),
        // The same verb with the object's name after it, so the buttons of different rows can be
        // told apart: a visible "Logo" gives "Masquer Logo".
        label: (shown, name) => `${shown ? 'Masquer' : 'Afficher'} ${name}`,
        info: 'Un objet masqué n’apparaît ni sur le canevas, ni à la lecture, ni à l’exportation.',
      },
      lock: {
        // As with visibility, the word is what a click will do, so a locked object gets
        // "Déverrouiller".
        title: (locked) => (locked ? 'Déverrouiller' : 'Verrouiller'),
        label: (locked, name) => `${locked ? 'Déverrouiller' : 'Verrouiller'} ${name}`,
        info: 'Un objet verrouillé ne peut être ni déplacé, ni modifié, ni supprimé.',
        // Any scope but "master" gets the layout sentence. The master sentence names layouts as
        // well as slides, because a lock set on the master holds on both.
        themeInfo: (scope) =>
          scope === 'master'
            ? 'Un objet verrouillé ne peut être ni déplacé, ni modifié, ni supprimé sur les dispositions ou les diapositives. Vous pouvez toujours le faire sur le maître.'
            : 'Un objet verrouillé ne peut être ni déplacé, ni modifié, ni supprimé sur les diapositives. Vous pouvez toujours le faire sur cette disposition.',
      },
      group: {
        // A collapsed group offers "Développer", an expanded one "Réduire".
        label: (collapsed, name) => `${collapsed ? 'Développer' : 'Réduire'} ${name}`,
        title: 'Groupe',
        info: 'Développer ou réduire le groupe.',
      },
      children: { title: 'Enfants', info: 'Développer ou réduire les objets qui suivent celui-ci.' },
      // The slide sentence is the fallback, so only the two theme scopes need entries.
      empty: (scope) =>
        ownEntry({ layout: 'Aucun objet sur cette disposition.', master: 'Aucun objet sur le maître.' }, scope) ??
        'Aucun objet sur cette diapositive.',
      master: 'Maître',
      masterObject: {
        title: 'Objet du maître',
        // Only "layout" is tested; everything else reads as a slide. The sentences differ in more
        // than the noun: a layout sends the reader to the master for edits, while a slide tells
        // them to select the object.
        info: (scope) =>
          scope === 'layout'
            ? 'Le verrouiller, le déverrouiller, l’afficher ou le masquer sur cette disposition. Modifiez-le sur le maître.'
            : 'Le verrouiller, le déverrouiller, l’afficher ou le masquer sur cette diapositive. Sélectionnez-le pour le modifier.',
        // "Disposition" and "diapositive" are both feminine, so "cette" can stand outside the
        // choice. A visible "Logo" on a layout gives "Masquer Logo sur cette disposition". A scope
        // with a masculine noun would need its own sentence.
        label: (shown, name, scope) =>
          `${shown ? 'Masquer' : 'Afficher'} ${name} sur cette ${scope === 'layout' ? 'disposition' : 'diapositive'}`,
        // Built like the label above and bound to the same agreement: the noun after "cette" has
        // to be feminine.
        lockLabel: (locked, name, scope) =>
          `${locked ? 'Déverrouiller' : 'Verrouiller'} ${name} sur cette ${scope === 'layout' ? 'disposition' : 'diapositive'}`,
      },
      dock: {
        divider: { label: 'Hauteur des calques', info: 'Glissez pour redimensionner.' },
        heading: {
          title: 'Calques',
          info: 'Afficher ou masquer les calques.',
          rows: [inputRow(words.secondaryClickStart, 'Déplacer à gauche de l’inspecteur')],
        },
        columnInfo:
          'Les objets de la diapositive, de la disposition ou du maître en cours, y compris les objets masqués.',
        columnRows: [
          inputRow('Glisser', 'Réordonner ou grouper'),
          inputRow(['Double-cliquer sur le nom', words.or, renameKey], 'Renommer'),
          commandRow('toggle-layers', 'Afficher ou masquer'),
          inputRow(words.secondaryClickStart, 'Déplacer sous l’inspecteur'),
        ],
      },
      paneDivider: {
        // Three panes are named and the inspector is the fallback, so a pane added without an
        // entry would be announced as the inspector's width.
        label: (pane) =>
          ownEntry(
            {
              left: 'Largeur de la barre latérale',
              layers: 'Largeur des calques',
              media: 'Largeur de la liste Multimédia',
            },
            pane,
          ) ?? 'Largeur de l’inspecteur',
        info: 'Glissez pour redimensionner.',
      },
    },
    accessibility: {
      title: 'Accessibilité',
      close: { label: 'Fermer l’accessibilité', info: 'Revenir à l’inspecteur.' },
      empty: 'Aucun problème trouvé.',
      layout: 'Disposition',
      slide: (number) => `Diapositive ${number}`,
      reveal: 'Sélectionner cet objet sur sa diapositive.',
      // Both values go in as they come, with no French number formatting here. "3,2" and "4,5"
      // give "Contraste de 3,2:1, il faut 4,5:1".
      contrast: (ratio, needed) => `Contraste de ${ratio}:1, il faut ${needed}:1`,
      // The feminine "Affichée" agrees with "image", the only kind of object this problem is
      // about. The percentage goes through `percentText` because French has its own way of writing
      // it.
      enlarged: (percent) => `Affichée à ${percentText(percent, 'fr')} de ses pixels`,
      description: {
        label: 'Texte alternatif',
        placeholder: 'Décrivez ce qu’on y voit',
        info: 'Les lecteurs d’écran le lisent à voix haute.',
        chartInfo: 'Les lecteurs d’écran le lisent à la place des étiquettes et des valeurs du graphique.',
      },
      decorative: { label: 'Marquer comme décoratif', info: 'Les lecteurs d’écran l’ignorent.' },
      repair: {
        color: { label: 'Couleur du texte', info: 'Ce problème disparaît dès que le texte est assez contrasté.' },
        stroke: { info: 'Ce problème disparaît dès que le contour est assez contrasté.' },
        opacity: {
          label: 'Opacité',
          ariaLabel: 'Opacité du texte en %',
          info: 'L’opacité totale donne le plus de contraste.',
        },
      },
      kinds: {
        'missing-alt': {
          label: 'Sans texte alternatif',
          info: 'Images, vidéos, icônes, graphiques et modèles 3D sans texte alternatif.',
        },
        'low-text-contrast': { label: 'Peu lisibles', info: 'Textes trop peu contrastés.' },
        'image-enlarged': { label: 'Agrandies', info: 'Images affichées au-delà de leur résolution.' },
      },
    },
  };
};
