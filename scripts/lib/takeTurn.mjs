// Only Node's own modules here: nothing else may be installed yet.
import { once } from 'node:events'
import { mkdirSync, mkdtempSync, readdirSync, renameSync, rmSync } from 'node:fs'
import { connect, createServer } from 'node:net'
import { join, relative } from 'node:path'
import { fileURLToPath } from 'node:url'

/** Systems take only short addresses. */
const folder = relative('', fileURLToPath(new URL('../../.state', import.meta.url)))
/** Has the address of whoever holds the turn. However its holder ends, nobody answers there from then on. */
const place = join(folder, 'turn')

/** Only an empty folder can be replaced, so that one of several gets the place. It answers before the others see it. */
const tryToTake = async () => {
  mkdirSync(folder, { recursive: true, mode: 0o700 })
  const own = mkdtempSync(`${place}-`)
  const server = createServer((other) => other.destroy())
  try {
    // Never twice the same name: who removes a dead address late would meet the next one.
    server.listen(join(own, own.slice(place.length + 1)))
    await once(server, 'listening')
    renameSync(own, place)
    return server
  } catch (error) {
    server.close()
    rmSync(own, { recursive: true, force: true })
    if (error.code === 'ENOTEMPTY' || error.code === 'EEXIST') return undefined
    throw error
  }
}

const findHolder = () => {
  try {
    return readdirSync(place).map((name) => join(place, name))[0]
  } catch (error) {
    if (error.code === 'ENOENT') return undefined
    throw error
  }
}

/** Whether somebody held the turn there. */
const waitForHolder = async (address, { isTold }) => {
  const holder = connect(address)
  try {
    await once(holder, 'connect')
  } catch (error) {
    // It ended just then.
    if (error.code === 'ECONNRESET') return false
    if (error.code !== 'ECONNREFUSED' && error.code !== 'ENOENT') throw error
    rmSync(address, { force: true })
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
export const takeTurn = async () => {
  let isTold = false
  try {
    while (true) {
      const address = findHolder()
      if (address) {
        isTold = (await waitForHolder(address, { isTold })) || isTold
        continue
      }
      const server = await tryToTake()
      if (server) return () => server.close()
    }
  } catch {
    // Some disks know no such addresses, are full, or are another user's.
    return () => {}
  }
}
