// `npm run bench`: every benchmark of scripts/bench in turn, as they disturb each other. Fails when one is too slow.
import { spawnSync } from 'node:child_process'
import { readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const folder = fileURLToPath(new URL('bench', import.meta.url))
/** Serve the others. */
const helpers = ['buildPage.mjs', 'measureInPage.mjs']

const benchmarks = readdirSync(folder).filter((name) => name.endsWith('.mjs') && !helpers.includes(name))
const tooSlow = benchmarks.filter((name) => {
  console.log(`\n${name.replace('.mjs', '')}`)
  return spawnSync(process.execPath, [`${folder}/${name}`], { stdio: 'inherit' }).status !== 0
})
if (tooSlow.length > 0) console.error(`\nToo slow or broken: ${tooSlow.join(', ')}`)
process.exitCode = tooSlow.length > 0 ? 1 : 0
