/** The sidebar with its slides, sections and outline, and the find bar. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { slideName, list, groupedNumber, counted } from './phrases.ts';

/**
 * Builds the French text for the sidebar and the find bar from `words`, which supplies the key
 * names for the shortcut rows. It has a function body, rather than returning the object directly,
 * so that two messages can share one local constant. Fixed strings and rows are made at the call;
 * the arrow functions assemble labels later from the state of a slide or a search.
 */
export const slideListText: Section<'slideList' | 'find'> = (words) => {
  // Menu path quoted in both hints about unrendered 3D objects, for a slide and for a section. It
  // has to match the wording of the menu itself, or the hints send the reader to a command that
  // cannot be found.
  const renderAll = 'Lecture › Effectuer tous les rendus';

  return {
    slideList: {
      slideName,
      skippedNumber: (number) => `(${number})`,
      // Lowercase and with its article, so that it fits inside a longer sentence, not at the start
      // of one.
      slideInSentence: (number) => `la diapositive ${number}`,
      // Identifies the slide by the quoted value passed in rather than by a number, and marks it
      // as not found. The article matches the entry above, so either can fill the same slot.
      missingInSentence: (slide) => `la diapositive "${slide}" (introuvable)`,
      lightTable: 'Mini panorama',
      slides: 'Diapositives',
      unavailable: 'Ne peut pas être affichée',
      outline: {
        label: 'Structure',
        slideInfo: 'Afficher cette diapositive.',
        edit: 'Modifier le texte',
        editInfo: 'Modifier le Markdown.',
        source: 'Markdown',
        sourceInfo: 'La diapositive se met à jour pendant la saisie.',
        sourceRows: [
          inputRow(words.keyCaps.tab, 'Augmenter le retrait dans une liste ou du code, ou saisir une tabulation'),
          inputRow(
            ['shift', words.keyCaps.tab],
            'Diminuer le retrait dans une liste ou du code, sortir un élément de premier niveau de sa liste ou retirer une tabulation',
          ),
          inputRow('F6', 'Aller au volet suivant'),
        ],
      },
      view: { label: 'Vue de la barre latérale', info: 'Ce qu’affiche la barre latérale.' },
      addSlide: { info: 'Ajouter une diapositive avec la disposition de votre choix.' },
      filmstrip: {
        label: 'Pellicule',
        info: 'Les diapositives s’affichent ici quand la barre latérale est masquée ou affiche Agent.',
        section: (number) => `Section ${number}`,
        sectionInfo: 'Sélectionner les diapositives de la section.',
      },
      section: {
        title: 'Section',
        // Names the action a click performs, not the present state: a collapsed section gets
        // "Développer", an open one "Réduire".
        disclosure: (collapsed, name) => `${collapsed ? 'Développer' : 'Réduire'} ${name}`,
        disclosureInfo: 'Développer ou réduire la section.',
        info: 'Sélectionner les diapositives de la section.',
        rows: [inputRow('Double-cliquer sur le nom', 'Renommer'), inputRow('Glisser', 'Déplacer la section')],
      },
      sectionName: { label: 'Nom de la section', info: 'Nommer la section.' },
      // Each optional part carries its own leading separator, so dropping one leaves no stray
      // comma. `filter(Boolean)` removes the parts that are `false` as well as an empty title.
      // With title "Bilan", no badges and selected media in use, the slide name is followed by " :
      // Bilan, utilise le fichier multimédia sélectionné". An unshowable slide loses its title,
      // since the notice takes that place. Callers may omit the last two flags, which then count
      // as false.
      thumbnail: (state, number, title, badges, usesSelectedMedia, unshowable = false, unrendered3d = false) =>
        [
          slideName(state, number),
          unshowable ? ', ne peut pas être affichée' : title && `\u00A0: ${title}`,
          badges.length > 0 && `, avec ${list(badges)}`,
          usesSelectedMedia && ', utilise le fichier multimédia sélectionné',
          unrendered3d && ', contient des objets 3D sans rendu',
        ]
          .filter(Boolean)
          .join(''),
      slide: {
        title: 'Diapositive',
        lightTableInfo: 'Cliquez pour sélectionner. Glissez pour déplacer.',
        lightTableRows: [inputRow(words.return, 'L’ouvrir')],
        info: 'Cliquez pour sélectionner. Glissez pour déplacer.',
        rows: [inputRow(words.return, 'Ajouter une diapositive après elle')],
      },
      hideSkipped: {
        label: 'Masquer les diapositives ignorées',
        info: 'N’afficher que les diapositives qui ne sont pas ignorées.',
      },
      thumbnailSize: { label: 'Taille des vignettes', info: 'Taille de chaque diapositive dans le mini panorama.' },
      unrendered3d: {
        info: `Le rendu des objets 3D de la diapositive n’est pas encore effectué. Choisissez «\u00A0${renderAll}\u00A0» pour l’effectuer maintenant.`,
        section: 'Certains objets 3D de cette section n’ont pas encore de rendu',
        sectionInfo: `Choisissez «\u00A0${renderAll}\u00A0» pour l’effectuer maintenant.`,
      },
      mediaInSection: {
        // Zero is singular in French, so 0 gives "0 diapositive utilise" and 2 gives "2
        // diapositives utilisent".
        label: (count) =>
          count < 2
            ? `${groupedNumber(count)} diapositive utilise le fichier multimédia sélectionné`
            : `${groupedNumber(count)} diapositives utilisent le fichier multimédia sélectionné`,
        info: 'Développez la section pour voir lesquelles.',
      },
      sectionMenu: {
        rename: 'Renommer la section',
        remove: 'Retirer la section',
        removeAll: 'Retirer toutes les sections',
        collapseAll: 'Tout réduire',
        expandAll: 'Tout développer',
        removeWithSlides: 'Retirer la section et les diapositives',
        moveUp: 'Monter la section',
        moveDown: 'Descendre la section',
      },
      slideMenu: { editLayout: 'Modifier la disposition' },
    },
    find: {
      title: 'Rechercher et remplacer',
      close: { label: 'Fermer la recherche', info: 'Fermer la recherche.' },
      mode: {
        label: 'Mode de recherche',
        info: 'Passer de la recherche au remplacement, et chercher des mots entiers ou respecter la casse.',
        find: 'Rechercher',
        replace: 'Rechercher et remplacer',
        wholeWords: 'Mots entiers',
        matchCase: 'Respecter la casse',
      },
      field: {
        label: 'Texte à rechercher',
        placeholder: 'Rechercher',
        info: 'Rechercher dans le texte propre à chaque diapositive et dans ses notes de l’intervenant.',
      },
      previous: { info: 'Aller au résultat précédent.' },
      next: { info: 'Aller au résultat suivant.' },
      replaceWith: {
        label: 'Remplacer par',
        info: 'Le nouveau texte prend la mise en forme du premier caractère du résultat.',
      },
      replaceAll: { label: 'Tout remplacer', info: 'Remplacer tous les résultats déverrouillés.' },
      replaceAndFind: { label: 'Remplacer et rechercher', info: 'Remplacer ce résultat, puis aller au suivant.' },
      replace: { label: 'Remplacer', info: 'Remplacer ce résultat.' },
      // `replaced` and `skipped` are separate tallies: locked results that were left alone are not
      // part of the first number.
      replaced: (replaced, skipped) => {
        const done = `${counted(replaced, 'résultat remplacé', 'résultats remplacés')}`;
        // The locked part appears only when something was skipped. With 3 replaced and 0 skipped
        // the text ends after the first count; with 1 skipped, a comma and the singular "résultat
        // verrouillé laissé de côté" follow.
        return skipped > 0
          ? `${done}, ${counted(skipped, 'résultat verrouillé laissé de côté', 'résultats verrouillés laissés de côté')}`
          : done;
      },
      // The current result comes first and the total second, so 2 and 7 read "2 sur 7".
      position: (number, count) => `${number} sur ${count}`,
      matches: (count) => counted(count, 'résultat', 'résultats'),
      replaceFailed: 'Impossible de remplacer le texte',
      // Any reason other than 'locked' reads as "masqué", so a new reason would need its own
      // branch here.
      location: (reason) => `Ce résultat est dans un objet ${reason === 'locked' ? 'verrouillé' : 'masqué'}.`,
    },
  };
};
