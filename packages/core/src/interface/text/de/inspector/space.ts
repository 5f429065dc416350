/** The inspector for 3D: places in space, lights, constraints and the scene.
 *
 * In space Y is measured from the slide’s bottom edge, and a positive turn about Z is counterclockwise. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';

/**
 * Returns fixed German text for six sections typed against the inspector part of the interface
 * text. X, Y and Z each carry a plain explanation and variants for parented, freed and mixed
 * selections, because a parent turns the direction of movement. Many sentences quote another
 * label, such as „Ganzes Modell“, „Relativ zum Ziel“ or „Ohne“, so renaming a label means changing
 * its quotations too. Light types and volume modes appear both as help rows and as separate
 * choices, and both must agree. Axis choices pair hyphen keys such as '-x' with a typographic
 * minus, '−X', so the keys must stay unchanged.
 */
export const inspectorSpaceText: Section<
  'space' | 'light' | 'constraints' | 'aim' | 'position' | 'scene',
  InterfaceText['inspector']
> = () => ({
  space: {
    x: {
      label: 'X',
      info: 'Abstand vom linken Rand der Folie.',
      parentedInfo: 'X bewegt das Objekt in einer Richtung, die sich mit dem übergeordneten Objekt oder Knoten dreht.',
      freedInfo: 'X bewegt das Objekt in einer Richtung, die ein übergeordnetes Objekt vorgibt.',
      mixedInfo:
        'X kann jedes Objekt in eine andere Richtung bewegen. Unter einem übergeordneten Objekt dreht sich diese Richtung mit dem Objekt oder Knoten.',
    },
    y: {
      label: 'Y',
      info: 'Abstand vom unteren Rand der Folie.',
      parentedInfo: 'Y bewegt das Objekt in einer Richtung, die sich mit dem übergeordneten Objekt oder Knoten dreht.',
      freedInfo: 'Y bewegt das Objekt in einer Richtung, die ein übergeordnetes Objekt vorgibt.',
      mixedInfo:
        'Y kann jedes Objekt in eine andere Richtung bewegen. Unter einem übergeordneten Objekt dreht sich diese Richtung mit dem Objekt oder Knoten.',
    },
    z: {
      label: 'Z',
      info: 'Abstand von der Folie. Positive Werte liegen näher bei dir.',
      parentedInfo: 'Z bewegt das Objekt in einer Richtung, die sich mit dem übergeordneten Objekt oder Knoten dreht.',
      freedInfo: 'Z bewegt das Objekt in einer Richtung, die ein übergeordnetes Objekt vorgibt.',
      mixedInfo:
        'Z kann jedes Objekt in eine andere Richtung bewegen. Unter einem übergeordneten Objekt dreht sich diese Richtung mit dem Objekt oder Knoten.',
    },
    position: 'Position',
    width: { label: 'Breite', info: 'Breite des Schattenfängers.' },
    height: { label: 'Höhe', info: 'Höhe des Schattenfängers. Liegt er flach, verläuft seine Höhe zu dir hin.' },
    orientation: {
      label: 'Ausrichtung',
      info: 'Wohin der Schattenfänger zeigt, bevor er gedreht wird.',
      y: 'Y',
      z: 'Z',
      rows: [inputRow('Y', 'Liegt flach und zeigt nach oben'), inputRow('Z', 'Steht als Wand und zeigt zu dir')],
    },
    rotation: 'Drehung',
    xRotation: { info: 'Um die horizontale Achse drehen. Positive Werte drehen die Oberkante zu dir.' },
    zRotation: {
      label: 'Drehung Z',
      info: 'In der Ebene der Folie drehen. Positive Werte drehen gegen den Uhrzeigersinn.',
    },
    scale: 'Skalierung',
    scaleAxis: {
      x: { label: 'X', info: 'Das Modell in der Breite strecken oder stauchen. Negative Werte spiegeln es.' },
      y: { label: 'Y', info: 'Das Modell in der Höhe strecken oder stauchen. Negative Werte spiegeln es.' },
      z: { label: 'Z', info: 'Das Modell in der Tiefe strecken oder stauchen. Negative Werte spiegeln es.' },
    },
    relations: 'Beziehungen',
    parent: {
      label: 'Übergeordnet',
      info: 'Das Modell oder Licht, mit dem es sich bewegt. Bei „Ohne“ bewegt es sich für sich allein.',
      none: 'Ohne',
    },
    parentNode: {
      label: 'Knoten',
      info: 'Der Knoten, mit dem es sich bewegt. Bei „Ganzes Modell“ bewegt es sich mit dem Modell als Ganzem.',
      wholeModel: 'Ganzes Modell',
    },
    squashAndStretch: {
      label: 'Stauchen und strecken',
      mode: {
        label: 'Modus',
        info: 'Wann das Modell beim Skalieren sein Volumen behält.',
        rows: [
          inputRow('Streng', 'Behält das Volumen immer'),
          inputRow('Gleichmäßig', 'Behält das Volumen, solange das Modell gleichmäßig skaliert'),
          inputRow('Einzelne Achse', 'Behält das Volumen, solange nur die freie Achse skaliert'),
        ],
      },
      volume: {
        label: 'Volumen',
        info: 'Das Volumen, das erhalten bleibt. Bei 1 ist es das Volumen des Modells mit seiner eigenen Skalierung.',
      },
      strength: {
        label: 'Stärke',
        info: 'Wie stark das Modell sein Volumen behält. Bei 0 wirkt die Bindung nicht.',
      },
      remove: { label: '„Stauchen und strecken“ entfernen', info: 'Diese Bindung mit ihren Keyframes entfernen.' },
      strict: 'Streng',
      uniform: 'Gleichmäßig',
      singleAxis: 'Einzelne Achse',
      baseOnly: 'Klicke auf „Animieren beenden“ und ändere dann Modus, freie Achse und Volumen.',
    },
    freeAxis: {
      label: 'Freie Achse',
      info: 'Die Achse, die du skalierst. Die anderen beiden strecken oder stauchen sich, um das Volumen zu behalten.',
    },
    castShadow: { label: 'Schatten werfen', info: 'Schatten auf Böden, Schattenfänger und Modelle werfen.' },
    shadowColor: { label: 'Schattenfarbe', info: 'Farbe der Schatten, die er fängt.' },
    reflection: {
      label: 'Spiegelung',
      info: 'Wie stark der Boden die 3D-Objekte darüber spiegelt. Bei 0 % spiegelt er nichts.',
    },
    roughness: { label: 'Rauheit', info: 'Unschärfe der Spiegelung.' },
    reach: {
      label: 'Reichweite',
      info: 'Bis zu welcher Höhe über dem Boden sich 3D-Objekte noch spiegeln. Je höher ein Teil, desto schwächer seine Spiegelung.',
    },
    catcher: {
      title: 'Schattenfänger',
      info: 'Eine Fläche, die nur die Schatten zeigt, die auf sie fallen. Sie verdeckt die 3D-Objekte dahinter.',
    },
    floor: {
      title: 'Boden',
      info: 'Eine endlose, ebene Fläche, die nur Schatten und Spiegelungen zeigt. Sie verdeckt 3D-Objekte darunter.',
    },
    camera: { z: { label: 'Z', info: 'Abstand von der Folie. Weiter weg macht 3D-Objekte kleiner.' } },
    target: {
      title: 'Blickpunkt',
      x: { label: 'X', info: 'Wie weit rechts auf der Folie die Kamera hinschaut.' },
      y: { label: 'Y', info: 'Wie weit oben auf der Folie die Kamera hinschaut.' },
      z: { label: 'Z', info: 'Wie weit vor der Folie die Kamera hinschaut. Negative Werte liegen dahinter.' },
      add: {
        label: 'Blickpunkt hinzufügen',
        info: 'Die Kamera auf einen Punkt gerichtet halten, während sie sich bewegt.',
      },
      remove: {
        label: 'Blickpunkt entfernen',
        info: 'Den Blickpunkt mit seinen Keyframes entfernen. Die Kamera bekommt wieder ihre eigene Drehung.',
      },
      baseOnly: 'Klicke auf „Animieren beenden“ und füge dann den Blickpunkt hinzu oder entferne ihn.',
    },
  },
  light: {
    type: {
      label: 'Typ',
      info: 'Wie das Licht leuchtet.',
      rows: [
        inputRow('Punkt', 'Leuchtet in alle Richtungen'),
        inputRow('Gerichtet', 'Leuchtet aus einer Richtung über die ganze Szene'),
        inputRow('Spot', 'Leuchtet in einem Kegel'),
        inputRow('Fläche', 'Leuchtet von einer flachen Form aus'),
      ],
      baseOnly: 'Klicke auf „Animieren beenden“ und ändere dann den Typ.',
    },
    types: { point: 'Punkt', directional: 'Gerichtet', spot: 'Spot', area: 'Fläche' },
    color: { label: 'Farbe', info: 'Farbe des Lichts.' },
    intensity: {
      label: 'Intensität',
      info: 'Wie viel Licht es gibt, in Watt.',
      directionalInfo: 'Wie hell das Licht in jeder Entfernung ist.',
    },
    lightRadius: { label: 'Lichtradius', info: 'Größe des Lichts. Ein größeres Licht wirft weichere Schatten.' },
    lightAngle: { label: 'Lichtwinkel', info: 'Größe des Lichts. Ein größeres Licht wirft weichere Schatten.' },
    coneAngle: { label: 'Kegelwinkel', info: 'Breite des Lichtkegels.' },
    falloffAngle: { label: 'Abfallwinkel', info: 'Breite des weichen Rands im Kegel.' },
    shape: { label: 'Form', info: 'Form des Lichts.', rectangle: 'Rechteck', disc: 'Scheibe' },
    sizeX: { label: 'Größe X', info: 'Breite des Lichts. Ein größeres Licht wirft weichere Schatten.' },
    sizeY: { label: 'Größe Y', info: 'Höhe des Lichts.' },
    target: {
      x: 'Wie weit rechts auf der Folie das Licht hinzeigt.',
      y: 'Wie weit oben auf der Folie das Licht hinzeigt.',
      z: 'Wie weit vor der Folie das Licht hinzeigt. Negative Werte liegen dahinter.',
    },
    addTarget: 'Das Licht auf einen Punkt gerichtet halten, während es sich bewegt.',
    removeTarget: 'Den Blickpunkt mit seinen Keyframes entfernen. Das Licht bekommt wieder seine eigene Drehung.',
  },
  constraints: {
    title: 'Bindungen',
    add: {
      label: 'Bindung hinzufügen',
      info: 'Eine Bindung hinzufügen, die das Modell zu einem Ziel dreht oder beim Skalieren sein Volumen erhält.',
    },
    baseOnly: 'Klicke auf „Animieren beenden“ und füge dann Bindungen hinzu oder entferne sie.',
  },
  aim: {
    title: 'Zielen',
    remove: { label: '„Zielen“ entfernen', info: 'Diese Bindung mit ihren Keyframes entfernen.' },
    node: {
      label: 'Knoten',
      info: 'Der Knoten, der sich zum Ziel dreht. Bei „Ganzes Modell“ dreht sich das ganze Modell.',
      wholeModel: 'Ganzes Modell',
    },
    target: {
      label: 'Ziel',
      info: 'Die Kamera, das Modell oder das Licht, zu dem es sich dreht.',
      missingReason: 'Das Ziel ist nicht auf dieser Folie. Wähle ein anderes Ziel.',
    },
    targetNode: {
      label: 'Zielknoten',
      info: 'Der Knoten des Ziels, zu dem es sich dreht. Bei „Ganzes Modell“ dreht es sich zum Ziel als Ganzem.',
      wholeModel: 'Ganzes Modell',
    },
    axis: {
      label: 'Achse',
      info: 'Die Achse, die auf das Ziel zeigt. Ein Modell schaut entlang Z.',
      choices: { x: 'X', y: 'Y', z: 'Z', '-x': '−X', '-y': '−Y', '-z': '−Z' },
    },
    strength: {
      label: 'Stärke',
      info: 'Wie weit sich der Knoten oder das Modell zum Ziel dreht. Bei 0 wirkt die Bindung nicht.',
    },
    baseOnly: 'Klicke auf „Animieren beenden“ und ändere dann Knoten, Ziel, Zielknoten und Achse.',
  },
  position: {
    title: 'Position',
    add: {
      info: 'Eine Bindung hinzufügen, die die Kamera mit einem Modell oder Licht bewegt.',
      noTarget: 'Füge zuerst ein Modell oder Licht zur Folie hinzu.',
    },
    undoName: 'Positionsbindung',
    remove: { label: '„Position“ entfernen', info: 'Diese Bindung mit ihren Keyframes entfernen.' },
    target: {
      label: 'Ziel',
      info: 'Das Modell oder Licht, dem die Kamera folgt.',
      missingReason: 'Das Ziel ist nicht auf dieser Folie. Wähle ein anderes Ziel.',
    },
    targetNode: {
      label: 'Zielknoten',
      info: 'Der Knoten, dem die Kamera folgt. Bei „Ganzes Modell“ folgt sie dem Modell als Ganzem.',
      wholeModel: 'Ganzes Modell',
    },
    axes: { label: 'Achsen', info: 'Die Achsen, auf denen die Kamera dem Ziel folgt.' },
    offset: {
      label: 'Relativ zum Ziel',
      info: 'Die Kamera ist so weit vom Ziel entfernt, wie sie von der Mitte der Folie entfernt steht. Ausgeschaltet rückt die Kamera zum Ziel.',
    },
    strength: {
      label: 'Stärke',
      info: 'Wie stark die Kamera dem Ziel folgt. Bei 0 wirkt die Bindung nicht.',
    },
    spring: {
      label: 'Feder',
      info: 'Den Bewegungen des Ziels nachziehen und zur Ruhe kommen. Beim „Scrollen“ zwischen Folien, deren Kameras demselben Ziel mit einer Feder folgen, bewegen sich die Folien mit der Kamera.',
    },
    dampingRatio: {
      label: 'Dämpfung',
      info: 'Bei 100 % kommt die Kamera ohne Hin und Her zur Ruhe. Mit weniger Dämpfung schwingt sie weiter über.',
    },
    response: { label: 'Reaktion', info: 'Eine kürzere Zeit federt schneller.' },
    baseOnly: 'Klicke auf „Animieren beenden“ und ändere dann Ziel, Zielknoten, Achsen, „Relativ zum Ziel“ und Feder.',
  },
  scene: {
    title: '3D-Szene',
    row: {
      camera: 'Die Kamera auswählen. Brennweite, Position und Bewegungsunschärfe stehen im Tab „Kamera“.',
      light: 'Das Licht auswählen. Farbe, Intensität und Position stehen im Tab „Licht“.',
    },
    addLight: {
      label: 'Licht hinzufügen',
      info: 'Ein Punktlicht, ein gerichtetes Licht, einen Spot oder ein Flächenlicht hinzufügen. Es leuchtet aus 1.000 Pixeln Entfernung auf die Mitte der Folie.',
    },
    world: {
      title: 'Welt',
      environment: {
        label: 'Umgebung',
        info: 'Was die Szene rundum beleuchtet und sich in ihr spiegelt. Bei „Farbe“ beleuchtet eine Farbe die Szene gleichmäßig.',
        maps: {
          studio: 'Studio',
          'photo-studio': 'Fotostudio',
          loft: 'Loft',
          sky: 'Himmel',
          sunset: 'Sonnenuntergang',
        },
        atStep:
          'Klicke auf „Animieren beenden“ und ändere dann die Umgebung. Hier kannst du zu „Farbe“ und zurück wechseln.',
      },
      intensity: {
        label: 'Intensität',
        info: 'Wie hell das Licht rund um die Szene ist. Bei 0 gibt es keines.',
      },
      color: { label: 'Farbe', info: 'Farbe des Lichts rund um die Szene.' },
      rotation: {
        label: 'Drehung',
        info: 'Wie weit sich Licht und Spiegelungen der Umgebung um die Szene drehen.',
        colored:
          'Eine Farbe beleuchtet die Szene von allen Seiten gleich. Wähle eine andere Umgebung, um das Licht zu drehen.',
      },
    },
  },
});
