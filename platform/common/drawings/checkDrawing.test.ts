/*
 * Tests which drawings are refused or allowed, and that the verdict comes quickly even for huge or
 * broken input. Most refused drawings are short texts whose parts name each other in levels, so
 * that the drawn amount grows tenfold with each level. Helpers build these levels for references,
 * paints and drawings within drawings.
 */
import { expect, it } from 'vitest'
import { checkAddress, checkDrawing } from './checkDrawing'

/**
 * What is passed as before stands ahead of the root element, where XML declarations, doctypes and
 * comments belong.
 */
const draw = (inner: string, before = '') =>
  `${before}<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9">${inner}</svg>`
const shape = 'd="M0 0h9v9H0z"'
const shapes = (count: number) => `<path ${shape}/>`.repeat(count)
const encode = (drawing: string) => `data:image/svg+xml;base64,${btoa(drawing)}`

/** Each part names the one before it ten times. */
const climb = (write: (level: number, name: string) => string, levels = 6) =>
  Array.from({ length: levels }, (_, at) => write(at + 1, `a${at}`)).join('')
/**
 * a0 is one shape, a1 shows it ten times, a2 shows a1 ten times, and so on: a6 stands for
 * 1,000,000 shapes, written with only 60 references.
 */
const repeat = (href: string, attribute = 'href') =>
  `<path id="a0" ${shape}/>${climb((level, name) => `<g id="a${level}">${`<use ${attribute}="${href.replace('NAME', name)}"/>`.repeat(10)}</g>`)}`
/**
 * The same growth through settings. Nothing is called a0 here, so a1 is just ten shapes; each of
 * the ten in a2 is filled or masked with a1, and so on up to a6.
 */
const paint = (tag: string, setting: string) =>
  climb(
    (level, name) =>
      `<${tag} id="a${level}">${`<path ${shape} ${setting.replace('NAME', name)}/>`.repeat(10)}</${tag}>`,
  )
/**
 * Each level shows the inner drawing ten times, once as the image and nine times by reference.
 * From ten shapes, nest(1) comes to 100 and nest(3) to 10,000. The innermost holds no further
 * drawing, so nest(3) stays within the permitted depth and fails by its repeats.
 */
const nest = (levels: number): string =>
  draw(
    levels ? `<image id="a" href="${encode(nest(levels - 1))}"/>${'<use href="#a"/>'.repeat(9)}` : shapes(10),
  )

// Each row hides repetition behind another way of naming parts, or brings something that is
// refused outright. In the marker row each level names the one before only once, but a line of 20
// steps shows it at each inner point. The repeated text has 10,000 letters, which weigh as much as
// 1,000 parts, and is shown 99 times more.
it.each([
  ['repeated parts', draw(repeat('#NAME'))],
  ['the older way to name them', draw(repeat('#NAME', 'xlink:href'))],
  ['another prefix', draw(repeat('#NAME').replaceAll('use', 'ü:use'))],
  ['a name with "%"', draw(repeat('#%61NAME').replaceAll('%61a', '%61'))],
  ['a name with "&"', draw(repeat('&#x23;NAME'))],
  ['a whole address', draw(repeat('about:blank#NAME'))],
  ['patterns', draw(paint('pattern', 'fill="url(#NAME)"'))],
  ['masks', draw(paint('mask', 'mask="url(#NAME)"'))],
  ['clip paths in a style', draw(paint('clipPath', `style="clip-path:url('#NAME')"`))],
  [
    'filters',
    draw(
      climb(
        (level, name) =>
          `<filter id="f${level}"><feImage href="#${name}"/></filter><g id="a${level}">${`<path filter="url(#f${level})"/>`.repeat(10)}</g>`,
      ),
    ),
  ],
  [
    'marks at each point of a line',
    draw(
      climb(
        (level, name) =>
          `<marker id="a${level}"><path d="M0 0${'h1'.repeat(20)}" marker-mid="url(#${name})"/></marker>`,
      ),
    ),
  ],
  [
    'patterns that all inside take over',
    draw(
      climb((level, name) => `<pattern id="a${level}"><g fill="url(#${name})">${shapes(10)}</g></pattern>`),
    ),
  ],
  [
    'patterns of a style sheet',
    draw(
      `<style><![CDATA[${climb((level, name) => `@media all { .c${level}, b { color: red; fill: u\\72l(#${name}) } }`)}]]></style>${climb((level) => `<pattern id="a${level}">${`<path class="x c${level}"/>`.repeat(10)}</pattern>`)}`,
    ),
  ],
  [
    'animations that change what is repeated',
    draw(
      `<path id="a0"/>${climb((level, name) => `<g id="a${level}">${`<use><set attributeName="href" to="#${name}"/></use>`.repeat(10)}</g>`)}`,
    ),
  ],
  ['drawings in drawings', nest(3)],
  ['a part that repeats itself', draw('<g id="a"><use href="#a"/></g>')],
  ['names for parts', draw('&a;', '<!DOCTYPE svg [<!ENTITY a "<g/>">]>')],
  ['names for names', draw('', '<!DOCTYPE svg [<!ENTITY a "1"><!ENTITY b "&a;&a;">]>')],
  ['settings that no part shows', draw('', '<!DOCTYPE svg [<!ATTLIST use href CDATA "#a">]>')],
  [
    'a long text that is repeated',
    draw(`<text id="a">${'text '.repeat(2000)}</text>${'<use href="#a"/>'.repeat(99)}`),
  ],
  ['a long text for each part', draw(`<style>i::before{content:"${'text '.repeat(2000)}"}</style>`)],
  ['parts without end', draw(shapes(30_000))],
  ['no drawing', 'hello'],
])('refuses %s', (_case, drawing) => expect(checkDrawing(drawing)).toBe(false))

// Real drawings must stay within the limits. Gradients add no weight however often they are named,
// and 1,000 repeats are below the 2,000 permitted. The link in the layers encloses the very part
// it names: if links counted as repeats, that part would contain itself and weigh infinitely much.
it.each([
  [
    'thousands of shapes in a few colours',
    draw(
      `<radialGradient id="g"><stop/><stop/></radialGradient>${`<path ${shape} fill="url(#g)"/>`.repeat(5000)}`,
    ),
  ],
  ['a shape that is repeated a thousand times', draw(`<path id="a"/>${'<use href="#a"/>'.repeat(1000)}`)],
  [
    'layers with masks, shadows and links',
    draw(
      `<defs><style>/* Layer {1} */ .b{mask:url(#m)} @media print { #top { fill: #000 } }</style><mask id="m"><path id="s" class="a" fill="#fff"/></mask><filter id="f"><feOffset/></filter></defs><a href="#top"><g id="top" clip-path="url(#c)" filter="url(#f)"><g class="b">${shapes(500)}</g></g></a><clipPath id="c"><use href="#s"/></clipPath>`,
    ),
  ],
  [
    'what older programs write before it',
    draw(
      '<metadata xmlns:x="&ns_svg;"/>',
      `\ufeff <?xml version="1.0"?>\n<!-- <use> --><!DOCTYPE svg PUBLIC "-//W3C//DTD SVG 1.1//EN" "http://www.w3.org/svg11.dtd" [<!ENTITY ns_svg "http://www.w3.org/2000/svg"><!ATTLIST svg xmlns:a3 CDATA #IMPLIED>]>`,
    ),
  ],
  ['a few drawings inside', nest(1)],
  ['a large one inside', draw(`<image href="${encode(draw(shapes(5000)))}"/>`)],
  ['a long text', draw(`<text>${'text '.repeat(9000)}</text>`)],
])('allows %s', (_case, drawing) => expect(checkDrawing(drawing)).toBe(true))

// Openings that are never closed. A reader that searched to the end of the text from each of
// 300,000 openings would pass about 45 billion of them, so time must grow only in step with
// length.
it.each([
  '<aaaa',
  '<a "',
  `<a b="'`,
  '<!--',
  '<![CDATA[',
  '&a',
  '"\\',
  '/*',
  '#',
  'data:',
  '<g ',
  '<style>{',
])('takes no longer for %s over and over', (text) => {
  const started = performance.now()
  // Once within a style sheet and once within an attribute, as the two are read differently. Only
  // the time counts here, not the verdict.
  checkDrawing(draw(`<style>${text.repeat(300_000)}`))
  checkDrawing(draw(`<g style="${text.repeat(300_000)}`))
  expect(performance.now() - started).toBeLessThan(5000)
})

// Many names meet many parts here: 9,000 references to 9,000 parts of one name make 81 million
// pairs, and 50,000 selectors with 50,000 settings make 2.5 billion. Sums must be kept for each
// name and rule, not added up anew for each part.
it.each([
  ['parts of one name', '<g id="a"/><use href="#a"/>'.repeat(9000)],
  ['rules for many parts', `<style>${'a,'.repeat(50_000)}b{${'fill:#a;'.repeat(50_000)}}</style>`],
  [
    'rules for many classes',
    `<style>${'.a{fill:url(#a)}'.repeat(20_000)}</style>${'<g class="a"/>'.repeat(19_000)}`,
  ],
])('is as soon done with many %s', (_case, inner) => {
  const started = performance.now()
  checkDrawing(draw(inner))
  expect(performance.now() - started).toBeLessThan(5000)
})

it('judges the drawings that addresses hold, and lets all others pass', () => {
  const drawing = draw(repeat('#NAME'))
  // One drawing in three spellings: plain base64, unencoded text with a leading space and mixed
  // case, and an address broken up by line ends and a tab. The slice in the last keeps the comma
  // and the data after it.
  const addresses = [
    encode(drawing),
    ` DATA:image/SVG+xml;utf8,${drawing}`,
    `${'\n '.repeat(200)}da\nta:image/svg+xml;bas\te64${encode(drawing).slice(encode('').length - 1)}`,
  ]
  expect(addresses.map((address) => checkAddress(address))).toEqual([false, false, false])
  // The first is a drawing that is judged and found light. The others hold no SVG in the address
  // itself, so they pass unread.
  for (const address of [encode(draw('')), 'data:image/png;base64,AAAA', 'https://a.test/a.svg', 'blob:x']) {
    expect(checkAddress(address)).toBe(true)
  }
})
