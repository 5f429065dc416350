/** The names of icons and their categories. */
import type { Section } from '../english.ts';

/**
 * Supplies Latin American Spanish names for icon categories and for the icons themselves. The
 * categories are an ordinary object, but the icon names are kept as one long text, WRITTEN_NAMES,
 * with an identifier, one space and a name on each line. The first read of names turns that text
 * into a lookup table, which later reads of the same section reuse. WRITTEN_NAMES is a constant
 * declared below this function, so names can be read only once the module has finished loading;
 * calling the function earlier does no harm, because building the section does not touch the text.
 */
export const iconNamesText: Section<'iconLibrary'> = () => {
  // Holds the lookup table between reads; undefined means that names has not been read yet. The
  // variable belongs to one call of iconNamesText, so two sections built separately each parse the
  // text once and hold their own table. All readers of one section get the same object. Readonly
  // is checked only by the compiler and does not freeze anything at run time, so a change forced
  // into the table would be seen by every later reader of that section.
  let names: Readonly<Record<string, string>> | undefined;
  // The delay works only as long as names stays a getter on iconLibrary. Passing the section or
  // iconLibrary along by reference keeps it, but anything that reads the values of iconLibrary,
  // such as spreading it into a new object, Object.assign or JSON.stringify, runs the getter at
  // once and leaves a plain value in the result. Category keys are identifiers and stay
  // untranslated; those with a hyphen, like food-beverage, need quotes.
  return {
    iconLibrary: {
      categories: {
        accessibility: 'Accesibilidad',
        account: 'Cuenta',
        animals: 'Animales',
        arrows: 'Flechas',
        buildings: 'Edificios',
        charts: 'Gráficas',
        communication: 'Comunicación',
        connectivity: 'Conectividad',
        cursors: 'Punteros',
        design: 'Diseño',
        development: 'Desarrollo',
        devices: 'Dispositivos',
        emoji: 'Emojis',
        files: 'Archivos',
        finance: 'Finanzas',
        'food-beverage': 'Comida y bebida',
        gaming: 'Juegos',
        home: 'Hogar',
        layout: 'Disposición',
        mail: 'Correo',
        math: 'Matemáticas',
        medical: 'Medicina',
        multimedia: 'Multimedia',
        nature: 'Naturaleza',
        navigation: 'Navegación',
        notifications: 'Notificaciones',
        people: 'Personas',
        photography: 'Fotografía',
        science: 'Ciencia',
        seasons: 'Estaciones',
        security: 'Seguridad',
        shapes: 'Figuras',
        shopping: 'Compras',
        social: 'Social',
        sports: 'Deportes',
        sustainability: 'Sustentabilidad',
        text: 'Texto',
        time: 'Fecha y hora',
        tools: 'Herramientas',
        transportation: 'Transporte',
        travel: 'Viajes',
        weather: 'Clima',
      },
      /** Made when somebody looks for an icon: most windows never do. */
      get names() {
        // Parses only while names is undefined. trim drops the line breaks at both ends of the
        // text, which would otherwise add an empty key. Each line splits at its first space:
        // “bed-double Cama matrimonial” gives “bed-double”, “Cama matrimonial” and an empty rest,
        // because split also returns what the group captured, and the limit of 2 drops that rest.
        // Splitting on a plain space would keep just “Cama”. So a line must not be indented, or
        // its key is empty; without a space its name is undefined; and if an identifier occurs
        // twice, the later line wins.
        return (names ??= Object.fromEntries(
          WRITTEN_NAMES.trim()
            .split('\n')
            .map((line) => line.split(/ (.*)/, 2)),
        ));
      },
    },
  };
};

/** A line for each icon: what the icon set calls it, then its name. */
const WRITTEN_NAMES = `
a-arrow-down Letra A con flecha abajo
a-arrow-up Letra A con flecha arriba
a-large-small A grande y pequeña
accessibility Accesibilidad
activity Actividad
ad AD
air-vent Rejilla de ventilación
airplay AirPlay
alarm-clock Despertador
alarm-clock-check Despertador con marca de verificación
alarm-clock-minus Despertador con signo menos
alarm-clock-off Despertador tachado
alarm-clock-plus Despertador con signo más
alarm-smoke Detector de humo
align-center-horizontal Alinear centros verticales
align-center-vertical Alinear centros horizontales
align-end-horizontal Alinear bordes inferiores
align-end-vertical Alinear bordes derechos
align-horizontal-distribute-center Distribuir centros horizontales
align-horizontal-distribute-end Distribuir bordes derechos
align-horizontal-distribute-start Distribuir bordes izquierdos
align-horizontal-justify-center Juntar en el centro
align-horizontal-justify-end Juntar a la derecha
align-horizontal-justify-start Juntar a la izquierda
align-horizontal-space-around Mismo espacio a izquierda y derecha
align-horizontal-space-between Distribuir horizontalmente
align-start-horizontal Alinear bordes superiores
align-start-vertical Alinear bordes izquierdos
align-vertical-distribute-center Distribuir centros verticales
align-vertical-distribute-end Distribuir bordes inferiores
align-vertical-distribute-start Distribuir bordes superiores
align-vertical-justify-center Juntar en el medio
align-vertical-justify-end Juntar abajo
align-vertical-justify-start Juntar arriba
align-vertical-space-around Mismo espacio arriba y abajo
align-vertical-space-between Distribuir verticalmente
ambulance Ambulancia
ampersand Signo y comercial
ampersands Signo y comercial doble
amphora Ánfora
anchor Ancla
angle Ángulo
antenna Antena
anvil Yunque
aperture Apertura
app-window Ventana de aplicación
app-window-mac Ventana de aplicación de Mac
apple Manzana
archive Caja de archivo
archive-restore Desarchivar
archive-x Caja de archivo con X
armchair Sillón
arrow-big-down Flecha gruesa abajo
arrow-big-down-dash Flecha gruesa abajo con raya
arrow-big-left Flecha gruesa izquierda
arrow-big-left-dash Flecha gruesa izquierda con raya
arrow-big-right Flecha gruesa derecha
arrow-big-right-dash Flecha gruesa derecha con raya
arrow-big-up Flecha gruesa arriba
arrow-big-up-dash Flecha gruesa arriba con raya
arrow-down Flecha abajo
arrow-down-0-1 Flecha abajo de 0 a 1
arrow-down-1-0 Flecha abajo de 1 a 0
arrow-down-a-z Flecha abajo de A a Z
arrow-down-from-line Flecha abajo desde línea
arrow-down-left Flecha abajo a la izquierda
arrow-down-narrow-wide Flecha abajo de angosto a ancho
arrow-down-right Flecha abajo a la derecha
arrow-down-to-dot Flecha abajo hacia punto
arrow-down-to-line Flecha abajo hacia línea
arrow-down-up Flecha abajo y arriba
arrow-down-wide-narrow Flecha abajo de ancho a angosto
arrow-down-z-a Flecha abajo de Z a A
arrow-left Flecha izquierda
arrow-left-from-line Flecha izquierda desde línea
arrow-left-right Flecha izquierda y derecha
arrow-left-to-line Flecha izquierda hacia línea
arrow-right Flecha derecha
arrow-right-from-line Flecha derecha desde línea
arrow-right-left Flecha derecha e izquierda
arrow-right-to-line Flecha derecha hacia línea
arrow-up Flecha arriba
arrow-up-0-1 Flecha arriba de 0 a 1
arrow-up-1-0 Flecha arriba de 1 a 0
arrow-up-a-z Flecha arriba de A a Z
arrow-up-down Flecha arriba y abajo
arrow-up-from-dot Flecha arriba desde punto
arrow-up-from-line Flecha arriba desde línea
arrow-up-left Flecha arriba a la izquierda
arrow-up-narrow-wide Flecha arriba de angosto a ancho
arrow-up-right Flecha arriba a la derecha
arrow-up-to-line Flecha arriba hacia línea
arrow-up-wide-narrow Flecha arriba de ancho a angosto
arrow-up-z-a Flecha arriba de Z a A
arrows-up-from-line Flechas arriba desde línea
asterisk Asterisco
astroid Astroide
at-sign Arroba
atom Átomo
audio-lines Líneas de audio
audio-lines-off Líneas de audio tachadas
audio-lines-x Líneas de audio con X
audio-waveform Onda de audio
award Premio
axe Hacha
axis-3d Ejes 3D
baby Bebé
backpack Mochila
badge Insignia
badge-alert Insignia con alerta
badge-cent Insignia con centavo
badge-check Insignia con marca de verificación
badge-dollar-sign Insignia con signo de dólar
badge-euro Insignia con euro
badge-indian-rupee Insignia con rupia india
badge-info Insignia con información
badge-japanese-yen Insignia con yen japonés
badge-minus Insignia con signo menos
badge-percent Insignia con porcentaje
badge-plus Insignia con signo más
badge-pound-sterling Insignia con libra esterlina
badge-question-mark Insignia con signo de interrogación
badge-russian-ruble Insignia con rublo ruso
badge-swiss-franc Insignia con franco suizo
badge-turkish-lira Insignia con lira turca
badge-x Insignia con X
baggage-claim Entrega de equipaje
balloon Globo
ban Prohibido
banana Plátano
bandage Curita
banknote Billete
banknote-arrow-down Billete con flecha abajo
banknote-arrow-up Billete con flecha arriba
banknote-check Billete con marca de verificación
banknote-x Billete con X
barcode Código de barras
barrel Barril
baseline Línea base
bath Tina
battery Batería
battery-charging Batería cargándose
battery-full Batería llena
battery-low Batería baja
battery-medium Batería media
battery-plus Batería con signo más
battery-warning Batería con advertencia
beaker Vaso de precipitados
bean Frijol
bean-off Sin frijoles
bed Cama
bed-double Cama matrimonial
bed-single Cama individual
beef Carne de res
beef-off Sin carne de res
beer Cerveza
beer-off Sin cerveza
bell Campana
bell-check Campana con marca de verificación
bell-dot Campana con punto
bell-electric Timbre eléctrico
bell-minus Campana con signo menos
bell-off Campana tachada
bell-plus Campana con signo más
bell-ring Campana sonando
between-horizontal-end Chevrón entre filas desde la derecha
between-horizontal-start Chevrón entre filas desde la izquierda
between-vertical-end Chevrón entre columnas desde abajo
between-vertical-start Chevrón entre columnas desde arriba
biceps-flexed Bíceps flexionado
bike Bicicleta
binary Binario
binoculars Binoculares
biohazard Riesgo biológico
bird Pájaro
birdhouse Casa para pájaros
bitcoin Bitcoin
blend Fusionar
blender Licuadora
blinds Persiana
blocks Bloques
bluetooth Bluetooth
bluetooth-connected Bluetooth conectado
bluetooth-off Bluetooth tachado
bluetooth-searching Bluetooth buscando
bold Negrita
bolt Perno
bomb Bomba
bone Hueso
bone-fracture Hueso fracturado
book Libro
book-a Libro con A
book-alert Libro con alerta
book-audio Audiolibro
book-bookmark Libro con marcador
book-check Libro con marca de verificación
book-copy Libro con copia
book-dashed Libro discontinuo
book-down Libro con flecha abajo
book-headphones Libro con audífonos
book-heart Libro con corazón
book-image Libro con imagen
book-key Libro con llave
book-lock Libro con candado
book-minus Libro con signo menos
book-open Libro abierto
book-open-check Libro abierto con marca de verificación
book-open-text Libro abierto con texto
book-plus Libro con signo más
book-search Libro con lupa
book-text Libro con texto
book-type Libro con tipografía
book-up Libro con flecha arriba
book-up-2 Libro con flecha arriba 2
book-user Libro con usuario
book-x Libro con X
bookmark Marcador
bookmark-check Marcador con marca de verificación
bookmark-minus Marcador con signo menos
bookmark-off Marcador tachado
bookmark-plus Marcador con signo más
bookmark-x Marcador con X
boom-box Grabadora
bot Bot
bot-message-square Bot con mensaje cuadrado
bot-off Bot tachado
bottle-wine Botella de vino
bow-arrow Arco y flecha
box Caja
boxes Cajas
braces Llaves tipográficas
brackets Corchetes
brain Cerebro
brain-circuit Cerebro con circuito
brain-cog Cerebro con engranaje
brick-wall Muro de ladrillo
brick-wall-fire Firewall
brick-wall-shield Muro de ladrillo con escudo
bridge Puente
briefcase Maletín
briefcase-business Maletín de negocios
briefcase-conveyor-belt Maletín en cinta transportadora
briefcase-medical Maletín médico
bring-to-front Colocar en primer plano
broccoli Brócoli
broom Escoba
broom-sparkles Escoba con destellos
brush Cepillo
brush-cleaning Cepillo de limpieza
bubbles Burbujas
bug Insecto
bug-off Sin insectos
bug-play Insecto con símbolo de reproducir
building Edificio
building-complex Complejo de edificios
building-complex-plus Complejo de edificios con signo más
bus Autobús
bus-front Autobús de frente
cable Cable
cable-car Teleférico
cake Pastel
cake-slice Rebanada de pastel
calculator Calculadora
calendar Calendario
calendar-1 Calendario 1
calendar-arrow-down Calendario con flecha abajo
calendar-arrow-up Calendario con flecha arriba
calendar-check Calendario con marca de verificación
calendar-check-2 Calendario con marca de verificación 2
calendar-chevrons-right Calendario con chevrones derecha
calendar-clock Calendario con reloj
calendar-cog Calendario con engranaje
calendar-days Calendario con días
calendar-fold Calendario con esquina doblada
calendar-heart Calendario con corazón
calendar-minus Calendario con signo menos
calendar-minus-2 Calendario con signo menos 2
calendar-off Calendario tachado
calendar-plus Calendario con signo más
calendar-plus-2 Calendario con signo más 2
calendar-range Calendario con intervalo
calendar-search Calendario con lupa
calendar-sync Calendario con sincronización
calendar-x Calendario con X
calendar-x-2 Calendario con X 2
calendars Calendarios
camera Cámara
camera-off Cámara tachada
can Lata
can-soda Lata de refresco
candy Dulce
candy-cane Bastón de dulce
candy-off Sin dulces
cannabis Cannabis
cannabis-off Sin cannabis
captions Subtítulos
captions-off Subtítulos tachados
car Auto
car-battery Batería de auto
car-front Auto de frente
car-taxi-front Taxi de frente
caravan Casa rodante
card-sim Tarjeta SIM
carrot Zanahoria
carton Cartón de bebida
carton-off Sin lácteos
case-lower Minúsculas
case-sensitive Distinguir mayúsculas y minúsculas
case-upper Mayúsculas
cassette-tape Cinta de casete
cast Transmitir
castle Castillo
cat Gato
cctv Cámara de seguridad
cctv-off Cámara de seguridad tachada
chart-area Gráfica de áreas
chart-bar Gráfica de barras
chart-bar-big Gráfica de barras grande
chart-bar-decreasing Gráfica de barras decreciente
chart-bar-increasing Gráfica de barras creciente
chart-bar-stacked Gráfica de barras apiladas
chart-candlestick Gráfica de velas
chart-column Gráfica de columnas
chart-column-big Gráfica de columnas grande
chart-column-decreasing Gráfica de columnas decreciente
chart-column-increasing Gráfica de columnas creciente
chart-column-stacked Gráfica de columnas apiladas
chart-gantt Diagrama de Gantt
chart-line Gráfica de líneas
chart-network Gráfica de red
chart-no-axes-column Gráfica de columnas sin ejes
chart-no-axes-column-decreasing Gráfica de columnas decreciente sin ejes
chart-no-axes-column-increasing Gráfica de columnas creciente sin ejes
chart-no-axes-combined Gráfica combinada sin ejes
chart-no-axes-gantt Diagrama de Gantt sin ejes
chart-pie Gráfica circular
chart-scatter Gráfica de dispersión
chart-spline Gráfica de curvas
check Marca de verificación
check-check Marca de verificación doble
check-line Marca de verificación con línea
chef-hat Gorro de cocinero
cherry Cereza
chess-bishop Alfil de ajedrez
chess-king Rey de ajedrez
chess-knight Caballo de ajedrez
chess-pawn Peón de ajedrez
chess-queen Reina de ajedrez
chess-rook Torre de ajedrez
chevron-down Chevrón abajo
chevron-first Chevrón al principio
chevron-last Chevrón al final
chevron-left Chevrón izquierda
chevron-right Chevrón derecha
chevron-up Chevrón arriba
chevrons-down Chevrones abajo
chevrons-down-up Chevrones abajo y arriba
chevrons-left Chevrones izquierda
chevrons-left-right Chevrones izquierda y derecha
chevrons-left-right-ellipsis Chevrones izquierda y derecha con puntos suspensivos
chevrons-right Chevrones derecha
chevrons-right-left Chevrones derecha e izquierda
chevrons-up Chevrones arriba
chevrons-up-down Chevrones arriba y abajo
church Iglesia
cigarette Cigarrillo
cigarette-off No fumar
circle Círculo
circle-alert Círculo con alerta
circle-arrow-down Círculo con flecha abajo
circle-arrow-left Círculo con flecha izquierda
circle-arrow-out-down-left Círculo con flecha saliente abajo a la izquierda
circle-arrow-out-down-right Círculo con flecha saliente abajo a la derecha
circle-arrow-out-up-left Círculo con flecha saliente arriba a la izquierda
circle-arrow-out-up-right Círculo con flecha saliente arriba a la derecha
circle-arrow-right Círculo con flecha derecha
circle-arrow-up Círculo con flecha arriba
circle-check Círculo con marca de verificación
circle-check-big Círculo con marca de verificación grande
circle-chevron-down Círculo con chevrón abajo
circle-chevron-left Círculo con chevrón izquierda
circle-chevron-right Círculo con chevrón derecha
circle-chevron-up Círculo con chevrón arriba
circle-dashed Círculo discontinuo
circle-dashed-check Círculo discontinuo con marca de verificación
circle-divide Círculo con signo de división
circle-dollar-sign Círculo con signo de dólar
circle-dot Círculo con punto
circle-dot-dashed Círculo discontinuo con punto
circle-ellipsis Círculo con puntos suspensivos
circle-equal Círculo con signo igual
circle-euro Círculo con euro
circle-fading-arrow-up Círculo difuminado con flecha arriba
circle-fading-plus Círculo difuminado con signo más
circle-gauge Círculo con indicador
circle-minus Círculo con signo menos
circle-off Círculo tachado
circle-parking Señal redonda de estacionamiento
circle-parking-off Señal redonda de prohibido estacionar
circle-pause Círculo con símbolo de pausa
circle-percent Círculo con porcentaje
circle-pile Pila de círculos
circle-play Círculo con símbolo de reproducir
circle-plus Círculo con signo más
circle-pound-sterling Círculo con libra esterlina
circle-power Círculo con encendido
circle-question-mark Círculo con signo de interrogación
circle-slash Círculo con barra diagonal
circle-slash-2 Círculo con barra diagonal 2
circle-small Círculo pequeño
circle-star Círculo con estrella
circle-stop Círculo con símbolo de detener
circle-user Círculo con usuario
circle-user-round Círculo con usuario redondo
circle-x Círculo con X
circuit-board Placa de circuito
citrus Cítrico
clapperboard Claqueta
clef-alto Clave de do
clef-bass Clave de fa
clef-treble Clave de sol
clipboard Portapapeles
clipboard-check Portapapeles con marca de verificación
clipboard-clock Portapapeles con reloj
clipboard-copy Copiar en el portapapeles
clipboard-list Portapapeles con lista
clipboard-minus Portapapeles con signo menos
clipboard-paste Pegar del portapapeles
clipboard-pen Portapapeles con pluma
clipboard-pen-line Portapapeles con pluma y línea
clipboard-plus Portapapeles con signo más
clipboard-type Portapapeles con tipografía
clipboard-x Portapapeles con X
clock Reloj
clock-1 Reloj a la 1
clock-10 Reloj a las 10
clock-11 Reloj a las 11
clock-12 Reloj a las 12
clock-2 Reloj a las 2
clock-3 Reloj a las 3
clock-4 Reloj a las 4
clock-5 Reloj a las 5
clock-6 Reloj a las 6
clock-7 Reloj a las 7
clock-8 Reloj a las 8
clock-9 Reloj a las 9
clock-alert Reloj con alerta
clock-arrow-down Reloj con flecha abajo
clock-arrow-left Reloj con flecha izquierda
clock-arrow-right Reloj con flecha derecha
clock-arrow-up Reloj con flecha arriba
clock-check Reloj con marca de verificación
clock-fading Reloj difuminado
clock-plus Reloj con signo más
closed-caption Subtítulos para sordos
cloud Nube
cloud-alert Nube con alerta
cloud-backup Copia de seguridad en la nube
cloud-check Nube con marca de verificación
cloud-cog Nube con engranaje
cloud-download Descargar de la nube
cloud-drizzle Nube con llovizna
cloud-fog Nube con niebla
cloud-hail Nube con granizo
cloud-lightning Nube con rayo
cloud-moon Nube con luna
cloud-moon-rain Nube con luna y lluvia
cloud-off Nube tachada
cloud-rain Nube con lluvia
cloud-rain-wind Nube con lluvia y viento
cloud-snow Nube con nieve
cloud-sun Nube con sol
cloud-sun-rain Nube con sol y lluvia
cloud-sync Nube con sincronización
cloud-upload Subir a la nube
cloudy Nublado
clover Trébol
club Trébol de naipe
code Código
code-xml Código XML
coffee Café
cog Engranaje
coins Monedas
columns-2 2 columnas
columns-3 3 columnas
columns-3-cog 3 columnas con engranaje
columns-4 4 columnas
combine Combinar
command Tecla Comando
compass Brújula
component Componente
computer Computadora
concierge-bell Timbre de recepción
cone Cono
construction Construcción
contact Contacto
contact-round Contacto redondo
container Contenedor
contrast Contraste
cookie Galleta
cooking-pot Olla
copy Copiar
copy-check Copiar con marca de verificación
copy-minus Copiar con signo menos
copy-plus Copiar con signo más
copy-slash Copiar con barra diagonal
copy-x Copiar con X
copyleft Copyleft
copyright Copyright
corner-down-left Flecha angular abajo y a la izquierda
corner-down-right Flecha angular abajo y a la derecha
corner-left-down Flecha angular a la izquierda y abajo
corner-left-up Flecha angular a la izquierda y arriba
corner-right-down Flecha angular a la derecha y abajo
corner-right-up Flecha angular a la derecha y arriba
corner-up-left Flecha angular arriba y a la izquierda
corner-up-right Flecha angular arriba y a la derecha
cpu CPU
creative-commons Creative Commons
credit-card Tarjeta de crédito
credit-card-check Tarjeta de crédito con marca de verificación
credit-card-minus Tarjeta de crédito con signo menos
credit-card-plus Tarjeta de crédito con signo más
credit-card-reader Lector de tarjetas de crédito
credit-card-x Tarjeta de crédito con X
croissant Cuernito
crop Recortar
cross Cruz
crosshair Punto de mira
crown Corona
cuboid Ortoedro
cup-soda Vaso de refresco
currency Moneda
cylinder Cilindro
dam Presa
database Base de datos
database-arrow-down Base de datos con flecha abajo
database-arrow-up Base de datos con flecha arriba
database-backup Copia de seguridad de la base de datos
database-check Base de datos con marca de verificación
database-minus Base de datos con signo menos
database-plus Base de datos con signo más
database-search Base de datos con lupa
database-x Base de datos con X
database-zap Base de datos con rayo
decimals-arrow-left Decimales con flecha izquierda
decimals-arrow-right Decimales con flecha derecha
delete Eliminar
dessert Postre
diameter Diámetro
diamond Rombo
diamond-minus Rombo con signo menos
diamond-percent Rombo con porcentaje
diamond-plus Rombo con signo más
dice-1 Dado 1
dice-2 Dado 2
dice-3 Dado 3
dice-4 Dado 4
dice-5 Dado 5
dice-6 Dado 6
dices Dados
diff Diferencias
disc Disco
disc-2 Disco 2
disc-3 Disco 3
disc-album Álbum de discos
divide Signo de división
dna ADN
dna-off Sin transgénicos
dock Dock
dog Perro
dollar-sign Signo de dólar
dome Cúpula
donut Dona
door-closed Puerta cerrada
door-closed-locked Puerta cerrada con llave
door-open Puerta abierta
door-stairwell Puerta a las escaleras
dot Punto
download Descargar
drafting-compass Compás de dibujo
drama Máscaras de teatro
drill Taladro
drone Dron
droplet Gota
droplet-off Gota tachada
droplets Gotas
drum Tambor
drumstick Pierna de pollo
dumbbell Mancuerna
ear Oreja
ear-off Oreja tachada
earth Planeta Tierra
earth-lock Planeta Tierra con candado
eclipse Eclipse
egg Huevo
egg-fried Huevo frito
egg-off Sin huevo
eject Expulsar
ellipse Elipse
ellipsis Puntos suspensivos
ellipsis-vertical Puntos suspensivos verticales
engine Motor
equal Signo igual
equal-approximately Aproximadamente igual
equal-approximately-not No aproximadamente igual
equal-not No igual
eraser Borrador
ethernet-port Puerto Ethernet
euro Euro
ev-charger Cargador de vehículo eléctrico
expand Expandir
external-link Enlace externo
eye Ojo
eye-closed Ojo cerrado
eye-dashed Ojo discontinuo
eye-off Ojo tachado
face-angry Cara enojada
face-expressionless Cara inexpresiva
face-grinning Cara sonriente
face-neutral Cara neutra
face-slightly-frowning Cara ligeramente triste
face-slightly-smiling Cara ligeramente sonriente
face-slightly-smiling-plus Cara ligeramente sonriente con signo más
factory Fábrica
fan Ventilador
fast-forward Avance rápido
feather Pluma de ave
fence Cerca
ferris-wheel Rueda de la fortuna
file Archivo
file-archive Archivo comprimido
file-axis-3d Archivo con ejes 3D
file-badge Archivo con insignia
file-box Archivo con caja
file-braces Archivo con llaves tipográficas
file-braces-corner Archivo con llaves tipográficas en la esquina
file-chart-column Archivo con gráfica de columnas
file-chart-column-increasing Archivo con gráfica de columnas creciente
file-chart-line Archivo con gráfica de líneas
file-chart-pie Archivo con gráfica circular
file-check Archivo con marca de verificación
file-check-corner Archivo con marca de verificación en la esquina
file-clock Archivo con reloj
file-code Archivo con código
file-code-corner Archivo con código en la esquina
file-cog Archivo con engranaje
file-diff Archivo con diferencias
file-digit Archivo con cifra
file-down Archivo con flecha abajo
file-exclamation-point Archivo con alerta
file-headphone Archivo con audífonos
file-heart Archivo con corazón
file-image Archivo con imagen
file-input Entrada a archivo
file-key Archivo con llave
file-lock Archivo con candado
file-minus Archivo con signo menos
file-minus-corner Archivo con signo menos en la esquina
file-music Archivo con música
file-output Salida de archivo
file-pen Archivo con pluma
file-pen-line Archivo con pluma y línea
file-play Archivo con símbolo de reproducir
file-plus Archivo con signo más
file-plus-corner Archivo con signo más en la esquina
file-question-mark Archivo con signo de interrogación
file-scan Archivo con escaneo
file-search Archivo con lupa
file-search-corner Archivo con lupa en la esquina
file-signal Archivo con señal
file-sliders Archivo con controles deslizantes
file-spreadsheet Archivo de hoja de cálculo
file-stack Pila de archivos
file-symlink Enlace simbólico a archivo
file-terminal Archivo con terminal
file-text Archivo con texto
file-type Archivo con tipografía
file-type-corner Archivo con tipografía en la esquina
file-up Archivo con flecha arriba
file-user Archivo con usuario
file-video-camera Archivo con cámara de video
file-volume Archivo con volumen
file-x Archivo con X
file-x-corner Archivo con X en la esquina
files Archivos
film Película
fingerprint-pattern Huella dactilar
fire-extinguisher Extintor
fish Pez
fish-off Sin pescado
fish-symbol Símbolo de pez
fishing-hook Anzuelo
fishing-rod Caña de pescar
flag Bandera
flag-off Bandera tachada
flag-triangle-left Banderín izquierda
flag-triangle-right Banderín derecha
flame Llama
flame-kindling Hoguera
flashlight Linterna
flashlight-off Linterna tachada
flask-conical Matraz cónico
flask-conical-off Matraz cónico tachado
flask-round Matraz redondo
flower Flor
flower-2 Flor 2
focus Enfoque
fold-horizontal Plegar horizontalmente
fold-vertical Plegar verticalmente
folder Carpeta
folder-archive Carpeta comprimida
folder-bookmark Carpeta con marcador
folder-check Carpeta con marca de verificación
folder-clock Carpeta con reloj
folder-closed Carpeta cerrada
folder-code Carpeta con código
folder-cog Carpeta con engranaje
folder-dot Carpeta con punto
folder-down Carpeta con flecha abajo
folder-git Carpeta de Git
folder-git-2 Carpeta de Git 2
folder-heart Carpeta con corazón
folder-input Entrada a carpeta
folder-kanban Carpeta con kanban
folder-key Carpeta con llave
folder-lock Carpeta con candado
folder-minus Carpeta con signo menos
folder-open Carpeta abierta
folder-open-dot Carpeta abierta con punto
folder-output Salida de carpeta
folder-pen Carpeta con pluma
folder-plus Carpeta con signo más
folder-root Carpeta raíz
folder-search Carpeta con lupa
folder-search-2 Carpeta con lupa 2
folder-symlink Enlace simbólico a carpeta
folder-sync Carpeta con sincronización
folder-tree Árbol de carpetas
folder-up Carpeta con flecha arriba
folder-x Carpeta con X
folders Carpetas
footprints Huellas
forklift Montacargas
form Formulario
forward Reenviar
frame Marco
fuel Combustible
fullscreen Pantalla completa
funnel Embudo
funnel-plus Embudo con signo más
funnel-x Embudo con X
galaxy Galaxia
gallery-horizontal Galería horizontal
gallery-horizontal-end Final de la galería horizontal
gallery-thumbnails Galería con miniaturas
gallery-vertical Galería vertical
gallery-vertical-end Final de la galería vertical
gamepad Control de videojuego
gamepad-2 Control de videojuego 2
gamepad-directional Cruceta de control
gap-horizontal Separación horizontal
gap-vertical Separación vertical
gauge Indicador
gavel Mazo de juez
gem Gema
georgian-lari Lari georgiano
germ Germen
germ-off Sin gérmenes
ghost Fantasma
gift Regalo
git-branch Rama de Git
git-branch-minus Rama de Git con signo menos
git-branch-plus Rama de Git con signo más
git-commit-horizontal Confirmación de Git horizontal
git-commit-vertical Confirmación de Git vertical
git-compare Comparación de Git
git-compare-arrows Comparación de Git con flechas
git-fork Bifurcación de Git
git-graph Gráfico de Git
git-merge Fusión de Git
git-merge-conflict Conflicto de fusión de Git
git-pull-request Solicitud de cambios de Git
git-pull-request-arrow Solicitud de cambios de Git con flecha
git-pull-request-closed Solicitud de cambios de Git cerrada
git-pull-request-create Crear solicitud de cambios de Git
git-pull-request-create-arrow Crear solicitud de cambios de Git con flecha
git-pull-request-draft Borrador de solicitud de cambios de Git
glass-water Vaso de agua
glasses Lentes
globe Globo terráqueo
globe-check Globo terráqueo con marca de verificación
globe-code Globo terráqueo con código
globe-lock Globo terráqueo con candado
globe-off Globo terráqueo tachado
globe-x Globo terráqueo con X
goal Meta
gpu GPU
graduation-cap Birrete
grape Uva
grid-2x2 Cuadrícula de 2×2
grid-2x2-check Cuadrícula de 2×2 con marca de verificación
grid-2x2-plus Cuadrícula de 2×2 con signo más
grid-2x2-x Cuadrícula de 2×2 con X
grid-3x2 Cuadrícula de 3×2
grid-3x3 Cuadrícula de 3×3
grip Agarre
grip-horizontal Agarre horizontal
grip-vertical Agarre vertical
group Agrupar
guitar Guitarra
ham Jamón
hamburger Hamburguesa
hammer Martillo
hand Mano
hand-coins Mano con monedas
hand-fist Puño
hand-grab Mano agarrando
hand-heart Mano con corazón
hand-helping Mano que ayuda
hand-metal Cuernos con la mano
hand-platter Mano con bandeja
handbag Bolsa de mano
handshake Apretón de manos
hard-drive Disco duro
hard-drive-download Descargar en el disco duro
hard-drive-upload Subir desde el disco duro
hard-hat Casco de construcción
hash Signo de número
hat-glasses Sombrero y lentes
haze Bruma
hd HD
hdmi-port Puerto HDMI
heading Encabezado
heading-1 Encabezado 1
heading-2 Encabezado 2
heading-3 Encabezado 3
heading-4 Encabezado 4
heading-5 Encabezado 5
heading-6 Encabezado 6
headphone-off Audífonos tachados
headphones Audífonos
headset Audífonos con micrófono
heart Corazón
heart-crack Corazón roto
heart-handshake Corazón con apretón de manos
heart-minus Corazón con signo menos
heart-off Corazón tachado
heart-plus Corazón con signo más
heart-pulse Corazón con pulso
heart-x Corazón con X
heater Calefactor
helicopter Helicóptero
hexagon Hexágono
highlighter Resaltador
hop Lúpulo
hop-off Sin lúpulo
hospital Hospital
hotel Hotel
hourglass Reloj de arena
hourglass-cog Reloj de arena con engranaje
house Casa
house-heart Casa con corazón
house-plug Casa con enchufe
house-plus Casa con signo más
house-wifi Casa con Wi-Fi
houses Casas
ice-cream-bowl Copa de helado
ice-cream-cone Cono de helado
id-card Tarjeta de identificación
id-card-lanyard Tarjeta de identificación con cordón
image Imagen
image-down Imagen con flecha abajo
image-minus Imagen con signo menos
image-off Imagen tachada
image-play Imagen con símbolo de reproducir
image-plus Imagen con signo más
image-up Imagen con flecha arriba
image-upscale Ampliar imagen
images Imágenes
import Importar
inbox Bandeja de entrada
indian-rupee Rupia india
infinity Símbolo de infinito
info Información
inspection-panel Panel de inspección
italic Cursiva
iteration-ccw Iteración en sentido antihorario
iteration-cw Iteración en sentido horario
iv-bag Bolsa de suero
japanese-yen Yen japonés
joystick Joystick
kanban Kanban
kayak Kayak
key Llave
key-round Llave redonda
key-square Llave cuadrada
keyboard Teclado
keyboard-music Teclado con música
keyboard-off Teclado tachado
lamp Lámpara
lamp-ceiling Lámpara de techo
lamp-desk Lámpara de escritorio
lamp-floor Lámpara de pie
lamp-wall-down Lámpara de pared hacia abajo
lamp-wall-up Lámpara de pared hacia arriba
land-plot Parcela
landmark Monumento
languages Idiomas
laptop Computadora portátil
laptop-minimal Computadora portátil minimalista
laptop-minimal-check Computadora portátil minimalista con marca de verificación
lasso Lazo
lasso-select Seleccionar con lazo
layer-arrow-down Capa con flecha abajo
layer-arrow-up Capa con flecha arriba
layers Capas
layers-2 Capas 2
layers-arrow-down Capas con flecha abajo
layers-arrow-up Capas con flecha arriba
layers-minus Capas con signo menos
layers-plus Capas con signo más
layout-arrow-down Disposición con flecha abajo
layout-arrow-right Disposición con flecha derecha
layout-dashboard Disposición de panel de control
layout-freeform Disposición libre
layout-grid Disposición en cuadrícula
layout-list Disposición en lista
layout-panel-left Disposición con panel izquierdo
layout-panel-top Disposición con panel superior
layout-template Plantilla de disposición
leaf Hoja
leafy-green Verdura de hoja
lectern Atril
lens-concave Lente cóncava
lens-convex Lente convexa
library Biblioteca
library-big Biblioteca grande
life-buoy Salvavidas
ligature Ligadura
lightbulb Foco
lightbulb-off Foco tachado
lighthouse Faro
line-dot-right-horizontal Línea horizontal con punto a la derecha
line-squiggle Línea ondulada
line-style Estilo de línea
link Enlace
link-2 Enlace 2
link-2-off Enlace 2 tachado
list Lista
list-check Lista con marca de verificación
list-checks Lista de verificación
list-chevrons-down-up Lista con chevrones abajo y arriba
list-chevrons-up-down Lista con chevrones arriba y abajo
list-clock Lista con reloj
list-collapse Contraer lista
list-end Final de la lista
list-filter Filtrar lista
list-filter-plus Filtrar lista con signo más
list-indent-decrease Reducir sangría de la lista
list-indent-increase Aumentar sangría de la lista
list-minus Lista con signo menos
list-music Lista con música
list-ordered Lista ordenada
list-plus Lista con signo más
list-restart Reiniciar lista
list-sort-ascending Ordenar lista de forma ascendente
list-sort-descending Ordenar lista de forma descendente
list-start Principio de la lista
list-todo Lista de tareas
list-tree Lista en árbol
list-video Lista de videos
list-x Lista con X
loader Cargador
loader-circle Cargador circular
loader-pinwheel Cargador de molinillo
locate Localizar
locate-fixed Localización fijada
locate-off Localizar tachado
lock Candado
lock-keyhole Candado con ojo de cerradura
lock-keyhole-open Candado abierto con ojo de cerradura
lock-open Candado abierto
log-in Iniciar sesión
log-out Cerrar sesión
logs Registros
lollipop Paleta de caramelo
luggage Equipaje
magnet Imán
mail Correo
mail-badge Correo con insignia
mail-check Correo con marca de verificación
mail-clock Correo con reloj
mail-minus Correo con signo menos
mail-open Correo abierto
mail-pen Correo con pluma
mail-plus Correo con signo más
mail-question-mark Correo con signo de interrogación
mail-search Correo con lupa
mail-warning Correo con advertencia
mail-x Correo con X
mailbox Buzón
mails Pila de correo
map Mapa
map-minus Mapa con signo menos
map-pin Marcador de mapa
map-pin-check Marcador de mapa con marca de verificación
map-pin-check-inside Marcador de mapa con marca de verificación dentro
map-pin-house Marcador de mapa con casa
map-pin-minus Marcador de mapa con signo menos
map-pin-minus-inside Marcador de mapa con signo menos dentro
map-pin-off Marcador de mapa tachado
map-pin-pen Marcador de mapa con pluma
map-pin-plus Marcador de mapa con signo más
map-pin-plus-inside Marcador de mapa con signo más dentro
map-pin-search Marcador de mapa con lupa
map-pin-x Marcador de mapa con X
map-pin-x-inside Marcador de mapa con X dentro
map-pinned Mapa con marcador
map-plus Mapa con signo más
mars Marte
mars-stroke Marte con trazo
martini Martini
maximize Maximizar
maximize-2 Maximizar 2
medal Medalla
megaphone Megáfono
megaphone-off Megáfono tachado
memory-stick Módulo de memoria
menu Menú
merge Fusionar ramas
message-circle Mensaje redondo
message-circle-check Mensaje redondo con marca de verificación
message-circle-code Mensaje redondo con código
message-circle-dashed Mensaje redondo discontinuo
message-circle-dashed-check Mensaje redondo discontinuo con marca de verificación
message-circle-heart Mensaje redondo con corazón
message-circle-more Mensaje redondo con puntos
message-circle-off Mensaje redondo tachado
message-circle-plus Mensaje redondo con signo más
message-circle-question-mark Mensaje redondo con signo de interrogación
message-circle-reply Mensaje redondo con respuesta
message-circle-warning Mensaje redondo con advertencia
message-circle-x Mensaje redondo con X
message-square Mensaje cuadrado
message-square-check Mensaje cuadrado con marca de verificación
message-square-code Mensaje cuadrado con código
message-square-dashed Mensaje cuadrado discontinuo
message-square-diff Mensaje cuadrado con diferencias
message-square-dot Mensaje cuadrado con punto
message-square-heart Mensaje cuadrado con corazón
message-square-lock Mensaje cuadrado con candado
message-square-more Mensaje cuadrado con puntos
message-square-off Mensaje cuadrado tachado
message-square-plus Mensaje cuadrado con signo más
message-square-quote Mensaje cuadrado con cita
message-square-reply Mensaje cuadrado con respuesta
message-square-share Mensaje cuadrado con compartir
message-square-text Mensaje cuadrado con texto
message-square-warning Mensaje cuadrado con advertencia
message-square-x Mensaje cuadrado con X
messages-circle Mensajes redondos
messages-square Mensajes cuadrados
metronome Metrónomo
mic Micrófono
mic-audio-lines Micrófono con líneas de audio
mic-off Micrófono tachado
mic-signal Micrófono con señal
mic-vocal Micrófono de voz
microchip Microchip
microscope Microscopio
microwave Microondas
midi-port Puerto MIDI
milestone Hito
milk Leche
milk-off Sin leche
minimize Minimizar
minimize-2 Minimizar 2
minus Signo menos
mirror-rectangular Espejo rectangular
mirror-round Espejo redondo
monitor Monitor
monitor-check Monitor con marca de verificación
monitor-cloud Monitor con nube
monitor-cog Monitor con engranaje
monitor-dot Monitor con punto
monitor-down Monitor con flecha abajo
monitor-off Monitor tachado
monitor-pause Monitor con símbolo de pausa
monitor-pc Monitor de PC
monitor-play Monitor con símbolo de reproducir
monitor-smartphone Monitor y celular
monitor-speaker Monitor con bocina
monitor-stop Monitor con símbolo de detener
monitor-up Monitor con flecha arriba
monitor-x Monitor con X
moon Luna
moon-star Luna con estrella
mop Trapeador
mop-sparkles Trapeador con destellos
mosque Mezquita
motorbike Motocicleta
mountain Montaña
mountain-snow Montaña con nieve
mouse Mouse
mouse-left Botón izquierdo del mouse
mouse-off Mouse tachado
mouse-pointer Puntero
mouse-pointer-2 Puntero 2
mouse-pointer-2-off Puntero 2 tachado
mouse-pointer-ban Puntero con señal de prohibido
mouse-pointer-click Puntero haciendo clic
mouse-right Botón derecho del mouse
mouth Boca
mouth-off Boca silenciada
move Mover
move-3d Mover en 3D
move-diagonal Mover en diagonal
move-diagonal-2 Mover en diagonal 2
move-down Mover abajo
move-down-left Mover abajo a la izquierda
move-down-right Mover abajo a la derecha
move-horizontal Mover horizontalmente
move-left Mover a la izquierda
move-right Mover a la derecha
move-up Mover arriba
move-up-left Mover arriba a la izquierda
move-up-right Mover arriba a la derecha
move-vertical Mover verticalmente
music Música
music-2 Música 2
music-3 Música 3
music-4 Música 4
navigation Navegación
navigation-2 Navegación 2
navigation-2-off Navegación 2 tachada
navigation-off Navegación tachada
network Red
newspaper Periódico
nfc NFC
non-binary No binario
notebook Cuaderno
notebook-dot Cuaderno con punto
notebook-pen Cuaderno con pluma
notebook-tabs Cuaderno con pestañas
notebook-text Cuaderno con texto
notepad-text Bloc de notas con texto
notepad-text-dashed Bloc de notas discontinuo con texto
nut Nuez
nut-off Sin nueces
octagon Octógono
octagon-alert Octógono con alerta
octagon-minus Octógono con signo menos
octagon-pause Octógono con símbolo de pausa
octagon-x Octógono con X
omega Omega
option Tecla Opción
orbit Órbita
origami Origami
package Paquete
package-2 Paquete 2
package-check Paquete con marca de verificación
package-minus Paquete con signo menos
package-open Paquete abierto
package-plus Paquete con signo más
package-search Paquete con lupa
package-x Paquete con X
paint-bucket Cubeta de pintura
paint-roller Rodillo de pintura
paintbrush Pincel
paintbrush-vertical Pincel vertical
palette Paleta
panda Panda
panel-bottom Panel inferior
panel-bottom-close Cerrar panel inferior
panel-bottom-dashed Panel inferior discontinuo
panel-bottom-open Abrir panel inferior
panel-left Panel izquierdo
panel-left-close Cerrar panel izquierdo
panel-left-dashed Panel izquierdo discontinuo
panel-left-open Abrir panel izquierdo
panel-left-right-dashed Paneles izquierdo y derecho discontinuos
panel-right Panel derecho
panel-right-close Cerrar panel derecho
panel-right-dashed Panel derecho discontinuo
panel-right-open Abrir panel derecho
panel-top Panel superior
panel-top-bottom-dashed Paneles superior e inferior discontinuos
panel-top-close Cerrar panel superior
panel-top-dashed Panel superior discontinuo
panel-top-open Abrir panel superior
panels-left-bottom Paneles izquierdo e inferior
panels-right-bottom Paneles derecho e inferior
panels-top-left Paneles superior e izquierdo
paper-bag Bolsa de papel
paperclip Clip
parasol Sombrilla
parentheses Paréntesis
park Parque
parking-meter Parquímetro
party-popper Lanzador de confeti
pause Pausa
paw-print Huella de pata
pc-case Torre de computadora
pen Pluma
pen-line Pluma con línea
pen-off Pluma tachada
pen-tool Herramienta Pluma
pencil Lápiz
pencil-line Lápiz con línea
pencil-off Lápiz tachado
pencil-ruler Lápiz y regla
pencil-sparkles Lápiz con destellos
pentagon Pentágono
percent Porcentaje
person-standing Persona de pie
phi Fi
philippine-peso Peso filipino
phone Teléfono
phone-call Llamada de teléfono
phone-forwarded Llamada desviada
phone-incoming Llamada entrante
phone-missed Llamada perdida
phone-off Teléfono tachado
phone-outgoing Llamada saliente
pi Pi
piano Piano
pickaxe Pico
picture-in-picture Imagen dentro de imagen
picture-in-picture-2 Imagen dentro de imagen 2
piggy-bank Alcancía de cerdito
pilcrow Calderón
pilcrow-left Calderón izquierda
pilcrow-right Calderón derecha
pill Píldora
pill-bottle Frasco de píldoras
pin Tachuela
pin-off Tachuela tachada
pipette Cuentagotas
pizza Pizza
plane Avión
plane-landing Avión aterrizando
plane-takeoff Avión despegando
plant-pot Maceta
play Reproducir
play-off Reproducir tachado
playing-card Naipe
playing-cards Naipes
playing-cards-fan Abanico de naipes
plug Enchufe
plug-2 Enchufe 2
plug-zap Enchufe con rayo
plus Signo más
pocket-knife Navaja
podium Podio
pointer Puntero de mano
pointer-off Puntero de mano tachado
popcorn Palomitas
popsicle Paleta helada
pound-sterling Libra esterlina
power Encendido
power-off Encendido tachado
presentation Presentación
printer Impresora
printer-check Impresora con marca de verificación
printer-x Impresora con X
projector Proyector
proportions Proporciones
puzzle Rompecabezas
pyramid Pirámide
qr-code Código QR
quote Cita
rabbit Conejo
radar Radar
radiation Radiación
radical Raíz cuadrada
radio Radio
radio-off Radio tachado
radio-receiver Receptor de radio
radio-tower Torre de radio
radius Radio de un círculo
rainbow Arcoíris
rat Rata
ratio Relación de aspecto
receipt Recibo
receipt-cent Recibo con centavo
receipt-euro Recibo con euro
receipt-indian-rupee Recibo con rupia india
receipt-japanese-yen Recibo con yen japonés
receipt-pound-sterling Recibo con libra esterlina
receipt-russian-ruble Recibo con rublo ruso
receipt-swiss-franc Recibo con franco suizo
receipt-text Recibo con texto
receipt-turkish-lira Recibo con lira turca
rectangle-circle Rectángulo con círculo
rectangle-ellipsis Rectángulo con puntos suspensivos
rectangle-goggles Lentes rectangulares
rectangle-horizontal Rectángulo horizontal
rectangle-vertical Rectángulo vertical
recycle Reciclar
redo Rehacer
redo-2 Rehacer 2
redo-dot Rehacer con punto
refresh-ccw Actualizar en sentido antihorario
refresh-ccw-dot Actualizar en sentido antihorario con punto
refresh-cw Actualizar en sentido horario
refresh-cw-off Actualizar en sentido horario tachado
refrigerator Refrigerador
regex Expresión regular
remove-formatting Quitar formato
repeat Repetir
repeat-1 Repetir una vez
repeat-2 Volver a publicar
repeat-off Repetir tachado
replace Reemplazar
replace-all Reemplazar todo
reply Responder
reply-all Responder a todos
rewind Rebobinar
ribbon Lazo de cinta
road Carretera
robot-arm Brazo robótico
robot-vacuum Aspiradora robot
rocket Cohete
rocking-chair Mecedora
roller-coaster Montaña rusa
rose Rosa
rotate-3d Girar en 3D
rotate-ccw Girar en sentido antihorario
rotate-ccw-clock Girar en sentido antihorario con reloj
rotate-ccw-key Girar en sentido antihorario con llave
rotate-ccw-square Girar cuadrado en sentido antihorario
rotate-cw Girar en sentido horario
rotate-cw-fading-clock Reloj difuminado en sentido horario
rotate-cw-square Girar cuadrado en sentido horario
route Ruta
route-off Ruta tachada
router Router
rows-2 2 filas
rows-3 3 filas
rows-4 4 filas
rss RSS
ruler Regla
ruler-dimension-line Regla con línea de medida
russian-ruble Rublo ruso
sailboat Velero
salad Ensalada
sandwich Sándwich
satellite Satélite
satellite-dish Antena parabólica
saudi-riyal Riyal saudita
save Guardar
save-all Guardar todo
save-check Guardar con marca de verificación
save-off Guardar tachado
save-pen Guardar con pluma
save-plus Guardar con signo más
scale Balanza
scale-3d Escalar en 3D
scaling Escalado
scan Escanear
scan-barcode Escanear código de barras
scan-box Escanear caja
scan-eye Escanear ojo
scan-face Escanear cara
scan-heart Escanear corazón
scan-line Escanear línea
scan-qr-code Escanear código QR
scan-search Escanear con lupa
scan-square Escanear cuadrado
scan-text Escanear texto
school Escuela
scissors Tijeras
scissors-line-dashed Tijeras con línea discontinua
scooter Scooter
screen-share Compartir pantalla
screen-share-off Compartir pantalla tachado
scroll Pergamino
scroll-text Pergamino con texto
search Lupa
search-alert Lupa con alerta
search-check Lupa con marca de verificación
search-code Lupa con código
search-slash Lupa con barra diagonal
search-x Lupa con X
section Signo de sección
send Enviar
send-horizontal Enviar horizontalmente
send-to-back Colocar al fondo
separator-horizontal Separador horizontal
separator-vertical Separador vertical
server Servidor
server-cog Servidor con engranaje
server-crash Falla del servidor
server-off Servidor tachado
server-plus Servidor con signo más
settings Configuración
settings-2 Configuración 2
shapes Figuras
share Compartir
share-2 Compartir 2
sheet Hoja de cálculo
shell Concha
shelving-unit Estantería
shield Escudo
shield-alert Escudo con alerta
shield-ban Escudo con señal de prohibido
shield-check Escudo con marca de verificación
shield-cog Escudo con engranaje
shield-cog-corner Escudo con engranaje en la esquina
shield-ellipsis Escudo con puntos suspensivos
shield-half Medio escudo
shield-keyhole Escudo con ojo de cerradura
shield-lock Escudo con candado
shield-minus Escudo con signo menos
shield-off Escudo tachado
shield-plus Escudo con signo más
shield-question-mark Escudo con signo de interrogación
shield-user Escudo con usuario
shield-x Escudo con X
ship Barco
ship-cargo Barco de carga
ship-wheel Timón
shirt Camiseta
shopping-bag Bolsa de compras
shopping-basket Canasta de compras
shopping-cart Carrito de compras
shopping-cart-minus Carrito de compras con signo menos
shopping-cart-plus Carrito de compras con signo más
shovel Pala
shower-head Regadera
shredder Trituradora de papel
shrimp Camarón
shrimp-off Sin camarones
shrink Reducir
shrub Arbusto
shuffle Orden aleatorio
sigma Sigma
signal Señal
signal-high Señal alta
signal-low Señal baja
signal-medium Señal media
signal-zero Sin señal
signature Firma
signpost Poste indicador
signpost-big Poste indicador grande
siren Sirena
skip-back Saltar atrás
skip-forward Saltar adelante
skull Calavera
slash Barra diagonal
slice Cúter
sliders-horizontal Controles deslizantes horizontales
sliders-vertical Controles deslizantes verticales
smartphone Celular
smartphone-charging Celular cargándose
smartphone-nfc Celular con NFC
snail Caracol
snowflake Copo de nieve
soap-dispenser-droplet Dispensador de jabón con gota
sofa Sofá
solar-panel Panel solar
soup Sopa
space Espacio
spade Pica de naipe
sparkle Destello
sparkles Destellos
speaker Bocina
speech Persona hablando
spell-check Revisión ortográfica
spell-check-2 Revisión ortográfica 2
spline Curva
spline-pointer Curva con puntero
split Dividir
spool Carrete de hilo
sport-shoe Tenis
spotlight Reflector
spray-can Aerosol
sprout Brote
square Cuadrado
square-activity Cuadrado con actividad
square-arrow-down Cuadrado con flecha abajo
square-arrow-down-left Cuadrado con flecha abajo a la izquierda
square-arrow-down-right Cuadrado con flecha abajo a la derecha
square-arrow-left Cuadrado con flecha izquierda
square-arrow-out-down-left Cuadrado con flecha saliente abajo a la izquierda
square-arrow-out-down-right Cuadrado con flecha saliente abajo a la derecha
square-arrow-out-up-left Cuadrado con flecha saliente arriba a la izquierda
square-arrow-out-up-right Cuadrado con flecha saliente arriba a la derecha
square-arrow-right Cuadrado con flecha derecha
square-arrow-right-enter Cuadrado con flecha derecha entrante
square-arrow-right-exit Cuadrado con flecha derecha saliente
square-arrow-up Cuadrado con flecha arriba
square-arrow-up-left Cuadrado con flecha arriba a la izquierda
square-arrow-up-right Cuadrado con flecha arriba a la derecha
square-asterisk Cuadrado con asterisco
square-bookmark Cuadrado con marcador
square-bottom-dashed-scissors Cuadrado con base discontinua y tijeras
square-centerline-dashed-horizontal Cuadrado con línea central vertical discontinua
square-centerline-dashed-vertical Cuadrado con línea central horizontal discontinua
square-chart-gantt Cuadrado con diagrama de Gantt
square-check Cuadrado con marca de verificación
square-check-big Cuadrado con marca de verificación grande
square-chevron-down Cuadrado con chevrón abajo
square-chevron-left Cuadrado con chevrón izquierda
square-chevron-right Cuadrado con chevrón derecha
square-chevron-up Cuadrado con chevrón arriba
square-code Cuadrado con código
square-dashed Cuadrado discontinuo
square-dashed-bottom Cuadrado con base discontinua
square-dashed-bottom-code Cuadrado con base discontinua y código
square-dashed-kanban Cuadrado discontinuo con kanban
square-dashed-mouse-pointer Cuadrado discontinuo con puntero
square-dashed-text Cuadrado discontinuo con texto
square-dashed-top-solid Cuadrado discontinuo con borde superior continuo
square-dimensions Cuadrado con medidas
square-divide Cuadrado con signo de división
square-dot Cuadrado con punto
square-equal Cuadrado con signo igual
square-exclamation-point Cuadrado con alerta
square-function Cuadrado con función
square-kanban Cuadrado con kanban
square-library Cuadrado con biblioteca
square-m Cuadrado con M
square-menu Cuadrado con menú
square-minus Cuadrado con signo menos
square-mouse-pointer Cuadrado con puntero
square-off Cuadrado tachado
square-parking Señal cuadrada de estacionamiento
square-parking-off Señal cuadrada de prohibido estacionar
square-pause Cuadrado con símbolo de pausa
square-pen Cuadrado con pluma
square-percent Cuadrado con porcentaje
square-pi Cuadrado con pi
square-pilcrow Cuadrado con calderón
square-play Cuadrado con símbolo de reproducir
square-plus Cuadrado con signo más
square-power Cuadrado con encendido
square-radical Cuadrado con raíz cuadrada
square-round-corner Cuadrado con esquina redonda
square-scissors Cuadrado con tijeras
square-sigma Cuadrado con sigma
square-slash Cuadrado con barra diagonal
square-split-horizontal Cuadrado dividido horizontalmente
square-split-vertical Cuadrado dividido verticalmente
square-square Cuadrado con cuadrado
square-stack Pila de cuadrados
square-star Cuadrado con estrella
square-stop Cuadrado con símbolo de detener
square-terminal Cuadrado con terminal
square-text Cuadrado con texto
square-user Cuadrado con usuario
square-user-round Cuadrado con usuario redondo
square-x Cuadrado con X
squares-exclude Excluir cuadrados
squares-intersect Cruzar cuadrados
squares-subtract Sustraer cuadrados
squares-unite Unir cuadrados
squircle Cuadrado redondo
squircle-dashed Cuadrado redondo discontinuo
squirrel Ardilla
stamp Sello
star Estrella
star-check Estrella con marca de verificación
star-half Media estrella
star-minus Estrella con signo menos
star-off Estrella tachada
star-plus Estrella con signo más
star-x Estrella con X
step-back Paso atrás
step-forward Paso adelante
stethoscope Estetoscopio
sticker Sticker
sticky-note Nota adhesiva
sticky-note-check Nota adhesiva con marca de verificación
sticky-note-minus Nota adhesiva con signo menos
sticky-note-off Nota adhesiva tachada
sticky-note-plus Nota adhesiva con signo más
sticky-note-x Nota adhesiva con X
sticky-notes Notas adhesivas
stone Piedra
store Tienda
stretch-horizontal Estirar horizontalmente
stretch-vertical Estirar verticalmente
strikethrough Tachado
subscript Subíndice
summary Resumen
sun Sol
sun-dim Sol tenue
sun-medium Sol medio
sun-moon Sol y luna
sun-snow Sol y nieve
sunrise Amanecer
sunset Atardecer
superscript Superíndice
swatch-book Muestrario
swiss-franc Franco suizo
switch-camera Cambiar de cámara
sword Espada
swords Espadas
syringe Jeringa
table Tabla
table-2 Tabla 2
table-cells-merge Combinar celdas de tabla
table-cells-split Dividir celdas de tabla
table-columns-split Dividir columnas de tabla
table-of-contents Índice
table-properties Propiedades de la tabla
table-rows-split Dividir filas de tabla
tablet Tableta
tablet-smartphone Tableta y celular
tablets Pastillas
tag Etiqueta
tag-plus Etiqueta con signo más
tag-x Etiqueta con X
tags Etiquetas
tally-1 Conteo 1
tally-2 Conteo 2
tally-3 Conteo 3
tally-4 Conteo 4
tally-5 Conteo 5
tangent Tangente
target Tiro al blanco
telescope Telescopio
tent Tienda de campaña
tent-tree Tienda de campaña con árbol
terminal Terminal
test-tube Tubo de ensayo
test-tube-diagonal Tubo de ensayo en diagonal
test-tubes Tubos de ensayo
text-align-center Centrar texto
text-align-end Alinear texto al final
text-align-justify Justificar texto
text-align-start Alinear texto al principio
text-cursor Cursor de texto
text-cursor-input Entrada con cursor de texto
text-initial Letra capitular
text-quote Texto con cita
text-search Texto con lupa
text-wrap Ajuste de texto
theater Teatro
thermometer Termómetro
thermometer-snowflake Termómetro con copo de nieve
thermometer-sun Termómetro con sol
thumbs-down Pulgar hacia abajo
thumbs-up Pulgar hacia arriba
tic-tac-toe Tres en línea
ticket Boleto
ticket-check Boleto con marca de verificación
ticket-minus Boleto con signo menos
ticket-percent Boleto con porcentaje
ticket-plus Boleto con signo más
ticket-slash Boleto con barra diagonal
ticket-x Boleto con X
tickets Boletos
tickets-plane Boletos de avión
timeline Línea de tiempo
timer Temporizador
timer-off Temporizador tachado
timer-reset Reiniciar temporizador
toggle-left Interruptor a la izquierda
toggle-right Interruptor a la derecha
toilet Inodoro
tool-case Estuche de herramientas
toolbox Caja de herramientas
toothbrush Cepillo de dientes
toothbrush-sparkles Cepillo de dientes con destellos
tornado Tornado
torus Toro geométrico
touchpad Panel táctil
touchpad-off Panel táctil tachado
towel-rack Toallero
tower-control Torre de control
toy-brick Ladrillo de juguete
tractor Tractor
traffic-cone Cono de tráfico
trailer Remolque
train-front Tren de frente
train-front-tunnel Tren en un túnel
train-track Vía de tren
tram-front Tranvía de frente
transgender Transgénero
trash Basurero
trash-off Basurero tachado
tree-deciduous Árbol de hoja caduca
tree-palm Palmera
tree-pine Pino
trees Árboles
trending-down Tendencia a la baja
trending-up Tendencia al alza
trending-up-down Tendencia al alza y a la baja
triangle Triángulo
triangle-alert Triángulo con alerta
triangle-dashed Triángulo discontinuo
triangle-right Triángulo rectángulo
triangles-centerline-dashed-horizontal Triángulos con línea central horizontal discontinua
triangles-centerline-dashed-vertical Triángulos con línea central vertical discontinua
trophy Trofeo
truck Camión
truck-electric Camión eléctrico
turkish-lira Lira turca
turntable Tocadiscos
turtle Tortuga
tv TV
tv-minimal TV minimalista
tv-minimal-play TV minimalista con símbolo de reproducir
type Tipografía
type-outline Tipografía con contorno
umbrella Paraguas
umbrella-off Paraguas tachado
underline Subrayado
undo Deshacer
undo-2 Deshacer 2
undo-dot Deshacer con punto
unfold-horizontal Desplegar horizontalmente
unfold-vertical Desplegar verticalmente
ungroup Desagrupar
university Universidad
unlink Desvincular
unlink-2 Desvincular 2
unplug Desconectar
upload Subir
usb USB
usb-c-port Puerto USB-C
user Usuario
user-check Usuario con marca de verificación
user-cog Usuario con engranaje
user-group Grupo de usuarios
user-key Usuario con llave
user-lock Usuario con candado
user-minus Usuario con signo menos
user-pen Usuario con pluma
user-plus Usuario con signo más
user-round Usuario redondo
user-round-arrow-left Usuario redondo con flecha izquierda
user-round-check Usuario redondo con marca de verificación
user-round-cog Usuario redondo con engranaje
user-round-group Grupo de usuarios redondos
user-round-key Usuario redondo con llave
user-round-minus Usuario redondo con signo menos
user-round-pen Usuario redondo con pluma
user-round-plus Usuario redondo con signo más
user-round-search Usuario redondo con lupa
user-round-x Usuario redondo con X
user-search Usuario con lupa
user-shield Usuario con escudo
user-star Usuario con estrella
user-x Usuario con X
users Usuarios
users-round Usuarios redondos
utensils Cubiertos
utensils-crossed Cubiertos cruzados
utility-pole Poste eléctrico
van Camioneta
variable Variable
vault Caja fuerte
vector-polygon Polígono vectorial
vector-square Cuadrado vectorial
vegan Vegano
venetian-mask Antifaz veneciano
venus Venus
venus-and-mars Venus y Marte
vibrate Vibrar
vibrate-off Vibrar tachado
video Video
video-off Video tachado
videotape Cinta de video
view Vista
virus Virus
virus-off Sin virus
voicemail Buzón de voz
volleyball Voleibol
volume Volumen
volume-1 Volumen 1
volume-2 Volumen 2
volume-off Volumen tachado
volume-x Volumen con X
vote Votar
wallet Billetera
wallet-cards Billetera con tarjetas
wallet-minimal Billetera minimalista
wallpaper Fondo de pantalla
wand Varita mágica
wand-sparkles Varita mágica con destellos
warehouse Almacén
washing-machine Lavadora
watch Reloj de pulsera
waves-arrow-down Olas con flecha abajo
waves-arrow-up Olas con flecha arriba
waves-horizontal Olas horizontales
waves-ladder Piscina
waves-vertical Olas verticales
waypoints Puntos de ruta
webcam Cámara web
webcam-off Cámara web tachada
webhook Webhook
webhook-off Webhook tachado
weight Pesa
weight-tilde Pesa con virgulilla
wheat Trigo
wheat-off Sin trigo
whistle Silbato
whole-word Palabra completa
wifi Wi-Fi
wifi-cog Wi-Fi con engranaje
wifi-high Wi-Fi con señal alta
wifi-low Wi-Fi con señal baja
wifi-off Wi-Fi tachado
wifi-pen Wi-Fi con pluma
wifi-sync Wi-Fi con sincronización
wifi-zero Wi-Fi con señal cero
wind Viento
wind-arrow-down Viento con flecha abajo
wine Vino
wine-off Sin vino
workflow Flujo de trabajo
worm Gusano
wrench Llave inglesa
wrench-off Llave inglesa tachada
x X
x-line-top X con línea encima
zap Rayo
zap-off Rayo tachado
zodiac-aquarius Signo de Acuario
zodiac-aries Signo de Aries
zodiac-cancer Signo de Cáncer
zodiac-capricorn Signo de Capricornio
zodiac-gemini Signo de Géminis
zodiac-leo Signo de Leo
zodiac-libra Signo de Libra
zodiac-ophiuchus Signo de Ofiuco
zodiac-pisces Signo de Piscis
zodiac-sagittarius Signo de Sagitario
zodiac-scorpio Signo de Escorpio
zodiac-taurus Signo de Tauro
zodiac-virgo Signo de Virgo
zoom-in Acercar
zoom-out Alejar
`;
