// `npm start`: installs and builds what is missing, runs the device host and shows the wallet in a window.
import { fileURLToPath } from 'node:url'
import { buildIfOld } from './lib/build.mjs'
import './lib/endWithParent.mjs'
import { ensureInstalled } from './lib/install.mjs'
import { takeTurn } from './lib/takeTurn.mjs'
import { openWindow } from './lib/window.mjs'

const endTurn = await takeTurn()
ensureInstalled({ forTests: false })
buildIfOld()
endTurn()

// npm passes Ctrl-C on to a process that already has it; the second one must not cut the host's stop short.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => {})

// In this process, so that nothing is left when it is killed.
const host = await (await import('../dist/host/main.js')).host
if (!process.env.NO_WINDOW) {
  const profileDir = fileURLToPath(new URL(`../.state/${host.port}/browser`, import.meta.url))
  openWindow({ url: host.createAddress(), profileDir })
}
