import { spawnSync } from 'node:child_process'
import { existsSync, readdirSync, readFileSync, rmSync, statSync, utimesSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

const project = fileURLToPath(new URL('../..', import.meta.url))
const stamp = join(project, 'dist', 'built')
const outputs = [
  'dist/page/index.html',
  'dist/page/simulated-device.html',
  'dist/page/test-site/index.html',
  'dist/host/main.js',
  'dist/webview-extension/worker.js',
]
const folders = [
  'app',
  'packages',
  'secret',
  'background',
  'chains',
  'hardware-sdk',
  'simulated-device',
  'test-site',
  'platform',
  'device-host',
  'webview-extension',
]
const files = [
  'aliases.ts',
  'vite.config.ts',
  'vite.device.config.ts',
  'vite.testSite.config.ts',
  'vite.host.config.ts',
  'vite.inpage.config.ts',
  'vite.extension.config.ts',
  'tsconfig.json',
  'package-lock.json',
]

const changedAt = (path) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0

/** What the build takes from the environment. */
const readSettings = () =>
  JSON.stringify(
    Object.entries(process.env)
      .filter(([name]) => name.startsWith('VITE_'))
      .sort(),
  )

/** Folders count too: they change when a file in them goes. */
const isOld = () => {
  if (![stamp, ...outputs.map((file) => join(project, file))].every((file) => existsSync(file))) return true
  if (readFileSync(stamp, 'utf8') !== readSettings()) return true
  const builtAt = changedAt(stamp)
  const inFolders = folders
    .map((folder) => join(project, folder))
    .filter((folder) => existsSync(folder))
    .flatMap((folder) => [
      folder,
      ...readdirSync(folder, { recursive: true }).map((name) => join(folder, name)),
    ])
  return [...files.map((file) => join(project, file)), ...inFolders].some((path) => changedAt(path) > builtAt)
}

/** Builds the page, the simulated device's window, the test site, the device host and the browser extension. */
export const build = () => {
  const start = new Date()
  // Else a build that is cut short would count as the one before it.
  rmSync(stamp, { force: true })
  const { status, stdout, stderr } = spawnSync('npm', ['run', '--silent', 'build'], {
    cwd: project,
    encoding: 'utf8',
    // Whoever calls may run in another mode, such as the bench, which loads code through Vite.
    env: { ...process.env, NODE_ENV: 'production' },
  })
  const ok = status === 0
  if (ok) {
    writeFileSync(stamp, readSettings())
    // What was changed during the build may not be in it.
    utimesSync(stamp, start, start)
  }
  return { ok, output: `${stdout}${stderr}` }
}

/** Builds them where a source is newer than the last build. */
export const buildIfOld = () => {
  if (!isOld()) return
  console.log('Building the wallet…')
  const { ok, output } = build()
  if (ok) return
  const isDiskFull = /ENOSPC|No space left/.test(output)
  console.error(
    isDiskFull
      ? 'The disk is full. Free some space, then start the wallet again.'
      : `${output}\nThe wallet could not be built.`,
  )
  process.exit(1)
}
