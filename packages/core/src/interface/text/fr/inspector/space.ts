/** The inspector for 3D: places in space, lights, constraints and the scene.
 *
 * In space Y is measured from the slide’s bottom edge, and a positive turn about Z is counterclockwise. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { groupedNumber } from '../phrases.ts';

/**
 * Builds the French wording for the 3D controls anew on each call, formatting the 1000-pixel
 * distance through groupedNumber as it does so. The X, Y and Z entries each carry alternative
 * explanations, since a parent can change the direction an axis moves in and a mixed selection may
 * have several. The "baseOnly" messages, and "atStep" for the environment, quote the button
 * «Terminer l’animation», so renaming it means editing them all. In the aim axis choices, the keys
 * use a plain hyphen, as in '-x', while the displayed text uses a true minus sign; only the latter
 * may be restyled.
 */
export const inspectorSpaceText: Section<
  'space' | 'light' | 'constraints' | 'aim' | 'position' | 'scene',
  InterfaceText['inspector']
> = () => ({
  space: {
    x: {
      label: 'X',
      info: 'Distance depuis le bord gauche de la diapositive.',
      parentedInfo: 'X déplace l’objet dans une direction qui tourne avec le parent ou le nœud parent.',
      freedInfo: 'X déplace l’objet dans une direction fixée par un parent.',
      mixedInfo:
        'X peut déplacer chaque objet dans une direction différente. Sous un parent, cette direction tourne avec le parent ou le nœud parent.',
    },
    y: {
      label: 'Y',
      info: 'Distance depuis le bord inférieur de la diapositive.',
      parentedInfo: 'Y déplace l’objet dans une direction qui tourne avec le parent ou le nœud parent.',
      freedInfo: 'Y déplace l’objet dans une direction fixée par un parent.',
      mixedInfo:
        'Y peut déplacer chaque objet dans une direction différente. Sous un parent, cette direction tourne avec le parent ou le nœud parent.',
    },
    z: {
      label: 'Z',
      info: 'Distance depuis la diapositive. Une valeur positive va vers vous.',
      parentedInfo: 'Z déplace l’objet dans une direction qui tourne avec le parent ou le nœud parent.',
      freedInfo: 'Z déplace l’objet dans une direction fixée par un parent.',
      mixedInfo:
        'Z peut déplacer chaque objet dans une direction différente. Sous un parent, cette direction tourne avec le parent ou le nœud parent.',
    },
    position: 'Position',
    width: { label: 'Largeur', info: 'Largeur du récepteur d’ombres.' },
    height: { label: 'Hauteur', info: 'Hauteur du récepteur d’ombres. À plat, sa hauteur s’étend vers vous.' },
    orientation: {
      label: 'Orientation',
      info: 'Direction du récepteur d’ombres avant sa rotation.',
      y: 'Y',
      z: 'Z',
      rows: [inputRow('Y', 'À plat, tourné vers le haut'), inputRow('Z', 'Debout comme un mur face à vous')],
    },
    rotation: 'Rotation',
    xRotation: { info: 'Tourner autour de l’axe horizontal. Une valeur positive rapproche le haut.' },
    zRotation: {
      label: 'Rotation Z',
      info: 'Tourner dans le plan de la diapositive. Une valeur positive tourne dans le sens antihoraire.',
    },
    scale: 'Échelle',
    scaleAxis: {
      x: { label: 'X', info: 'Étirer ou comprimer le modèle en largeur. Une valeur négative l’inverse en miroir.' },
      y: { label: 'Y', info: 'Étirer ou comprimer le modèle en hauteur. Une valeur négative l’inverse en miroir.' },
      z: { label: 'Z', info: 'Étirer ou comprimer le modèle en profondeur. Une valeur négative l’inverse en miroir.' },
    },
    relations: 'Relations',
    parent: {
      label: 'Parent',
      info: 'Modèle ou lumière que l’objet suit. Avec «\u00A0Aucun\u00A0», il se déplace seul.',
      none: 'Aucun',
    },
    parentNode: {
      label: 'Nœud parent',
      info: 'Nœud que l’objet suit. Avec «\u00A0Modèle entier\u00A0», il suit le modèle dans son ensemble.',
      wholeModel: 'Modèle entier',
    },
    squashAndStretch: {
      label: 'Écrasement et étirement',
      mode: {
        label: 'Mode',
        info: 'Quand le modèle conserve son volume en changeant d’échelle.',
        rows: [
          inputRow('Strict', 'Conserve toujours le volume'),
          inputRow('Uniforme', 'Conserve le volume si le modèle change d’échelle uniformément'),
          inputRow('Un seul axe', 'Conserve le volume si seul l’axe libre change d’échelle'),
        ],
      },
      volume: { label: 'Volume', info: 'Volume à conserver. À 1, c’est le volume du modèle à sa propre échelle.' },
      strength: {
        label: 'Force',
        info: 'Force avec laquelle le modèle conserve son volume. À 0, la contrainte n’a aucun effet.',
      },
      remove: {
        label: 'Retirer «\u00A0Écrasement et étirement\u00A0»',
        info: 'Retirer cette contrainte et ses images clés.',
      },
      strict: 'Strict',
      uniform: 'Uniforme',
      singleAxis: 'Un seul axe',
      baseOnly: 'Cliquez sur «\u00A0Terminer l’animation\u00A0», puis changez le mode, l’axe libre et le volume.',
    },
    freeAxis: {
      label: 'Axe libre',
      info: 'Axe dont vous changez l’échelle. Les deux autres s’étirent ou se compriment pour conserver le volume.',
    },
    castShadow: {
      label: 'Projeter une ombre',
      info: 'Projeter des ombres sur les sols, les récepteurs d’ombres et les modèles.',
    },
    shadowColor: { label: 'Couleur de l’ombre', info: 'Couleur des ombres reçues.' },
    reflection: {
      label: 'Reflet',
      info: 'Force avec laquelle le sol reflète les objets 3D placés au-dessus. À 0\u00A0%, il ne reflète rien.',
    },
    roughness: { label: 'Rugosité', info: 'Flou du reflet.' },
    reach: {
      label: 'Portée',
      info: 'Hauteur jusqu’à laquelle les objets 3D apparaissent dans le reflet. Plus une partie est haute, plus son reflet est pâle.',
    },
    catcher: {
      title: 'Récepteur d’ombres',
      info: 'Un plan qui ne montre que les ombres qui y tombent. Il cache les objets 3D placés derrière lui.',
    },
    floor: {
      title: 'Sol',
      info: 'Un plan horizontal sans fin qui ne montre que les ombres et les reflets. Il cache les objets 3D placés dessous.',
    },
    camera: {
      z: { label: 'Z', info: 'Distance depuis la diapositive. Plus elle est grande, plus les objets 3D sont petits.' },
    },
    target: {
      title: 'Point d’intérêt',
      x: { label: 'X', info: 'Endroit, dans la largeur de la diapositive, que regarde la caméra.' },
      y: { label: 'Y', info: 'Endroit, dans la hauteur de la diapositive, que regarde la caméra.' },
      z: {
        label: 'Z',
        info: 'Distance, devant la diapositive, du point que regarde la caméra. Une valeur négative est derrière.',
      },
      add: {
        label: 'Ajouter un point d’intérêt',
        info: 'Garder la caméra orientée vers un point pendant ses déplacements.',
      },
      remove: {
        label: 'Retirer le point d’intérêt',
        info: 'Retirer le point d’intérêt et ses images clés. La caméra reprend sa propre rotation.',
      },
      baseOnly: 'Cliquez sur «\u00A0Terminer l’animation\u00A0», puis ajoutez ou retirez le point d’intérêt.',
    },
  },
  light: {
    type: {
      label: 'Type',
      info: 'Façon dont la lumière éclaire.',
      rows: [
        inputRow('Ponctuelle', 'Éclaire dans toutes les directions'),
        inputRow('Directionnelle', 'Éclaire toute la scène depuis une direction'),
        inputRow('Spot', 'Éclaire en cône'),
        inputRow('Surfacique', 'Éclaire depuis une forme plate'),
      ],
      baseOnly: 'Cliquez sur «\u00A0Terminer l’animation\u00A0», puis changez le type.',
    },
    types: { point: 'Ponctuelle', directional: 'Directionnelle', spot: 'Spot', area: 'Surfacique' },
    color: { label: 'Couleur', info: 'Couleur de la lumière.' },
    intensity: {
      label: 'Intensité',
      info: 'Quantité de lumière émise, en watts.',
      directionalInfo: 'Luminosité de la lumière à toute distance.',
    },
    lightRadius: {
      label: 'Rayon de la lumière',
      info: 'Taille de la lumière. Une lumière plus grande projette des ombres plus douces.',
    },
    lightAngle: {
      label: 'Angle de la lumière',
      info: 'Taille de la lumière. Une lumière plus grande projette des ombres plus douces.',
    },
    coneAngle: { label: 'Angle du cône', info: 'Largeur du cône du spot.' },
    falloffAngle: { label: 'Angle d’atténuation', info: 'Largeur du fondu à l’intérieur du bord du cône.' },
    shape: { label: 'Forme', info: 'Forme de la lumière.', rectangle: 'Rectangle', disc: 'Disque' },
    sizeX: {
      label: 'Taille X',
      info: 'Largeur de la lumière. Une lumière plus grande projette des ombres plus douces.',
    },
    sizeY: { label: 'Taille Y', info: 'Hauteur de la lumière.' },
    target: {
      x: 'Endroit, dans la largeur de la diapositive, que vise la lumière.',
      y: 'Endroit, dans la hauteur de la diapositive, que vise la lumière.',
      z: 'Distance, devant la diapositive, du point que vise la lumière. Une valeur négative est derrière.',
    },
    addTarget: 'Garder la lumière orientée vers un point pendant ses déplacements.',
    removeTarget: 'Retirer le point d’intérêt et ses images clés. La lumière reprend sa propre rotation.',
  },
  constraints: {
    title: 'Contraintes',
    add: {
      label: 'Ajouter une contrainte',
      info: 'Ajouter une contrainte qui tourne le modèle vers une cible ou conserve son volume quand il change d’échelle.',
    },
    baseOnly: 'Cliquez sur «\u00A0Terminer l’animation\u00A0», puis ajoutez ou retirez des contraintes.',
  },
  aim: {
    title: 'Visée',
    remove: { label: 'Retirer «\u00A0Visée\u00A0»', info: 'Retirer cette contrainte et ses images clés.' },
    node: {
      label: 'Nœud',
      info: 'Nœud qui se tourne vers la cible. Avec «\u00A0Modèle entier\u00A0», tout le modèle se tourne.',
      wholeModel: 'Modèle entier',
    },
    target: {
      label: 'Cible',
      info: 'Caméra, modèle ou lumière à viser.',
      missingReason: 'La cible n’est pas sur cette diapositive. Choisissez une autre cible.',
    },
    targetNode: {
      label: 'Nœud cible',
      info: 'Nœud de la cible à viser. Avec «\u00A0Modèle entier\u00A0», la cible est visée dans son ensemble.',
      wholeModel: 'Modèle entier',
    },
    axis: {
      label: 'Axe',
      info: 'Axe qui pointe vers la cible. Un modèle fait face le long de Z.',
      choices: { x: 'X', y: 'Y', z: 'Z', '-x': '−X', '-y': '−Y', '-z': '−Z' },
    },
    strength: {
      label: 'Force',
      info: 'Degré auquel le nœud ou le modèle se tourne vers la cible. À 0, la contrainte n’a aucun effet.',
    },
    baseOnly: 'Cliquez sur «\u00A0Terminer l’animation\u00A0», puis changez le nœud, la cible, le nœud cible et l’axe.',
  },
  position: {
    title: 'Position',
    add: {
      info: 'Ajouter une contrainte qui déplace la caméra avec un modèle ou une lumière.',
      noTarget: 'Ajoutez d’abord un modèle ou une lumière à la diapositive.',
    },
    undoName: 'Contrainte de position',
    remove: { label: 'Retirer «\u00A0Position\u00A0»', info: 'Retirer cette contrainte et ses images clés.' },
    target: {
      label: 'Cible',
      info: 'Modèle ou lumière que suit la caméra.',
      missingReason: 'La cible n’est pas sur cette diapositive. Choisissez une autre cible.',
    },
    targetNode: {
      label: 'Nœud cible',
      info: 'Nœud que suit la caméra. Avec «\u00A0Modèle entier\u00A0», elle suit le modèle dans son ensemble.',
      wholeModel: 'Modèle entier',
    },
    axes: { label: 'Axes', info: 'Axes sur lesquels la caméra suit la cible.' },
    offset: {
      label: 'Relatif à la cible',
      info: 'La caméra garde avec la cible l’écart réglé par rapport au centre de la diapositive. Sans cette option, elle se déplace jusqu’à la cible.',
    },
    strength: {
      label: 'Force',
      info: 'Force avec laquelle la caméra suit la cible. À 0, la contrainte n’a aucun effet.',
    },
    spring: {
      label: 'Ressort',
      info: 'Suivre les mouvements de la cible avec retard, puis se stabiliser. Dans un «\u00A0Défilement\u00A0» entre des diapositives dont les caméras suivent la même cible avec un ressort, les diapositives se déplacent avec la caméra.',
    },
    dampingRatio: {
      label: 'Amortissement',
      info: 'À 100\u00A0%, la caméra se stabilise sans osciller. Moins il y a d’amortissement, plus elle dépasse sa place.',
    },
    response: { label: 'Réponse', info: 'Plus le temps est court, plus le ressort réagit vite.' },
    baseOnly:
      'Cliquez sur «\u00A0Terminer l’animation\u00A0», puis changez la cible, le nœud cible, les axes, «\u00A0Relatif à la cible\u00A0» et le ressort.',
  },
  scene: {
    title: 'Scène 3D',
    row: {
      camera: 'Sélectionner la caméra. Sa focale, sa position et son flou de mouvement sont dans l’onglet Caméra.',
      light: 'Sélectionner la lumière. Sa couleur, son intensité et sa position sont dans l’onglet Lumière.',
    },
    addLight: {
      label: 'Ajouter une lumière',
      info: `Ajouter une lumière ponctuelle, directionnelle, spot ou surfacique. Elle éclaire le centre de la diapositive à ${groupedNumber(1000)} pixels de distance.`,
    },
    world: {
      title: 'Monde',
      environment: {
        label: 'Environnement',
        info: 'Ce qui éclaire la scène de tous côtés et apparaît dans les reflets. Avec «\u00A0Couleur\u00A0», une seule couleur éclaire la scène uniformément.',
        maps: {
          studio: 'Studio',
          'photo-studio': 'Studio photo',
          loft: 'Loft',
          sky: 'Ciel',
          sunset: 'Coucher de soleil',
        },
        atStep:
          'Cliquez sur «\u00A0Terminer l’animation\u00A0», puis changez l’environnement. Ici, vous pouvez passer à «\u00A0Couleur\u00A0» et revenir.',
      },
      intensity: {
        label: 'Intensité',
        info: 'Luminosité de la lumière tout autour de la scène. À 0, elle n’en ajoute aucune.',
      },
      color: { label: 'Couleur', info: 'Couleur de la lumière tout autour de la scène.' },
      rotation: {
        label: 'Rotation',
        info: 'Rotation de la lumière et des reflets de l’environnement autour de la scène.',
        colored:
          'Une couleur éclaire la scène uniformément de tous côtés. Choisissez un autre environnement pour tourner la lumière.',
      },
    },
  },
});
