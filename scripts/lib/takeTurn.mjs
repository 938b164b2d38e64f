// Only Node's own modules here: nothing else may be installed yet.
import { once } from 'node:events'
import { mkdirSync, rmSync } from 'node:fs'
import { connect, createServer } from 'node:net'
import { relative } from 'node:path'
import { fileURLToPath } from 'node:url'

const folder = fileURLToPath(new URL('../../.state', import.meta.url))
/** Systems take only short addresses. However its holder ends, nobody answers there from then on. */
const address = relative('', `${folder}/starting`)

const listen = async () => {
  mkdirSync(folder, { recursive: true, mode: 0o700 })
  const server = createServer((other) => other.destroy()).listen(address)
  await once(server, 'listening')
  return server
}

/** Whether somebody held the turn. */
const waitForHolder = async ({ isTold }) => {
  const holder = connect(address)
  try {
    await once(holder, 'connect')
  } catch {
    return false
  }
  if (!isTold) console.log('Waiting for another start in this folder…')
  // It answers nothing while it installs and builds.
  await new Promise((resolve) =>
    holder
      .on('error', () => {})
      .on('close', resolve)
      .resume(),
  )
  return true
}

/** Two starts at once in one folder would delete what the other installs and builds. Gives what ends the turn. */
export const takeTurn = async ({ isTold = false } = {}) => {
  try {
    const server = await listen()
    return () => server.close()
  } catch (error) {
    // Some disks know no such addresses, or are full.
    if (error.code !== 'EADDRINUSE') return () => {}
  }
  const isHeld = await waitForHolder({ isTold })
  try {
    if (!isHeld) rmSync(address, { force: true })
  } catch {
    // Another user's.
    return () => {}
  }
  return takeTurn({ isTold: isTold || isHeld })
}
