// Only Node's own modules here: nothing else may be installed yet.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const project = fileURLToPath(new URL('../..', import.meta.url))

const readJson = (file) => {
  try {
    return JSON.parse(readFileSync(project + file, 'utf8'))
  } catch {
    return undefined
  }
}

const fail = (message) => {
  console.error(message)
  process.exit(1)
}

const isOlder = (version, needed) => {
  const [major, minor] = version.split('.').map(Number)
  const [neededMajor, neededMinor = 0] = needed.split('.').map(Number)
  return major < neededMajor || (major === neededMajor && minor < neededMinor)
}

/** npm notes in node_modules what it put there. Optional packages are there only where they can run. */
const isInstalled = () => {
  const installed = readJson('node_modules/.package-lock.json')
  const wanted = readJson('package-lock.json') ?? { packages: {} }
  return (
    installed !== undefined &&
    Object.entries(wanted.packages).every(
      ([path, { version, optional }]) =>
        path === '' || optional || installed.packages[path]?.version === version,
    )
  )
}

/** Installs the packages where they are missing or differ from the lock file. */
export const ensureInstalled = () => {
  const needed = /\d+(\.\d+)?/.exec(readJson('package.json').engines.node)[0]
  if (isOlder(process.versions.node, needed)) {
    fail(`This needs Node ${needed} or newer, and here is ${process.versions.node}. Get it from nodejs.org.`)
  }
  if (isInstalled()) return
  console.log('Installing packages…')
  const command = existsSync(`${project}package-lock.json`) ? 'ci' : 'install'
  const settings = ['--include=dev', '--no-audit', '--no-fund', '--loglevel=error']
  const { status, error } = spawnSync('npm', [command, ...settings], { cwd: project, stdio: 'inherit' })
  if (status !== 0) fail(`The packages could not be installed${error ? `: ${error.message}` : ''}.`)
}
