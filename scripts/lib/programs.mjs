// Only Node's own modules here: nothing else may be installed yet.
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** Where the program lies; the first of several names that is there. */
export const findProgram = (...names) =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find((file) => existsSync(file))

export const findBrowser = () =>
  process.env.CHROME || findProgram('chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable')

/** What the tests run, and the Debian packages that bring it. */
const programs = [
  { name: 'chromium', find: findBrowser, packages: ['chromium', 'fonts-noto-core'] },
  { name: 'unzip', find: () => findProgram('unzip'), packages: ['unzip'] },
  { name: 'litecoind', find: () => findProgram('litecoind'), packages: ['litecoind'] },
]

const findMissing = () => programs.filter(({ find }) => !find())

/** Installs what is missing, where that is allowed; else says how to, and ends. */
export const ensurePrograms = () => {
  const missing = findMissing()
  if (missing.length === 0) return
  const install = `apt-get install -y --no-install-recommends ${missing.flatMap(({ packages }) => packages).join(' ')}`
  const hasDebian = Boolean(findProgram('apt-get'))
  if (hasDebian && process.getuid() === 0) {
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }
    spawnSync('sh', ['-c', `apt-get update && ${install}`], { stdio: 'inherit', env })
  }
  const stillMissing = findMissing().map(({ name }) => name)
  if (stillMissing.length === 0) return
  const help = hasDebian ? `:\n  sudo apt-get update && sudo ${install}` : ', and run this again.'
  console.error(`The tests need ${stillMissing.join(' and ')}. Install what is missing${help}`)
  process.exit(1)
}
