/** The names of icons and their categories. */
import type { Section } from '../english.ts';

/**
 * Builds the Spanish `iconLibrary` section: a plain table of category labels, ready as soon as the
 * function returns, and a `names` getter that parses the `WRITTEN_NAMES` text into a lookup from
 * icon id to Spanish name on first read. The getter and the `names` variable form a closure, so
 * each call of this function has a cache of its own and two sections never share a parsed table.
 * `WRITTEN_NAMES` is a `const` declared below this function, which works because only the getter
 * touches it; reading `names` before the module has finished evaluating would throw a
 * ReferenceError.
 */
export const iconNamesText: Section<'iconLibrary'> = () => {
  // Holds the parsed table for this one section and stays `undefined` until the getter is first
  // read. `undefined` is what marks the table as not yet built, because `??=` in the getter parses
  // only while the variable is null or undefined. Nothing resets it, so the table lives as long as
  // the returned section does.
  let names: Readonly<Record<string, string>> | undefined;
  // `categories` is ordinary data, while `names` is an accessor, and the delay depends on it
  // staying one. Spreading `iconLibrary`, passing it as a source to `Object.assign` or serialising
  // it reads the getter, which parses the whole list at once; a copy made by spreading then holds
  // a plain value in its place. Copying only the outer object keeps the same `iconLibrary`
  // reference and does not trigger the parse. Category keys containing a hyphen, such as
  // `food-beverage`, need their quotes.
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
        cursors: 'Cursores',
        design: 'Diseño',
        development: 'Desarrollo',
        devices: 'Dispositivos',
        emoji: 'Emoji',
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
        social: 'Redes sociales',
        sports: 'Deportes',
        sustainability: 'Sostenibilidad',
        text: 'Texto',
        time: 'Tiempo',
        tools: 'Herramientas',
        transportation: 'Transporte',
        travel: 'Viajes',
        weather: 'Meteorología',
      },
      /** Made when somebody looks for an icon: most windows never do. */
      get names() {
        // The first read parses and stores; later reads return the same object, so callers share
        // it, and `Readonly` guards it only at compile time. `trim` drops the line breaks just
        // inside the backticks, which would otherwise add an entry with an empty key. Each line
        // splits at its first space, and the capture group keeps the rest whole: `alarm-clock-off
        // Despertador tachado` gives `['alarm-clock-off', 'Despertador tachado']`, whereas
        // `split(' ', 2)` would lose `tachado`. The limit of 2 drops the empty string left after
        // the match. A line without a space would map its id to `undefined`, and a repeated id
        // would keep its last name.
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
a-large-small Letra A grande y pequeña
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
ampersand Ampersand
ampersands Ampersand doble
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
arrow-big-down Flecha grande abajo
arrow-big-down-dash Flecha grande abajo con raya
arrow-big-left Flecha grande izquierda
arrow-big-left-dash Flecha grande izquierda con raya
arrow-big-right Flecha grande derecha
arrow-big-right-dash Flecha grande derecha con raya
arrow-big-up Flecha grande arriba
arrow-big-up-dash Flecha grande arriba con raya
arrow-down Flecha abajo
arrow-down-0-1 Flecha abajo de 0 a 1
arrow-down-1-0 Flecha abajo de 1 a 0
arrow-down-a-z Flecha abajo de A a Z
arrow-down-from-line Flecha abajo desde una línea
arrow-down-left Flecha abajo a la izquierda
arrow-down-narrow-wide Flecha abajo de estrecho a ancho
arrow-down-right Flecha abajo a la derecha
arrow-down-to-dot Flecha abajo hasta un punto
arrow-down-to-line Flecha abajo hasta una línea
arrow-down-up Flechas abajo y arriba
arrow-down-wide-narrow Flecha abajo de ancho a estrecho
arrow-down-z-a Flecha abajo de Z a A
arrow-left Flecha izquierda
arrow-left-from-line Flecha izquierda desde una línea
arrow-left-right Flechas izquierda y derecha
arrow-left-to-line Flecha izquierda hasta una línea
arrow-right Flecha derecha
arrow-right-from-line Flecha derecha desde una línea
arrow-right-left Flechas derecha e izquierda
arrow-right-to-line Flecha derecha hasta una línea
arrow-up Flecha arriba
arrow-up-0-1 Flecha arriba de 0 a 1
arrow-up-1-0 Flecha arriba de 1 a 0
arrow-up-a-z Flecha arriba de A a Z
arrow-up-down Flechas arriba y abajo
arrow-up-from-dot Flecha arriba desde un punto
arrow-up-from-line Flecha arriba desde una línea
arrow-up-left Flecha arriba a la izquierda
arrow-up-narrow-wide Flecha arriba de estrecho a ancho
arrow-up-right Flecha arriba a la derecha
arrow-up-to-line Flecha arriba hasta una línea
arrow-up-wide-narrow Flecha arriba de ancho a estrecho
arrow-up-z-a Flecha arriba de Z a A
arrows-up-from-line Flechas arriba desde una línea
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
badge-alert Insignia con exclamación
badge-cent Insignia con centavo
badge-check Insignia con marca de verificación
badge-dollar-sign Insignia con signo del dólar
badge-euro Insignia con euro
badge-indian-rupee Insignia con rupia india
badge-info Insignia con información
badge-japanese-yen Insignia con yen japonés
badge-minus Insignia con signo menos
badge-percent Insignia con porcentaje
badge-plus Insignia con signo más
badge-pound-sterling Insignia con libra esterlina
badge-question-mark Insignia con interrogación
badge-russian-ruble Insignia con rublo ruso
badge-swiss-franc Insignia con franco suizo
badge-turkish-lira Insignia con lira turca
badge-x Insignia con X
baggage-claim Recogida de equipaje
balloon Globo
ban Prohibido
banana Plátano
bandage Tirita
banknote Billete
banknote-arrow-down Billete con flecha abajo
banknote-arrow-up Billete con flecha arriba
banknote-check Billete con marca de verificación
banknote-x Billete con X
barcode Código de barras
barrel Barril
baseline Línea base
bath Bañera
battery Batería
battery-charging Batería cargándose
battery-full Batería llena
battery-low Batería baja
battery-medium Batería media
battery-plus Batería con signo más
battery-warning Batería con advertencia
beaker Vaso de precipitados
bean Judía
bean-off Sin judías
bed Cama
bed-double Cama doble
bed-single Cama individual
beef Ternera
beef-off Sin ternera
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
between-horizontal-end Chevron entre filas desde la derecha
between-horizontal-start Chevron entre filas desde la izquierda
between-vertical-end Chevron entre columnas desde abajo
between-vertical-start Chevron entre columnas desde arriba
biceps-flexed Bíceps flexionado
bike Bicicleta
binary Binario
binoculars Prismáticos
biohazard Riesgo biológico
bird Pájaro
birdhouse Casita para pájaros
bitcoin Bitcoin
blend Fusionar
blender Batidora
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
book-alert Libro con exclamación
book-audio Audiolibro
book-bookmark Libro con marcador
book-check Libro con marca de verificación
book-copy Libro con copia
book-dashed Libro discontinuo
book-down Libro con flecha abajo
book-headphones Libro con auriculares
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
boom-box Radiocasete
bot Bot
bot-message-square Bot con bocadillo cuadrado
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
bug-play Insecto con reproducción
building Edificio
building-complex Complejo de edificios
building-complex-plus Complejo de edificios con signo más
bus Autobús
bus-front Autobús de frente
cable Cable
cable-car Teleférico
cake Tarta
cake-slice Porción de tarta
calculator Calculadora
calendar Calendario
calendar-1 Calendario 1
calendar-arrow-down Calendario con flecha abajo
calendar-arrow-up Calendario con flecha arriba
calendar-check Calendario con marca de verificación
calendar-check-2 Calendario con marca de verificación 2
calendar-chevrons-right Calendario con chevrons derecha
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
candy Caramelo
candy-cane Bastón de caramelo
candy-off Sin caramelos
cannabis Cannabis
cannabis-off Sin cannabis
captions Subtítulos
captions-off Subtítulos tachados
car Coche
car-battery Batería de coche
car-front Coche de frente
car-taxi-front Taxi de frente
caravan Caravana
card-sim Tarjeta SIM
carrot Zanahoria
carton Cartón de bebida
carton-off Sin lácteos
case-lower Minúsculas
case-sensitive Distinguir mayúsculas y minúsculas
case-upper Mayúsculas
cassette-tape Cinta de casete
cast Enviar a pantalla
castle Castillo
cat Gato
cctv Cámara de videovigilancia
cctv-off Cámara de videovigilancia tachada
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
chart-gantt Gráfica de Gantt
chart-line Gráfica de líneas
chart-network Gráfica de red
chart-no-axes-column Gráfica de columnas sin ejes
chart-no-axes-column-decreasing Gráfica de columnas decreciente sin ejes
chart-no-axes-column-increasing Gráfica de columnas creciente sin ejes
chart-no-axes-combined Gráfica combinada sin ejes
chart-no-axes-gantt Gráfica de Gantt sin ejes
chart-pie Gráfica de sectores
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
chevron-down Chevron abajo
chevron-first Chevron al principio
chevron-last Chevron al final
chevron-left Chevron izquierda
chevron-right Chevron derecha
chevron-up Chevron arriba
chevrons-down Chevrons abajo
chevrons-down-up Chevrons abajo y arriba
chevrons-left Chevrons izquierda
chevrons-left-right Chevrons izquierda y derecha
chevrons-left-right-ellipsis Chevrons izquierda y derecha con puntos suspensivos
chevrons-right Chevrons derecha
chevrons-right-left Chevrons derecha e izquierda
chevrons-up Chevrons arriba
chevrons-up-down Chevrons arriba y abajo
church Iglesia
cigarette Cigarrillo
cigarette-off Prohibido fumar
circle Círculo
circle-alert Círculo con exclamación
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
circle-chevron-down Círculo con chevron abajo
circle-chevron-left Círculo con chevron izquierda
circle-chevron-right Círculo con chevron derecha
circle-chevron-up Círculo con chevron arriba
circle-dashed Círculo discontinuo
circle-dashed-check Círculo discontinuo con marca de verificación
circle-divide Círculo con signo de división
circle-dollar-sign Círculo con signo del dólar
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
circle-parking Señal redonda de aparcamiento
circle-parking-off Señal redonda de prohibido aparcar
circle-pause Círculo con pausa
circle-percent Círculo con porcentaje
circle-pile Pila de círculos
circle-play Círculo con reproducción
circle-plus Círculo con signo más
circle-pound-sterling Círculo con libra esterlina
circle-power Círculo con encendido
circle-question-mark Círculo con interrogación
circle-slash Círculo con barra
circle-slash-2 Círculo con barra 2
circle-small Círculo pequeño
circle-star Círculo con estrella
circle-stop Círculo con parada
circle-user Círculo con usuario
circle-user-round Círculo con usuario redondeado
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
clipboard-pen Portapapeles con bolígrafo
clipboard-pen-line Portapapeles con bolígrafo y línea
clipboard-plus Portapapeles con signo más
clipboard-type Portapapeles con tipografía
clipboard-x Portapapeles con X
clock Reloj
clock-1 Reloj 1
clock-10 Reloj 10
clock-11 Reloj 11
clock-12 Reloj 12
clock-2 Reloj 2
clock-3 Reloj 3
clock-4 Reloj 4
clock-5 Reloj 5
clock-6 Reloj 6
clock-7 Reloj 7
clock-8 Reloj 8
clock-9 Reloj 9
clock-alert Reloj con exclamación
clock-arrow-down Reloj con flecha abajo
clock-arrow-left Reloj con flecha izquierda
clock-arrow-right Reloj con flecha derecha
clock-arrow-up Reloj con flecha arriba
clock-check Reloj con marca de verificación
clock-fading Reloj difuminado
clock-plus Reloj con signo más
closed-caption Subtítulos para sordos
cloud Nube
cloud-alert Nube con exclamación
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
computer Ordenador
concierge-bell Timbre de recepción
cone Cono
construction Obras
contact Contacto
contact-round Contacto redondeado
container Contenedor
contrast Contraste
cookie Galleta
cooking-pot Olla
copy Copiar
copy-check Copiar con marca de verificación
copy-minus Copiar con signo menos
copy-plus Copiar con signo más
copy-slash Copiar con barra
copy-x Copiar con X
copyleft Copyleft
copyright Copyright
corner-down-left Esquina abajo y a la izquierda
corner-down-right Esquina abajo y a la derecha
corner-left-down Esquina a la izquierda y abajo
corner-left-up Esquina a la izquierda y arriba
corner-right-down Esquina a la derecha y abajo
corner-right-up Esquina a la derecha y arriba
corner-up-left Esquina arriba y a la izquierda
corner-up-right Esquina arriba y a la derecha
cpu CPU
creative-commons Creative Commons
credit-card Tarjeta de crédito
credit-card-check Tarjeta de crédito con marca de verificación
credit-card-minus Tarjeta de crédito con signo menos
credit-card-plus Tarjeta de crédito con signo más
credit-card-reader Lector de tarjetas de crédito
credit-card-x Tarjeta de crédito con X
croissant Cruasán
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
dollar-sign Signo del dólar
dome Cúpula
donut Dónut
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
drumstick Muslo de pollo
dumbbell Mancuerna
ear Oreja
ear-off Oreja tachada
earth Tierra
earth-lock Tierra con candado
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
eraser Goma de borrar
ethernet-port Puerto Ethernet
euro Euro
ev-charger Cargador de vehículo eléctrico
expand Expandir
external-link Enlace externo
eye Ojo
eye-closed Ojo cerrado
eye-dashed Ojo discontinuo
eye-off Ojo tachado
face-angry Cara enfadada
face-expressionless Cara inexpresiva
face-grinning Cara sonriente
face-neutral Cara neutra
face-slightly-frowning Cara ligeramente triste
face-slightly-smiling Cara ligeramente sonriente
face-slightly-smiling-plus Cara ligeramente sonriente con signo más
factory Fábrica
fan Ventilador
fast-forward Avance rápido
feather Pluma
fence Valla
ferris-wheel Noria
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
file-chart-pie Archivo con gráfica de sectores
file-check Archivo con marca de verificación
file-check-corner Archivo con marca de verificación en la esquina
file-clock Archivo con reloj
file-code Archivo con código
file-code-corner Archivo con código en la esquina
file-cog Archivo con engranaje
file-diff Archivo con diferencias
file-digit Archivo con cifra
file-down Archivo con flecha abajo
file-exclamation-point Archivo con exclamación
file-headphone Archivo con auriculares
file-heart Archivo con corazón
file-image Archivo con imagen
file-input Entrada a archivo
file-key Archivo con llave
file-lock Archivo con candado
file-minus Archivo con signo menos
file-minus-corner Archivo con signo menos en la esquina
file-music Archivo con música
file-output Salida de archivo
file-pen Archivo con bolígrafo
file-pen-line Archivo con bolígrafo y línea
file-play Archivo con reproducción
file-plus Archivo con signo más
file-plus-corner Archivo con signo más en la esquina
file-question-mark Archivo con interrogación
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
file-video-camera Archivo con cámara de vídeo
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
folder-pen Carpeta con bolígrafo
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
forklift Carretilla elevadora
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
gamepad Mando de juego
gamepad-2 Mando de juego 2
gamepad-directional Cruceta de mando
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
git-commit-horizontal Commit de Git horizontal
git-commit-vertical Commit de Git vertical
git-compare Comparación de Git
git-compare-arrows Comparación de Git con flechas
git-fork Bifurcación de Git
git-graph Gráfico de Git
git-merge Fusión de Git
git-merge-conflict Conflicto de fusión de Git
git-pull-request Pull request de Git
git-pull-request-arrow Pull request de Git con flecha
git-pull-request-closed Pull request de Git cerrada
git-pull-request-create Crear pull request de Git
git-pull-request-create-arrow Crear pull request de Git con flecha
git-pull-request-draft Borrador de pull request de Git
glass-water Vaso de agua
glasses Gafas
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
grid-2x2 Cuadrícula 2×2
grid-2x2-check Cuadrícula 2×2 con marca de verificación
grid-2x2-plus Cuadrícula 2×2 con signo más
grid-2x2-x Cuadrícula 2×2 con X
grid-3x2 Cuadrícula 3×2
grid-3x3 Cuadrícula 3×3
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
handbag Bolso
handshake Apretón de manos
hard-drive Disco duro
hard-drive-download Descargar en el disco duro
hard-drive-upload Subir desde el disco duro
hard-hat Casco de obra
hash Almohadilla
hat-glasses Sombrero y gafas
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
headphone-off Auriculares tachados
headphones Auriculares
headset Auriculares con micrófono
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
highlighter Rotulador fluorescente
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
ice-cream-cone Cucurucho de helado
id-card Tarjeta de identificación
id-card-lanyard Tarjeta de identificación con cordón
image Imagen
image-down Imagen con flecha abajo
image-minus Imagen con signo menos
image-off Imagen tachada
image-play Imagen con reproducción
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
lamp-wall-down Aplique hacia abajo
lamp-wall-up Aplique hacia arriba
land-plot Parcela
landmark Monumento
languages Idiomas
laptop Portátil
laptop-minimal Portátil minimalista
laptop-minimal-check Portátil minimalista con marca de verificación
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
lightbulb Bombilla
lightbulb-off Bombilla tachada
lighthouse Faro
line-dot-right-horizontal Línea horizontal con punto a la derecha
line-squiggle Línea ondulada
line-style Estilo de línea
link Enlace
link-2 Enlace 2
link-2-off Enlace 2 tachado
list Lista
list-check Lista con marca de verificación
list-checks Lista de comprobación
list-chevrons-down-up Lista con chevrons abajo y arriba
list-chevrons-up-down Lista con chevrons arriba y abajo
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
list-video Lista de vídeos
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
lollipop Piruleta
luggage Equipaje
magnet Imán
mail Correo
mail-badge Correo con insignia
mail-check Correo con marca de verificación
mail-clock Correo con reloj
mail-minus Correo con signo menos
mail-open Correo abierto
mail-pen Correo con bolígrafo
mail-plus Correo con signo más
mail-question-mark Correo con interrogación
mail-search Correo con lupa
mail-warning Correo con advertencia
mail-x Correo con X
mailbox Buzón
mails Pila de correo
map Mapa
map-minus Mapa con signo menos
map-pin Chincheta de mapa
map-pin-check Chincheta de mapa con marca de verificación
map-pin-check-inside Chincheta de mapa con marca de verificación dentro
map-pin-house Chincheta de mapa con casa
map-pin-minus Chincheta de mapa con signo menos
map-pin-minus-inside Chincheta de mapa con signo menos dentro
map-pin-off Chincheta de mapa tachada
map-pin-pen Chincheta de mapa con bolígrafo
map-pin-plus Chincheta de mapa con signo más
map-pin-plus-inside Chincheta de mapa con signo más dentro
map-pin-search Chincheta de mapa con lupa
map-pin-x Chincheta de mapa con X
map-pin-x-inside Chincheta de mapa con X dentro
map-pinned Mapa con chincheta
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
message-circle Bocadillo redondo
message-circle-check Bocadillo redondo con marca de verificación
message-circle-code Bocadillo redondo con código
message-circle-dashed Bocadillo redondo discontinuo
message-circle-dashed-check Bocadillo redondo discontinuo con marca de verificación
message-circle-heart Bocadillo redondo con corazón
message-circle-more Bocadillo redondo con puntos
message-circle-off Bocadillo redondo tachado
message-circle-plus Bocadillo redondo con signo más
message-circle-question-mark Bocadillo redondo con interrogación
message-circle-reply Bocadillo redondo con respuesta
message-circle-warning Bocadillo redondo con advertencia
message-circle-x Bocadillo redondo con X
message-square Bocadillo cuadrado
message-square-check Bocadillo cuadrado con marca de verificación
message-square-code Bocadillo cuadrado con código
message-square-dashed Bocadillo cuadrado discontinuo
message-square-diff Bocadillo cuadrado con diferencias
message-square-dot Bocadillo cuadrado con punto
message-square-heart Bocadillo cuadrado con corazón
message-square-lock Bocadillo cuadrado con candado
message-square-more Bocadillo cuadrado con puntos
message-square-off Bocadillo cuadrado tachado
message-square-plus Bocadillo cuadrado con signo más
message-square-quote Bocadillo cuadrado con cita
message-square-reply Bocadillo cuadrado con respuesta
message-square-share Bocadillo cuadrado con compartir
message-square-text Bocadillo cuadrado con texto
message-square-warning Bocadillo cuadrado con advertencia
message-square-x Bocadillo cuadrado con X
messages-circle Bocadillos redondos
messages-square Bocadillos cuadrados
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
monitor-pause Monitor con pausa
monitor-pc Monitor de PC
monitor-play Monitor con reproducción
monitor-smartphone Monitor y móvil
monitor-speaker Monitor con altavoz
monitor-stop Monitor con parada
monitor-up Monitor con flecha arriba
monitor-x Monitor con X
moon Luna
moon-star Luna con estrella
mop Fregona
mop-sparkles Fregona con destellos
mosque Mezquita
motorbike Motocicleta
mountain Montaña
mountain-snow Montaña con nieve
mouse Ratón
mouse-left Botón izquierdo del ratón
mouse-off Ratón tachado
mouse-pointer Puntero del ratón
mouse-pointer-2 Puntero del ratón 2
mouse-pointer-2-off Puntero del ratón 2 tachado
mouse-pointer-ban Puntero del ratón con señal de prohibido
mouse-pointer-click Puntero del ratón haciendo clic
mouse-right Botón derecho del ratón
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
notebook-pen Cuaderno con bolígrafo
notebook-tabs Cuaderno con pestañas
notebook-text Cuaderno con texto
notepad-text Bloc de notas con texto
notepad-text-dashed Bloc de notas discontinuo con texto
nut Fruto seco
nut-off Sin frutos secos
octagon Octógono
octagon-alert Octógono con exclamación
octagon-minus Octógono con signo menos
octagon-pause Octógono con pausa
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
paint-bucket Cubo de pintura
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
pc-case Torre de ordenador
pen Bolígrafo
pen-line Bolígrafo con línea
pen-off Bolígrafo tachado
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
piggy-bank Hucha de cerdito
pilcrow Calderón
pilcrow-left Calderón izquierda
pilcrow-right Calderón derecha
pill Píldora
pill-bottle Frasco de píldoras
pin Chincheta
pin-off Chincheta tachada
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
pointer Puntero
pointer-off Puntero tachado
popcorn Palomitas
popsicle Polo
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
radio-off Radio tachada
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
rectangle-goggles Gafas rectangulares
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
refrigerator Nevera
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
robot-vacuum Robot aspirador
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
saudi-riyal Riyal saudí
save Guardar
save-all Guardar todo
save-check Guardar con marca de verificación
save-off Guardar tachado
save-pen Guardar con bolígrafo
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
school Colegio
scissors Tijeras
scissors-line-dashed Tijeras con línea discontinua
scooter Patinete
screen-share Compartir pantalla
screen-share-off Compartir pantalla tachado
scroll Pergamino
scroll-text Pergamino con texto
search Buscar
search-alert Buscar con exclamación
search-check Buscar con marca de verificación
search-code Buscar con código
search-slash Buscar con barra
search-x Buscar con X
section Signo de sección
send Enviar
send-horizontal Enviar horizontalmente
send-to-back Colocar al fondo
separator-horizontal Separador horizontal
separator-vertical Separador vertical
server Servidor
server-cog Servidor con engranaje
server-crash Fallo del servidor
server-off Servidor tachado
server-plus Servidor con signo más
settings Ajustes
settings-2 Ajustes 2
shapes Figuras
share Compartir
share-2 Compartir 2
sheet Hoja de cálculo
shell Concha
shelving-unit Estantería
shield Escudo
shield-alert Escudo con exclamación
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
shield-question-mark Escudo con interrogación
shield-user Escudo con usuario
shield-x Escudo con X
ship Barco
ship-cargo Barco de carga
ship-wheel Timón
shirt Camiseta
shopping-bag Bolsa de la compra
shopping-basket Cesta de la compra
shopping-cart Carrito de la compra
shopping-cart-minus Carrito de la compra con signo menos
shopping-cart-plus Carrito de la compra con signo más
shovel Pala
shower-head Alcachofa de ducha
shredder Trituradora de papel
shrimp Gamba
shrimp-off Sin gambas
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
slash Barra
slice Cúter
sliders-horizontal Controles deslizantes horizontales
sliders-vertical Controles deslizantes verticales
smartphone Móvil
smartphone-charging Móvil cargándose
smartphone-nfc Móvil con NFC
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
speaker Altavoz
speech Persona hablando
spell-check Corrección ortográfica
spell-check-2 Corrección ortográfica 2
spline Curva
spline-pointer Curva con puntero
split Dividir
spool Carrete de hilo
sport-shoe Zapatilla de deporte
spotlight Foco
spray-can Espray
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
square-chart-gantt Cuadrado con gráfica de Gantt
square-check Cuadrado con marca de verificación
square-check-big Cuadrado con marca de verificación grande
square-chevron-down Cuadrado con chevron abajo
square-chevron-left Cuadrado con chevron izquierda
square-chevron-right Cuadrado con chevron derecha
square-chevron-up Cuadrado con chevron arriba
square-code Cuadrado con código
square-dashed Cuadrado discontinuo
square-dashed-bottom Cuadrado con base discontinua
square-dashed-bottom-code Cuadrado con base discontinua y código
square-dashed-kanban Cuadrado discontinuo con kanban
square-dashed-mouse-pointer Cuadrado discontinuo con puntero del ratón
square-dashed-text Cuadrado discontinuo con texto
square-dashed-top-solid Cuadrado discontinuo con borde superior continuo
square-dimensions Cuadrado con medidas
square-divide Cuadrado con signo de división
square-dot Cuadrado con punto
square-equal Cuadrado con signo igual
square-exclamation-point Cuadrado con exclamación
square-function Cuadrado con función
square-kanban Cuadrado con kanban
square-library Cuadrado con biblioteca
square-m Cuadrado con M
square-menu Cuadrado con menú
square-minus Cuadrado con signo menos
square-mouse-pointer Cuadrado con puntero del ratón
square-off Cuadrado tachado
square-parking Señal cuadrada de aparcamiento
square-parking-off Señal cuadrada de prohibido aparcar
square-pause Cuadrado con pausa
square-pen Cuadrado con bolígrafo
square-percent Cuadrado con porcentaje
square-pi Cuadrado con pi
square-pilcrow Cuadrado con calderón
square-play Cuadrado con reproducción
square-plus Cuadrado con signo más
square-power Cuadrado con encendido
square-radical Cuadrado con raíz cuadrada
square-round-corner Cuadrado con esquina redondeada
square-scissors Cuadrado con tijeras
square-sigma Cuadrado con sigma
square-slash Cuadrado con barra
square-split-horizontal Cuadrado dividido horizontalmente
square-split-vertical Cuadrado dividido verticalmente
square-square Cuadrado con cuadrado
square-stack Pila de cuadrados
square-star Cuadrado con estrella
square-stop Cuadrado con parada
square-terminal Cuadrado con terminal
square-text Cuadrado con texto
square-user Cuadrado con usuario
square-user-round Cuadrado con usuario redondeado
square-x Cuadrado con X
squares-exclude Excluir cuadrados
squares-intersect Intersecar cuadrados
squares-subtract Restar cuadrados
squares-unite Unir cuadrados
squircle Cuadrado redondeado
squircle-dashed Cuadrado redondeado discontinuo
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
sticker Pegatina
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
syringe Jeringuilla
table Tabla
table-2 Tabla 2
table-cells-merge Combinar celdas de tabla
table-cells-split Dividir celdas de tabla
table-columns-split Dividir columnas de tabla
table-of-contents Índice
table-properties Propiedades de la tabla
table-rows-split Dividir filas de tabla
tablet Tableta
tablet-smartphone Tableta y móvil
tablets Comprimidos
tag Etiqueta
tag-plus Etiqueta con signo más
tag-x Etiqueta con X
tags Etiquetas
tally-1 Recuento 1
tally-2 Recuento 2
tally-3 Recuento 3
tally-4 Recuento 4
tally-5 Recuento 5
tangent Tangente
target Diana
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
tic-tac-toe Tres en raya
ticket Ticket
ticket-check Ticket con marca de verificación
ticket-minus Ticket con signo menos
ticket-percent Ticket con porcentaje
ticket-plus Ticket con signo más
ticket-slash Ticket con barra
ticket-x Ticket con X
tickets Tickets
tickets-plane Billetes de avión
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
trash Papelera
trash-off Papelera tachada
tree-deciduous Árbol de hoja caduca
tree-palm Palmera
tree-pine Pino
trees Árboles
trending-down Tendencia a la baja
trending-up Tendencia al alza
trending-up-down Tendencia al alza y a la baja
triangle Triángulo
triangle-alert Triángulo con exclamación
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
tv-minimal-play TV minimalista con reproducción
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
unplug Desenchufar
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
user-pen Usuario con bolígrafo
user-plus Usuario con signo más
user-round Usuario redondeado
user-round-arrow-left Usuario redondeado con flecha izquierda
user-round-check Usuario redondeado con marca de verificación
user-round-cog Usuario redondeado con engranaje
user-round-group Grupo de usuarios redondeados
user-round-key Usuario redondeado con llave
user-round-minus Usuario redondeado con signo menos
user-round-pen Usuario redondeado con bolígrafo
user-round-plus Usuario redondeado con signo más
user-round-search Usuario redondeado con lupa
user-round-x Usuario redondeado con X
user-search Usuario con lupa
user-shield Usuario con escudo
user-star Usuario con estrella
user-x Usuario con X
users Usuarios
users-round Usuarios redondeados
utensils Cubiertos
utensils-crossed Cubiertos cruzados
utility-pole Poste eléctrico
van Furgoneta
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
video Vídeo
video-off Vídeo tachado
videotape Cinta de vídeo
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
wallet Cartera
wallet-cards Cartera con tarjetas
wallet-minimal Cartera minimalista
wallpaper Fondo de pantalla
wand Varita
wand-sparkles Varita con destellos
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
wifi-high Wi-Fi alto
wifi-low Wi-Fi bajo
wifi-off Wi-Fi tachado
wifi-pen Wi-Fi con bolígrafo
wifi-sync Wi-Fi con sincronización
wifi-zero Wi-Fi sin señal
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
