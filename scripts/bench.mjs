// `npm run bench`: every benchmark of scripts/bench in turn, as they disturb each other, or the named ones alone:
// `npm run bench -- market`. Fails when one is too slow.
// Each has a script and, for what it opens in the browser, a folder of the same name.
import { spawnSync } from 'node:child_process'
import { readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { ensureInstalled } from './lib/install.mjs'

ensureInstalled()
const folder = fileURLToPath(new URL('bench', import.meta.url))
const all = readdirSync(folder, { withFileTypes: true })
  .filter((entry) => entry.isDirectory())
  .map(({ name }) => name)
const asked = process.argv.slice(2)
const unknown = asked.filter((name) => !all.includes(name))
if (unknown.length > 0) {
  console.error(`No such benchmark: ${unknown.join(', ')}. There are: ${all.join(', ')}`)
  process.exit(1)
}
const tooSlow = (asked.length > 0 ? asked : all).filter((name) => {
  console.log(`\n${name}`)
  return spawnSync(process.execPath, [`${folder}/${name}.mjs`], { stdio: 'inherit' }).status !== 0
})
const names = tooSlow.join(', ')
if (names) console.error(`\nToo slow or broken: ${names}`)
process.exitCode = names ? 1 : 0
