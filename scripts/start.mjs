// `npm start`: installs and builds what is missing, runs the device host and shows the wallet in a window.
import { setTimeout as sleep } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'
import { buildIfOld } from './lib/build.mjs'
import { ensureInstalled } from './lib/install.mjs'
import { openWindow } from './lib/window.mjs'

ensureInstalled()
buildIfOld()

const port = process.env.PORT || '8420'
const url = `http://localhost:${port}`
/** Another program at the port may take the call and never answer. */
const isAnswered = () =>
  fetch(url, { signal: AbortSignal.timeout(2000) }).then(
    () => true,
    () => false,
  )

// npm passes Ctrl-C on to a process that already has it; the second one must not cut the host's stop short.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => {})

// Who ends npm ends only the shell between it and this process.
const parent = process.ppid
if (process.env.npm_lifecycle_event === 'start') {
  setInterval(() => process.ppid !== parent && process.kill(process.pid, 'SIGTERM'), 500).unref()
}

const isTaken = await isAnswered()
// In this process, so that nothing is left when it is killed. It says itself when the port is taken.
await import('../dist/host/main.js')
if (!process.env.NO_WINDOW && !isTaken) {
  while (!(await isAnswered())) await sleep(50)
  openWindow({ url, profileDir: fileURLToPath(new URL(`../.state/${port}/browser`, import.meta.url)) })
}
