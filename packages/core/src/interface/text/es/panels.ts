/** The link editor, the Layers pane and the accessibility check. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { slideNumber } from './phrases.ts';
import { renameWords } from './platform-words.ts';

/**
 * Takes the platform words because the Layers rows name keys and mouse clicks that differ between
 * macOS and other systems. The result holds those words as they were at the call, so a different
 * platform needs a new call.
 */
export const panelsText: Section<'link' | 'layers' | 'accessibility'> = (words) => {
  // The key that starts renaming: the word for Return on macOS ("Retorno"), F2 elsewhere. It is
  // worked out once here and shown in the row about double-clicking a name.
  const renameKey = words.mac ? words.return : 'F2';

  return {
    link: {
      title: 'Enlace',
      kind: {
        label: 'Enlazar con',
        accessibleName: 'Tipo de enlace',
        info: 'Enlazar con una página web, un correo, un número de teléfono o una diapositiva.',
        webpage: 'Página web',
        email: 'Correo',
        phone: 'Número de teléfono',
        slide: 'Diapositiva',
      },
      destination: {
        // The label depends on the kind of link: "Para" for an email, "Número" for a phone. A web
        // page isn't in the table and gets "Enlace" through `??`, as would a kind added later.
        label: (kind) => ownEntry({ slide: 'Diapositiva', email: 'Para', phone: 'Número' }, kind) ?? 'Enlace',
        accessibleName: 'Destino del enlace',
        webpagePlaceholder: 'https://example.com',
        slideInfo: 'La diapositiva con la que enlazar.',
        slideRows: [inputRow('Escribir su número', 'Elegir esa diapositiva')],
        slidePlaceholder: 'Elige una diapositiva',
        // A slide without a title, be it empty or undefined, shows just its number, so no stray ".
        // " is left behind. Slide 3 titled "Ventas" reads "3. Ventas"; untitled it reads "3".
        slideChoice: (number, title) => (title ? `${number}. ${title}` : `${number}`),
        info: 'La dirección o el número al que lleva el enlace.',
      },
      display: { label: 'Mostrar', accessibleName: 'Texto del enlace', info: 'El texto que muestra el enlace.' },
      remove: { label: 'Quitar', title: 'Quitar enlace', info: 'Quitar el enlace. El texto o el objeto se conserva.' },
      open: {
        info: 'Guardar los cambios y seguir el enlace.',
        // The same lookup as for the destination label, but the result names the action. The
        // fallback "Abrir enlace" serves web pages and unlisted kinds.
        label: (kind) =>
          ownEntry({ slide: 'Ir a la diapositiva', email: 'Escribir correo', phone: 'Llamar' }, kind) ?? 'Abrir enlace',
      },
      chooseSlide: 'Elige una diapositiva de esta presentación.',
      enterDisplay: 'Escribe el texto que se debe mostrar.',
      unavailable: 'No se ha podido cambiar el enlace.',
    },
    layers: {
      title: 'Capas',
      kinds: {
        text: 'Texto',
        table: 'Tabla',
        image: 'Imagen',
        video: 'Vídeo',
        audio: 'Audio',
        'web-video': 'Vídeo web',
        shape: 'Figura',
        path: 'Trazado',
        icon: 'Icono',
        line: 'Línea',
        chart: 'Gráfica',
        group: 'Grupo',
        camera: 'Cámara',
        world: 'Mundo',
        model: 'Modelo 3D',
        light: 'Luz',
        'shadow-catcher': 'Receptor de sombras',
        floor: 'Suelo',
      },
      stageLights: { key: 'Luz principal', top: 'Luz superior' },
      camera: {
        title: 'Cámara',
        info: 'Seleccionar la cámara. Su distancia focal, su posición y su desenfoque de movimiento están en la pestaña Cámara.',
      },
      visibility: {
        // Names what a click will do, not the present state: an object that is shown offers
        // "Ocultar". Swapping the two would make the button say the opposite of what it does.
        title: (shown) => (shown ? 'Ocultar' : 'Mostrar'),
        // The longer form adds the object's name, so that the buttons of different rows can be
        // told apart when read without their row. The verb is chosen as in `title`, and the two
        // must agree.
        label: (shown, name) => `${shown ? 'Ocultar' : 'Mostrar'} ${name}`,
        info: 'Un objeto oculto no se muestra en el lienzo ni al presentar o exportar.',
      },
      lock: {
        // As with visibility, this is the coming action: a locked object offers "Desbloquear".
        title: (locked) => (locked ? 'Desbloquear' : 'Bloquear'),
        // A locked object named "Logo" gives "Desbloquear Logo". The name is inserted unchanged,
        // with no article and no quotes.
        label: (locked, name) => `${locked ? 'Desbloquear' : 'Bloquear'} ${name}`,
        info: 'Un objeto bloqueado no se puede mover, editar ni eliminar.',
        // A lock made in the theme acts on what is built from it, so the text depends on where you
        // are. In the master it covers layouts and slides; in the other branch, written for a
        // layout, it covers slides. Both say that the object can still be edited where it is.
        themeInfo: (scope) =>
          scope === 'master'
            ? 'Un objeto bloqueado no se puede mover, editar ni eliminar en las disposiciones ni en las diapositivas. En el patrón sí se puede.'
            : 'Un objeto bloqueado no se puede mover, editar ni eliminar en las diapositivas. En esta disposición sí se puede.',
      },
      group: {
        // `collapsed` true offers "Desplegar". Note that this flag is true for the closed state,
        // whereas `shown` above is true for the visible one, so the two conditions look alike but
        // run in opposite directions.
        label: (collapsed, name) => `${collapsed ? 'Desplegar' : 'Contraer'} ${name}`,
        title: 'Grupo',
        info: 'Desplegar o contraer el grupo.',
      },
      children: { title: 'Dependientes', info: 'Desplegar o contraer los objetos que se mueven con él.' },
      // Layout and master have their own sentence because the article and preposition change with
      // the noun ("en esta", "en el"). A slide is the fallback, so a scope that isn't listed is
      // spoken of as a slide.
      empty: (scope) =>
        ownEntry({ layout: 'No hay objetos en esta disposición.', master: 'No hay objetos en el patrón.' }, scope) ??
        'No hay objetos en esta diapositiva.',
      master: 'Patrón',
      masterObject: {
        title: 'Objeto del patrón',
        // What can be done with a master's object differs by place. In a layout the text sends you
        // to the master to edit it; on a slide it tells you to select the object for that. Hiding
        // and locking apply to the current layout or slide in both.
        info: (scope) =>
          scope === 'layout'
            ? 'Bloquéalo, desbloquéalo, muéstralo u ocúltalo en esta disposición. Edítalo en el patrón.'
            : 'Bloquéalo, desbloquéalo, muéstralo u ocúltalo en esta diapositiva. Selecciónalo para editarlo.',
        // The place is part of the label because the change affects this layout or slide and not
        // the master itself. For a visible "Logo" on a slide it reads "Ocultar Logo en esta
        // diapositiva". "esta" fits both nouns, as both are feminine.
        label: (shown, name, scope) =>
          `${shown ? 'Ocultar' : 'Mostrar'} ${name} en esta ${scope === 'layout' ? 'disposición' : 'diapositiva'}`,
        // The lock's counterpart to `label`, with the same ending. A noun of another gender in
        // that ending would also need "esta" changed, here and above.
        lockLabel: (locked, name, scope) =>
          `${locked ? 'Desbloquear' : 'Bloquear'} ${name} en esta ${scope === 'layout' ? 'disposición' : 'diapositiva'}`,
      },
      dock: {
        divider: { label: 'Altura de Capas', info: 'Arrastra para cambiar el tamaño.' },
        heading: {
          title: 'Capas',
          info: 'Mostrar u ocultar Capas.',
          rows: [inputRow(words.secondaryClickStart, 'Mover a la izquierda del inspector')],
        },
        columnInfo: 'Los objetos de la diapositiva, la disposición o el patrón en que estás, incluidos los ocultos.',
        columnRows: [
          inputRow('Arrastrar', 'Reordenar o agrupar'),
          inputRow(['Doble clic en el nombre', words.or, renameKey], renameWords(words)),
          commandRow('toggle-layers', 'Mostrar u ocultar'),
          inputRow(words.secondaryClickStart, 'Mover debajo del inspector'),
        ],
      },
      paneDivider: {
        // One divider text serves several panes. The sidebar, Layers and Multimedia are listed;
        // any other value is taken to be the inspector.
        label: (pane) =>
          ownEntry(
            { left: 'Anchura de la barra lateral', layers: 'Anchura de Capas', media: 'Anchura de Multimedia' },
            pane,
          ) ?? 'Anchura del inspector',
        info: 'Arrastra para cambiar el tamaño.',
      },
    },
    accessibility: {
      title: 'Accesibilidad',
      close: { label: 'Cerrar accesibilidad', info: 'Volver al inspector.' },
      empty: 'No se han encontrado problemas.',
      layout: 'Disposición',
      // The number goes through `slideNumber` instead of straight into the template, which keeps
      // its form the same as in the other sentences that name a slide.
      slide: (number) => `Diapositiva ${slideNumber(number)}`,
      reveal: 'Seleccionar este objeto en su diapositiva.',
      // Both figures are inserted as they come; nothing is rounded or given a decimal comma here.
      // Passing "2,1" and "4,5" gives "Contraste 2,1:1, necesita 4,5:1".
      contrast: (ratio, needed) => `Contraste ${ratio}:1, necesita ${needed}:1`,
      // `percentText` gets the language code because the way a percentage is written, such as the
      // space before the sign, depends on the language. The template therefore adds no "%" itself.
      enlarged: (percent) => `Se muestra al ${percentText(percent, 'es')} de sus píxeles`,
      description: {
        label: 'Texto alternativo',
        placeholder: 'Describe lo que muestra',
        info: 'Los lectores de pantalla lo leen en voz alta.',
        chartInfo: 'Los lectores de pantalla lo leen en lugar de las etiquetas y los valores de la gráfica.',
      },
      decorative: { label: 'Marcar como decorativo', info: 'Los lectores de pantalla lo omiten.' },
      repair: {
        color: {
          label: 'Color del texto',
          info: 'Este problema desaparece cuando el texto tiene suficiente contraste.',
        },
        stroke: { info: 'Este problema desaparece cuando el trazo tiene suficiente contraste.' },
        opacity: {
          label: 'Opacidad',
          ariaLabel: 'Opacidad del texto en %',
          info: 'La opacidad completa da el mayor contraste.',
        },
      },
      kinds: {
        'missing-alt': {
          label: 'Sin texto alternativo',
          info: 'Imágenes, vídeos, iconos, gráficas y modelos 3D sin texto alternativo.',
        },
        'low-text-contrast': { label: 'Difícil de leer', info: 'Texto con muy poco contraste.' },
        'image-enlarged': {
          label: 'Ampliada',
          info: 'Imágenes que se muestran más grandes de lo que permite su resolución.',
        },
      },
    },
  };
};
