/** The parts of the format reference that people write: what no grammar can say. */

export const OPENING = `# VelMora presentations

A presentation is a folder: \`slides.md\` holds the words and the order of the slides, \`presentation.velc\` says in JSON how
they look and move, \`themes\` holds the theme with its layouts, and \`media\` the pictures, videos, sounds and models.`;

/** What a slide is made of. */
export const SLIDE_HALVES = `A slide names a layout of the theme, and fills the layout’s placeholders by their ids. The layout places and styles everything.

Each slide has two halves. Its words stand in \`slides.md\`:

~~~markdown
<!-- slide: results -->

<!-- text: title -->
Sales doubled in a year
<!-- text: body -->
- Most of it came from **two** new markets
- Returns stayed below 3%
<!-- notes -->
What the speaker says.
~~~

Everything else stands in \`presentation.velc\`, under the slide’s id. For this slide that is \`{"layout": "body"}\`.`;

/** @param first the number of the first step */
const editSteps = (
  first: number,
): string => `${first}. \`files_read\` with \`{"theme": true}\` gives the deck’s own part, and the layouts. Objects with \`"placeholder": true\` are what
   slides can fill.
${first + 1}. One \`files_edit\` makes any number of slides. Their markers go into the deck’s own part, behind or before one that stands
   there; no marker may vanish. Parts of new slides are still empty, so \`old\` is empty, too. Only the first slide of a new
   presentation has its layout already:

~~~json
{"edits": [
  {"file": "md", "old": "<!-- slide: slide-k3x9a2 -->\\n", "new": "<!-- slide: slide-k3x9a2 -->\\n\\n<!-- slide: results -->\\n"},
  {"slideId": "slide-k3x9a2", "file": "md", "old": "", "new": "<!-- text: title -->\\nA good year\\n"},
  {"slideId": "results", "file": "md", "old": "", "new": "<!-- text: title -->\\nSales doubled in a year\\n"},
  {"slideId": "results", "file": "velc", "old": "", "new": "{\\"layout\\": \\"body\\"}"}
]}
~~~

${first + 2}. Read the issues in the answer: they name words that don’t fit and whatever else is wrong. Quote later edits from the
   \`parts\` that come with it.
${first + 3}. Look at each slide with \`slides_render\`.`;

/** How an open presentation is edited with the tools. */
export const EDIT_STEPS = editSteps(1);

/**
 * Stands alone and also closes `WRITE_SLIDES`, so it has to make sense in both places. It opens
 * with a bold line and not with a heading: split by headings, it then stays with the section it is
 * put into and doesn't become one of its own. The last line sends readers to "Fill placeholders"
 * by name, which is the heading of `PLACEHOLDERS`; if one is renamed, the other has to follow.
 */
export const GOOD_SLIDES = `**What makes slides good**

- Give each slide one message, and say it in the title. Vary the layouts: a number, a quote or a picture says more than a list.
- Words never shrink. When they don’t fit, shorten them, split the slide or take another layout.
- A placeholder without words shows nothing, so leave out what you don’t need. What the layout itself draws stays: where it
  numbers four steps, write four, or take another layout.
- Pictures, charts and tables fill placeholders, too: see "Fill placeholders".`;

/**
 * Put together from parts that are also exported or used apart. The list has one step of its own,
 * so the shared steps are asked to begin at 2 and run to 5, while `EDIT_STEPS` numbers the same
 * four from 1 to 4. Another step before them would need `editSteps(3)`. The template is filled in
 * when the module loads, so the constants that it names have to be declared above it.
 */
export const WRITE_SLIDES = `## Write slides

${SLIDE_HALVES}

**With the tools.** Each is also a command of \`velc\`, which takes the same JSON: \`velc files_edit edits.json\`.

1. \`presentations_create\` makes a presentation with one slide, which has a layout but no words yet. \`presentations_open\` opens
   it, or any other one.
${editSteps(2)}

**With the files alone**, begin with \`velc presentations_create\`, which needs no running VelMora. Then write into both files, and run
\`velc check FOLDER\`. Keep the \`id\` that stands in them, also when you write them anew: each copy gets an id of its own when it is opened.

${GOOD_SLIDES}`;

/**
 * Holds two headings, so a reader who asks by heading gets the markers and the tables as separate
 * sections. Backslashes that readers should see are doubled here, since a template literal drops a
 * single one before a punctuation mark: `\\|` is read as `\|`, but `\|` would come out as a bare
 * `|` and teach the very mistake that the text warns of. Backticks are escaped for the literal's
 * sake, and the examples are fenced with tildes, which need no escape. Double braces are plain
 * text; only a dollar sign before a brace would insert a value.
 */
export const MARKDOWN = `## Words in slides.md

The file begins with its front matter, which VelMora writes. Then come the slides in their order. Markers stand alone on a line:

| Marker | Begins |
| --- | --- |
| \`<!-- slide: ID -->\` | a slide |
| \`<!-- section: ID -->\` | a section; a heading with its name follows: \`# Name\` |
| \`<!-- text: ID -->\` | the words of the object with this id |
| \`<!-- notes -->\` | what the speaker says |

Ids are lower-case letters, digits and single hyphens, and begin with a letter. A text whose id names neither a placeholder nor an
object of the slide still shows, in a box of its own, where it will probably lie over something.

Words are Markdown: paragraphs, lists, quotes, code blocks, \`**bold**\`, \`*italic*\`, \`~~struck~~\`, \`==highlighted==\`,
\`x<sup>2</sup>\`, \`[a link](https://example.org)\`, \`[to a slide](slide:results)\`. \`[words]{color=accent font-weight=700}\` styles
some words. Don’t write headings in texts: the placeholder’s style makes a title.

Names and other data may hold such signs, too: "Rope *new*", "1. Fenders", "# Spare parts". A backslash before a punctuation mark
shows it as it is: \`Rope \\*new\\*\`, \`1\\. Fenders\`, \`\\# Spare parts\`. A script best puts one before each.

Fields show what changes: \`{{slide-number}}\`, \`{{slide-count}}\`, \`{{section-number}}\`, \`{{section-name}}\`, \`{{date}}\`, \`{{footer}}\`.
The footer is one line for all slides: \`footer: "Sales, June"\` in the front matter.

## Tables and figures

The words of a table and the figures of a chart are a Markdown table. That of a chart has a name in the first cell of each row, and
the names of the series in its first row:

~~~markdown
<!-- text: chart -->
| Product | May | June |
| --- | --- | --- |
| Bread | 480 | 512.5 |
| Wine \\| Beer | 1200 | -35 |
~~~

- **\`|\` inside a cell** needs a backslash: \`\\|\`. Without it the row has a cell too many, and the whole table can’t be shown.
- **Numbers of a chart** have a period for decimals, whatever the language of the presentation, and best nothing between the thousands:
  \`1500.3\`. A currency, \`%\` or a unit may stand beside them, the same in all cells: \`€1500.3\`. The slide shows them as its language
  writes them.
- **Numbers of a table** are words, and show as they are written: \`1.500,30 €\` in a German one. \`| ---: |\` in the second row
  puts a column to the right.
- **A cell without a number** stays empty. A chart shows nothing for words such as "n/a", and no error of a spreadsheet is a number.`;

/** What scripts have to know that nobody watches. */
export const EXPORTS = `## Export by a script

~~~sh
velc presentations_open '{"presentation": "/reports/june"}'
velc exports_run '{"presentation": "/reports/june", "format": "pdf", "output": "/reports/june.pdf"}'
~~~

The export shows what stands in the files at that moment. Nothing is written, and the message names the slide, where the files can’t be
read, where a slide, an object, a photo or a figure would be missing, where words are partly hidden, and while somebody types in a cell
of a table or chart.

| Exit status | Means |
| --- | --- |
| 0 | It is done. |
| 1 | It was refused or has failed; standard error says why, and with \`--json\` standard output does. \`velc check\`: there are errors, or an export would lack something. \`velc format --check\`: files would change. |
| 2 | The command line or the request makes no sense. |
| 130 | It was interrupted. |`;

/**
 * `GOOD_SLIDES` names this heading, so the two must agree. The closing rule tells two uses of null
 * apart by where it stands: `{"image": null}` takes the picture's object off the slide, while
 * `{"image": {"alt": null}}` keeps the object and clears its alt. Keys that an override doesn't
 * name stay as the layout has them, which is why the example gives just `file` and `alt` and no
 * frame.
 */
export const PLACEHOLDERS = `## Fill placeholders

A slide fills what its layout leaves open. Words stand in \`slides.md\` under the placeholder’s id, everything else in the slide’s
\`overrides\`:

~~~json
{
  "layout": "image-text",
  "overrides": {
    "image": {"file": "media/harbor.jpg", "alt": "The harbor at dawn"}
  }
}
~~~

- **A picture or a video**: its file, as above. \`media_import\` brings it into the presentation first, and tells its path there. The frame crops it; \`crop\` moves what shows.
- **A chart**: its table in \`slides.md\`, and \`{"chart": {"chart-type": "line", "alt": "…"}}\` for another type than the layout’s.
  Give it a \`font-size\` of 24 or more where its labels come out small.
- **A table**: its table in \`slides.md\`.
- **A chart or a table where a picture goes**: \`{"image": {"type": "chart"}}\`, with its table in \`slides.md\`.

An override changes only the keys that it holds. \`null\` in place of the record takes the object away; \`null\` under a key clears it.`;

/**
 * The example has to stay right as a whole, because readers copy it. The card comes first and so
 * lies behind the note. The note keeps 48 units from the card's edges: 160 − 112 on the left, 384
 * − 336 at the top, and on the right 112 + 832 = 944 against 160 + 736 = 896. Its frame has no
 * height, since `auto-size` "height" lets that side grow with the words.
 */
export const OBJECTS = `## Objects

What the layout has no place for is an object of the slide itself, in \`objects\`, from back to front:

~~~json
{
  "layout": "blank",
  "objects": [
    {"id": "card", "type": "shape", "frame": {"x": 112, "y": 336, "width": 832, "height": 300}, "fill": "separator", "corner-radius": 24},
    {"id": "note", "type": "text", "frame": {"x": 160, "y": 384, "width": 736}, "text-style": "body", "auto-size": "height"}
  ]
}
~~~

Its words, if it has any, stand in \`slides.md\` under its id. Keep to the edges and text styles that the layouts use.`;
