/** The inspector for 3D: places in space, lights, constraints and the scene.
 *
 * In space Y is measured from the slide’s bottom edge, and a positive turn about Z is counterclockwise. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';

export const inspectorSpaceText: Section<
  'space' | 'light' | 'constraints' | 'aim' | 'position' | 'scene',
  InterfaceText['inspector']
> = () => ({
  space: {
    x: {
      label: 'X',
      info: 'Distancia al borde izquierdo de la diapositiva.',
      parentedInfo: 'X mueve el objeto en una dirección que gira con el superior o el nodo superior.',
      freedInfo: 'X mueve el objeto en una dirección definida por un superior.',
      mixedInfo:
        'X puede mover cada objeto en una dirección distinta. Con un superior, esa dirección gira con el superior o el nodo superior.',
    },
    y: {
      label: 'Y',
      info: 'Distancia al borde inferior de la diapositiva.',
      parentedInfo: 'Y mueve el objeto en una dirección que gira con el superior o el nodo superior.',
      freedInfo: 'Y mueve el objeto en una dirección definida por un superior.',
      mixedInfo:
        'Y puede mover cada objeto en una dirección distinta. Con un superior, esa dirección gira con el superior o el nodo superior.',
    },
    z: {
      label: 'Z',
      info: 'Distancia a la diapositiva. Los valores positivos van hacia ti.',
      parentedInfo: 'Z mueve el objeto en una dirección que gira con el superior o el nodo superior.',
      freedInfo: 'Z mueve el objeto en una dirección definida por un superior.',
      mixedInfo:
        'Z puede mover cada objeto en una dirección distinta. Con un superior, esa dirección gira con el superior o el nodo superior.',
    },
    position: 'Posición',
    width: { label: 'Anchura', info: 'Anchura del receptor de sombras.' },
    height: { label: 'Altura', info: 'Altura del receptor de sombras. Cuando está tumbado, su altura va hacia ti.' },
    orientation: {
      label: 'Orientación',
      info: 'Hacia dónde mira el receptor de sombras antes de girarlo.',
      y: 'Y',
      z: 'Z',
      rows: [
        inputRow('Y', 'Está tumbado y mira hacia arriba'),
        inputRow('Z', 'Está de pie como una pared y mira hacia ti'),
      ],
    },
    rotation: 'Rotación',
    xRotation: { info: 'Girar sobre el eje horizontal. Los valores positivos acercan la parte superior.' },
    zRotation: {
      label: 'Rotación Z',
      info: 'Girar en el plano de la diapositiva. Los valores positivos giran en sentido antihorario.',
    },
    scale: 'Escala',
    scaleAxis: {
      x: { label: 'X', info: 'Estirar o encoger el modelo a lo ancho. Los valores negativos lo reflejan.' },
      y: { label: 'Y', info: 'Estirar o encoger el modelo a lo alto. Los valores negativos lo reflejan.' },
      z: { label: 'Z', info: 'Estirar o encoger el modelo en profundidad. Los valores negativos lo reflejan.' },
    },
    relations: 'Relaciones',
    parent: {
      label: 'Superior',
      info: 'El modelo o la luz con que se mueve. Con “Ninguno”, se mueve por su cuenta.',
      none: 'Ninguno',
    },
    parentNode: {
      label: 'Nodo superior',
      info: 'El nodo con que se mueve. Con “Modelo completo”, se mueve con el modelo en conjunto.',
      wholeModel: 'Modelo completo',
    },
    squashAndStretch: {
      label: 'Estirar y encoger',
      mode: {
        label: 'Modo',
        info: 'Cuándo conserva el modelo su volumen al escalarse.',
        rows: [
          inputRow('Estricto', 'Siempre conserva el volumen'),
          inputRow('Uniforme', 'Conserva el volumen mientras el modelo se escala por igual'),
          inputRow('Un solo eje', 'Conserva el volumen mientras solo se escala el eje libre'),
        ],
      },
      volume: {
        label: 'Volumen',
        info: 'El volumen que se conserva. Con 1, es el volumen del modelo a su propia escala.',
      },
      strength: {
        label: 'Fuerza',
        info: 'Con qué fuerza conserva el modelo su volumen. Con 0, la restricción no tiene efecto.',
      },
      remove: { label: 'Quitar “Estirar y encoger”', info: 'Quitar esta restricción y sus fotogramas clave.' },
      strict: 'Estricto',
      uniform: 'Uniforme',
      singleAxis: 'Un solo eje',
      baseOnly: 'Haz clic en “Terminar animación” y luego cambia el modo, el eje libre y el volumen.',
    },
    freeAxis: {
      label: 'Eje libre',
      info: 'El eje que escalas. Los otros dos se estiran o encogen para conservar el volumen.',
    },
    castShadow: { label: 'Proyectar sombra', info: 'Proyectar sombras en suelos, receptores de sombras y modelos.' },
    shadowColor: { label: 'Color de la sombra', info: 'Color de las sombras que recibe.' },
    reflection: {
      label: 'Reflejo',
      info: 'Con qué fuerza refleja el suelo los objetos 3D que tiene encima. Con un 0\u00A0%, no refleja nada.',
    },
    roughness: { label: 'Rugosidad', info: 'Desenfoque del reflejo.' },
    reach: {
      label: 'Alcance',
      info: 'Hasta qué altura sobre el suelo se ven los objetos 3D en el reflejo. Cuanto más alta está una parte, más tenue es su reflejo.',
    },
    catcher: {
      title: 'Receptor de sombras',
      info: 'Un plano que solo muestra las sombras que caen sobre él. Oculta los objetos 3D que tiene detrás.',
    },
    floor: {
      title: 'Suelo',
      info: 'Un plano horizontal infinito que solo muestra las sombras y los reflejos que hay en él. Oculta los objetos 3D que tiene debajo.',
    },
    camera: {
      z: { label: 'Z', info: 'Distancia a la diapositiva. Cuanto más lejos, más pequeños son los objetos 3D.' },
    },
    target: {
      title: 'Punto de interés',
      x: { label: 'X', info: 'A qué punto del ancho de la diapositiva mira la cámara.' },
      y: { label: 'Y', info: 'A qué altura de la diapositiva mira la cámara.' },
      z: {
        label: 'Z',
        info: 'A qué distancia delante de la diapositiva mira la cámara. Los valores negativos quedan detrás.',
      },
      add: { label: 'Añadir punto de interés', info: 'Mantener la cámara apuntando a un punto mientras se mueve.' },
      remove: {
        label: 'Quitar punto de interés',
        info: 'Quitar el punto de interés y sus fotogramas clave. La cámara vuelve a su propia rotación.',
      },
      baseOnly: 'Haz clic en “Terminar animación” y luego añade o quita el punto de interés.',
    },
  },
  light: {
    type: {
      label: 'Tipo',
      info: 'Cómo ilumina la luz.',
      rows: [
        inputRow('Puntual', 'Ilumina en todas las direcciones'),
        inputRow('Direccional', 'Ilumina toda la escena desde una dirección'),
        inputRow('Foco', 'Ilumina en forma de cono'),
        inputRow('Área', 'Ilumina desde una forma plana'),
      ],
      baseOnly: 'Haz clic en “Terminar animación” y luego cambia el tipo.',
    },
    types: { point: 'Puntual', directional: 'Direccional', spot: 'Foco', area: 'Área' },
    color: { label: 'Color', info: 'Color de la luz.' },
    intensity: {
      label: 'Intensidad',
      info: 'Cuánta luz da, en vatios.',
      directionalInfo: 'Cuánto brilla la luz a cualquier distancia.',
    },
    lightRadius: {
      label: 'Radio de la luz',
      info: 'Tamaño de la luz. Una luz más grande proyecta sombras más suaves.',
    },
    lightAngle: {
      label: 'Ángulo de la luz',
      info: 'Tamaño de la luz. Una luz más grande proyecta sombras más suaves.',
    },
    coneAngle: { label: 'Ángulo del cono', info: 'Anchura del cono del foco.' },
    falloffAngle: { label: 'Ángulo de atenuación', info: 'Anchura del difuminado dentro del borde del cono.' },
    shape: { label: 'Forma', info: 'Forma de la luz.', rectangle: 'Rectángulo', disc: 'Disco' },
    sizeX: { label: 'Tamaño X', info: 'Anchura de la luz. Una luz más grande proyecta sombras más suaves.' },
    sizeY: { label: 'Tamaño Y', info: 'Altura de la luz.' },
    target: {
      x: 'A qué punto del ancho de la diapositiva apunta la luz.',
      y: 'A qué altura de la diapositiva apunta la luz.',
      z: 'A qué distancia delante de la diapositiva apunta la luz. Los valores negativos quedan detrás.',
    },
    addTarget: 'Mantener la luz apuntando a un punto mientras se mueve.',
    removeTarget: 'Quitar el punto de interés y sus fotogramas clave. La luz vuelve a su propia rotación.',
  },
  constraints: {
    title: 'Restricciones',
    add: {
      label: 'Añadir restricción',
      info: 'Añadir una restricción que gira el modelo hacia un objetivo o conserva su volumen al escalarse.',
    },
    baseOnly: 'Haz clic en “Terminar animación” y luego añade o quita restricciones.',
  },
  aim: {
    title: 'Apuntar',
    remove: { label: 'Quitar “Apuntar”', info: 'Quitar esta restricción y sus fotogramas clave.' },
    node: {
      label: 'Nodo',
      info: 'El nodo que gira hacia el objetivo. Con “Modelo completo”, gira todo el modelo.',
      wholeModel: 'Modelo completo',
    },
    target: {
      label: 'Objetivo',
      info: 'La cámara, el modelo o la luz hacia donde girar.',
      missingReason: 'El objetivo no está en esta diapositiva. Elige otro.',
    },
    targetNode: {
      label: 'Nodo del objetivo',
      info: 'El nodo del objetivo hacia donde girar. Con “Modelo completo”, gira hacia el objetivo en conjunto.',
      wholeModel: 'Modelo completo',
    },
    axis: {
      label: 'Eje',
      info: 'El eje que apunta al objetivo. Un modelo mira a lo largo de Z.',
      choices: { x: 'X', y: 'Y', z: 'Z', '-x': '−X', '-y': '−Y', '-z': '−Z' },
    },
    strength: {
      label: 'Fuerza',
      info: 'Cuánto gira el nodo o el modelo hacia el objetivo. Con 0, la restricción no tiene efecto.',
    },
    baseOnly: 'Haz clic en “Terminar animación” y luego cambia el nodo, el objetivo, el nodo del objetivo y el eje.',
  },
  position: {
    title: 'Posición',
    add: {
      info: 'Añadir una restricción que mueve la cámara con un modelo o una luz.',
      noTarget: 'Añade primero un modelo o una luz a la diapositiva.',
    },
    undoName: 'Restricción de posición',
    remove: { label: 'Quitar “Posición”', info: 'Quitar esta restricción y sus fotogramas clave.' },
    target: {
      label: 'Objetivo',
      info: 'El modelo o la luz que sigue la cámara.',
      missingReason: 'El objetivo no está en esta diapositiva. Elige otro.',
    },
    targetNode: {
      label: 'Nodo del objetivo',
      info: 'El nodo que sigue la cámara. Con “Modelo completo”, sigue al modelo en conjunto.',
      wholeModel: 'Modelo completo',
    },
    axes: { label: 'Ejes', info: 'Los ejes en que la cámara sigue al objetivo.' },
    offset: {
      label: 'Relativa al objetivo',
      info: 'La cámara está a la misma distancia del objetivo que la que tiene definida respecto al centro de la diapositiva. Si se desactiva, la cámara se mueve hasta el objetivo.',
    },
    strength: {
      label: 'Fuerza',
      info: 'Con qué fuerza sigue la cámara al objetivo. Con 0, la restricción no tiene efecto.',
    },
    spring: {
      label: 'Resorte',
      info: 'Seguir con retardo los movimientos del objetivo y asentarse. En un “Desplazamiento” entre diapositivas cuyas cámaras siguen el mismo objetivo con un resorte, las diapositivas se mueven con la cámara.',
    },
    dampingRatio: {
      label: 'Amortiguación',
      info: 'Con un 100\u00A0%, la cámara se asienta sin ir y venir. Con menos amortiguación, se pasa más.',
    },
    response: { label: 'Respuesta', info: 'Con un tiempo más corto, el resorte es más rápido.' },
    baseOnly:
      'Haz clic en “Terminar animación” y luego cambia el objetivo, el nodo del objetivo, los ejes, “Relativa al objetivo” y el resorte.',
  },
  scene: {
    title: 'Escena 3D',
    row: {
      camera:
        'Seleccionar la cámara. Su distancia focal, su posición y su desenfoque de movimiento están en la pestaña Cámara.',
      light: 'Seleccionar la luz. Su color, su intensidad y su posición están en la pestaña Luz.',
    },
    addLight: {
      label: 'Añadir luz',
      info: 'Añadir una luz puntual, direccional, de foco o de área. Ilumina el centro de la diapositiva desde 1000 píxeles de distancia.',
    },
    world: {
      title: 'Mundo',
      environment: {
        label: 'Entorno',
        info: 'Lo que ilumina la escena desde todas partes y se ve en los reflejos. Con “Color”, un solo color ilumina la escena por igual.',
        maps: {
          studio: 'Estudio',
          'photo-studio': 'Estudio fotográfico',
          loft: 'Loft',
          sky: 'Cielo',
          sunset: 'Atardecer',
        },
        atStep: 'Haz clic en “Terminar animación” y luego cambia el entorno. Aquí puedes pasar a “Color” y volver.',
      },
      intensity: {
        label: 'Intensidad',
        info: 'Cuánto brilla la luz que rodea la escena. Con 0, no aporta nada.',
      },
      color: { label: 'Color', info: 'Color de la luz que rodea la escena.' },
      rotation: {
        label: 'Rotación',
        info: 'Cuánto giran alrededor de la escena la luz y los reflejos del entorno.',
        colored: 'Un color ilumina la escena por igual desde todos los lados. Elige otro entorno para girar la luz.',
      },
    },
  },
});
