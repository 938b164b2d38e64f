// Writes the pictures of packages/kit/src/pictures/pictureSources.json: coins by their symbol, networks by their id, and
// wallets by their name. A source names a drawing of @iconify-json/token-branded (MIT) or `simple-icons:NAME` (CC0);
// "on #RRGGBB" gives it that ground in place of its own, and "in grey" is for test networks. Run it after a change.
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'

const folder = new URL('../packages/kit/src/pictures/', import.meta.url)
const modules = new URL('../node_modules/', import.meta.url)
const read = (path, base) => readFileSync(new URL(path, base), 'utf8')

const { icons, aliases } = JSON.parse(read('@iconify-json/token-branded/icons.json', modules))
const bodyOf = (name) => (icons[name] ?? icons[aliases[name]?.parent])?.body

const brandOf = (name) => {
  const [, path] = /<path d="([^"]+)"/.exec(read(`simple-icons/icons/${name}.svg`, modules))
  return `<path fill="#fff" transform="translate(5 5) scale(.5833)" d="${path}"/>`
}

const drawingOf = (source) => {
  const [, name, ground, grey] = /^(\S+?)(?: on (#\w{6}))?( in grey)?$/.exec(source)
  const [collection, brand] = name.split(':')
  const body = brand ? brandOf(brand) : bodyOf(ground ? collection : `${collection}-background`)
  if (!body) throw new Error(`There is no drawing ${source}`)
  const drawing = ground ? `<path fill="${ground}" d="M0 0h24v24H0z"/>${body}` : body
  return grey
    ? `<filter id="grey"><feColorMatrix type="saturate" values="0"/></filter><g filter="url(#grey)">${drawing}</g>`
    : drawing
}

for (const [kind, sources] of Object.entries(JSON.parse(read('pictureSources.json', folder)))) {
  const kindFolder = new URL(`${kind}/`, folder)
  rmSync(kindFolder, { recursive: true, force: true })
  mkdirSync(kindFolder)
  for (const [name, source] of Object.entries(sources)) {
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="24" height="24" viewBox="0 0 24 24">${drawingOf(source)}</svg>\n`
    writeFileSync(new URL(`${name}.svg`, kindFolder), svg)
  }
  console.log(`${Object.keys(sources).length} ${kind}`)
}
