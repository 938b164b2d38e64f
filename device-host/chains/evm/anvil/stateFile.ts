import { copyFile, readFile, rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

export const stateFileOf = (stateDir: string) => join(stateDir, 'chain.json')
const copyFileOf = (stateDir: string) => join(stateDir, 'chain.good.json')

const read = (file: string) => readFile(file).catch(() => undefined)

/** Also one that can't be read. */
export const hasState = async ({ stateDir }: { stateDir: string }): Promise<boolean> =>
  Boolean((await read(stateFileOf(stateDir))) ?? (await read(copyFileOf(stateDir))))

const isWhole = (state: Buffer | undefined) => {
  try {
    return state !== undefined && Boolean(JSON.parse(state.toString()))
  } catch {
    return false
  }
}

/** The chain overwrites its state in place, so a kill can leave half of it: then the last whole copy holds. */
export const mendState = async ({ stateDir }: { stateDir: string }): Promise<void> => {
  const file = stateFileOf(stateDir)
  const copy = copyFileOf(stateDir)
  const state = await read(file)
  if (isWhole(state)) return
  if (isWhole(await read(copy))) {
    await copyFile(copy, file)
  } else if (state) {
    await rename(file, `${file}.broken`)
    console.warn(`The test chain starts anew: its state can't be read. The old file is ${file}.broken`)
  }
}

/** Copies each new state that is whole; stopping copies the last one. */
export const keepGoodCopy = ({ stateDir }: { stateDir: string }): { stop: () => Promise<void> } => {
  const target = copyFileOf(stateDir)
  let last: Buffer | undefined
  const copy = async () => {
    const state = await read(stateFileOf(stateDir))
    if (!state || last?.equals(state) || !isWhole(state)) return
    await writeFile(`${target}.new`, state, { flush: true })
    await rename(`${target}.new`, target)
    last = state
  }
  let copying = Promise.resolve()
  const copyNext = () => {
    // A copy that fails, as on a full disk, leaves the one before; the next second tries again.
    copying = copying.then(copy).catch(() => undefined)
    return copying
  }
  const timer = setInterval(copyNext, 1000).unref()
  return {
    stop: () => {
      clearInterval(timer)
      return copyNext()
    },
  }
}
