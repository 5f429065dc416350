/** The master of a theme: fonts, colors, text styles, grid and guides. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { quote } from './phrases.ts';

/**
 * Supplies the French wording for editing a theme's master: preview, motion, fonts, colors, text
 * styles, grid and guides. masterText takes the platform's words and returns one object whose
 * plain strings are ready to show and whose functions put a role, font or style name into a
 * sentence. FONT_ROLES turns a font role's key into its French name inside those sentences. The
 * same three names are written again under fonts.roles, so a change to one has to be made in both,
 * or a font's title will no longer agree with its label.
 */
const FONT_ROLES = { display: 'Titrage', body: 'Corps', mono: 'Mono' };

/**
 * Keys stay as they are, including quoted ones such as 'font-size', because code looks texts up by
 * them. Just the values are translated. Of the platform words, this section reads thisComputer and
 * secondaryClickStart. The latter opens a sentence in guides.locked, so it has to begin with a
 * capital.
 */
export const masterText: Section<'master'> = (words) => {
  // Serves both as the heading of the group of local fonts and inside the advice of missing, so
  // the advice names the group exactly as the user sees it.
  const computerFonts = `Sur ${words.thisComputer}`;
  // Shared by the unlock command and the hint in guides.locked, which tells the user to choose
  // that command by name.
  const unlockGuide = 'Déverrouiller le guide';

  return {
    master: {
      title: 'Maître',
      previewScheme: {
        label: 'Aperçu',
        title: 'Jeu de couleurs de l’aperçu',
        info: 'Jeu de couleurs que montre le canevas et que modifie «\u00A0Couleurs\u00A0».',
      },
      motion: {
        title: 'Mouvement',
        stepDuration: {
          label: 'Durée d’animation par défaut',
          ariaLabel: 'Durée d’animation par défaut (s)',
          info: 'Durée d’une nouvelle animation. «\u00A0Dessin\u00A0» et quelques autres durent plus longtemps.',
        },
      },
      fonts: {
        title: 'Polices',
        roles: { display: 'Titrage', body: 'Corps', mono: 'Mono' },
        infoTitle: (role) => `Police «\u00A0${FONT_ROLES[role]}\u00A0»`,
        info: (role) =>
          `Police de tout le texte «\u00A0${FONT_ROLES[role]}\u00A0». Choisir une police de ${words.thisComputer} la copie dans le thème.`,
        included: 'Incluses dans VelMora',
        computer: computerFonts,
        missingTitle: 'Police manquante',
        // The first sentence is the same in both cases; available decides just the advice that
        // follows it. When true, the advice names the font and the group to pick it from. When
        // false, the font can't be copied from there, so the advice is to choose another.
        missing: (font, available) => {
          const advice = available
            ? `Choisissez ${quote(font)} sous «\u00A0${computerFonts}\u00A0» pour la copier dans le thème, ou choisissez une autre police.`
            : 'Choisissez une autre police.';
          // The advice is appended after a full stop and a space, so each variant has to be a
          // complete sentence with its own full stop.
          return `Les diapositives utilisent une police de remplacement, car ${quote(font)} ou certaines de ses graisses et de ses italiques manquent dans le thème. ${advice}`;
        },
      },
      colors: {
        title: 'Couleurs',
        scheme: 'Jeu de couleurs',
        roles: {
          background: 'Arrière-plan',
          text: 'Texte',
          muted: 'Atténué',
          accent: 'Accent',
          separator: 'Filet',
          link: 'Lien',
        },
        schemes: { light: 'Clair', dark: 'Sombre' },
        // Unlike the font functions, this has no table to look the name up in. It prints what it
        // gets, so the caller passes the French label: 'Accent' gives «Couleur « Accent »».
        role: (name) => `Couleur «\u00A0${name}\u00A0»`,
        info: (role) => `Couleur «\u00A0${role}\u00A0» de toutes les diapositives qui utilisent ce jeu de couleurs.`,
        backgroundInfo:
          'Couleur de toutes les diapositives qui utilisent ce jeu de couleurs et n’ont ni remplissage ni image d’arrière-plan.',
        custom: 'Personnalisée',
        brandColors: {
          label: 'Couleurs de marque',
          info: 'Cette couleur suit la couleur de marque choisie. «\u00A0Personnalisée\u00A0» lui donne sa propre valeur.',
        },
      },
      textStyles: {
        title: 'Styles de texte',
        empty: 'Ce maître n’a pas de styles de texte.',
        notSet: 'Non défini',
        // Joins two labels that are already translated, as in «Corps – Interligne».
        ofStyle: (style, property) => `${style} – ${property}`,
        properties: {
          'font-size': 'Taille de police',
          'line-height': 'Interligne',
          tracking: 'Interlettrage',
          'paragraph-spacing': 'Espace entre paragraphes',
          'list-indent': 'Retrait de liste',
          'padding-top': 'Marge du haut',
          'padding-bottom': 'Marge du bas',
        },
        lineHeightInfo: 'Hauteur des lignes dans ce style, en multiple de la taille de police.',
        trackingInfo: 'Espacement des lettres en em.',
        lengthInfo: {
          'font-size': 'Taille de tout le texte dans ce style.',
          'list-indent': 'Retrait par niveau de liste dans ce style.',
          'paragraph-spacing': 'Espace entre les paragraphes dans ce style.',
          'padding-top': 'Espace supplémentaire au-dessus de la première ligne dans ce style.',
          'padding-bottom': 'Espace supplémentaire sous la dernière ligne dans ce style.',
        },
        font: { label: 'Famille de polices', info: 'Police du thème utilisée par le texte dans ce style.' },
        weight: { label: 'Graisse', info: 'Graisse de tout le texte dans ce style.' },
        case: {
          label: 'Casse',
          info: 'Casse de tout le texte dans ce style. «\u00A0Majuscules aux mots\u00A0» commence chaque mot par une majuscule.',
        },
        italic: { label: 'Italique', info: 'Mettre tout le texte de ce style en italique.' },
        align: {
          label: 'Alignement',
          info: 'Alignement de tout le texte dans ce style. «\u00A0Non défini\u00A0» aligne chaque ligne du côté où elle commence.',
          left: 'Gauche',
          center: 'Centre',
          right: 'Droite',
          justify: 'Justifier',
        },
        color: { label: 'Couleur', info: 'Couleur de tout le texte dans ce style.' },
        bullet: {
          label: 'Puce',
          subLabel: 'Sous-puce',
          info: 'Puce du premier niveau des listes dans ce style.',
          subInfo: 'Puce du deuxième niveau des listes dans ce style.',
          default: 'Par défaut',
        },
      },
      grid: {
        title: 'Grille',
        columns: 'Colonnes',
        none: 'Aucune',
        gutter: 'Gouttière',
        margin: 'Marge',
        baseline: 'Ligne de base',
        start: 'Début',
        info: {
          columns: 'Nombre de colonnes de la grille. Effacez-le pour n’avoir aucune colonne.',
          gutter: 'Espace entre les colonnes de la grille.',
          margin: 'Espace entre la grille et les bords gauche et droit de la diapositive.',
          baseline: 'Espace entre les lignes de base de la grille. Effacez-le pour n’en avoir aucune.',
          start: 'Distance entre le bord supérieur de la diapositive et la première ligne de base.',
        },
      },
      guides: {
        title: 'Guide',
        info: 'Glissez pour déplacer.',
        rows: [
          inputRow('Glisser hors du maître', 'Supprimer'),
          inputRow(words.secondaryClickStart, 'Verrouiller ou supprimer'),
        ],
        locked: `Ce guide est verrouillé. ${words.secondaryClickStart} dessus, puis choisissez «\u00A0${unlockGuide}\u00A0».`,
        addVertical: 'Ajouter un guide vertical',
        addHorizontal: 'Ajouter un guide horizontal',
        lock: 'Verrouiller le guide',
        unlock: unlockGuide,
        delete: 'Supprimer le guide',
      },
    },
  };
};
