import { readFile, rename, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { gunzip } from 'node:zlib'
import { readFields, readText } from '../../../readFields'
import { callNode } from '../../callNode'

/** Where the chain finds its state, and leaves it at its end. */
export const stateFileOf = (stateDir: string) => join(stateDir, 'chain.json')
/** What it began with this time. */
const firstFileOf = (stateDir: string) => join(stateDir, 'chain.good.json')
/** What was saved since, packed. */
const savedFileOf = (stateDir: string) => join(stateDir, 'chain.saved.gz')
/** Stands there until a new chain has its past. With half of one, it would stay in the past for ever. */
const unfinishedFileOf = (stateDir: string) => join(stateDir, 'chain.unfinished')

const unpack = promisify(gunzip)
const read = (file: string) => readFile(file).catch(() => undefined)

const readCopies = async (stateDir: string) => {
  const saved = await read(savedFileOf(stateDir))
  return [saved && (await unpack(saved).catch(() => undefined)), await read(firstFileOf(stateDir))]
}

const isUnfinished = async (stateDir: string) => Boolean(await read(unfinishedFileOf(stateDir)))

/** Also one that can't be read. */
export const hasState = async ({ stateDir }: { stateDir: string }): Promise<boolean> =>
  !(await isUnfinished(stateDir)) &&
  [await read(stateFileOf(stateDir)), ...(await readCopies(stateDir))].some(Boolean)

const isWhole = (state: Buffer | undefined) => {
  try {
    return state !== undefined && Boolean(JSON.parse(state.toString()))
  } catch {
    return false
  }
}

/** A killed chain leaves no state, or half of one: then what was saved last holds. */
export const mendState = async ({ stateDir }: { stateDir: string }): Promise<void> => {
  const file = stateFileOf(stateDir)
  if (await isUnfinished(stateDir)) {
    for (const half of [file, firstFileOf(stateDir), savedFileOf(stateDir)]) await rm(half, { force: true })
    return
  }
  const state = await read(file)
  if (isWhole(state)) return
  const copy = (await readCopies(stateDir)).find(isWhole)
  if (copy) {
    await writeFile(file, copy)
  } else if (state) {
    await rename(file, `${file}.broken`)
    console.warn(`The test chain starts anew: its state can't be read. The old file is ${file}.broken`)
  }
}

/** What is there of a new chain counts for nothing until it is finished. On a full disk, nothing of it gets there. */
export const beginPast = ({ stateDir }: { stateDir: string }): Promise<void> =>
  writeFile(unfinishedFileOf(stateDir), 'The chain is being made').catch(() => undefined)

export const finishPast = ({ stateDir }: { stateDir: string }): Promise<void> =>
  rm(unfinishedFileOf(stateDir), { force: true })

/** Saves the running chain within seconds after each new block, and writes nothing while there is none. */
export const keepSaved = async ({
  stateDir,
  nodeUrl,
}: {
  stateDir: string
  nodeUrl: string
}): Promise<{ saveNow: () => Promise<void>; stop: () => Promise<void> }> => {
  const target = savedFileOf(stateDir)
  const readTip = async () => {
    const { result } = await callNode({ nodeUrl, method: 'eth_getBlockByNumber', params: ['latest', false] })
    return readText(readFields(result), 'hash')
  }

  // The chain has read it. Left there, it would be taken for the newest after a kill. What was saved is older.
  await rm(target, { force: true })
  await rename(stateFileOf(stateDir), firstFileOf(stateDir)).catch(() => undefined)
  // Unknown, it is saved once more.
  let savedTip = await readTip().catch(() => '')
  const save = async () => {
    const tip = await readTip()
    if (tip === savedTip) return
    const state = readText(await callNode({ nodeUrl, method: 'anvil_dumpState' }), 'result')
    await writeFile(`${target}.new`, Buffer.from(state.slice(2), 'hex'), { flush: true })
    await rename(`${target}.new`, target)
    savedTip = tip
  }
  let saving: Promise<void> | undefined
  const saveNext = () => {
    // What fails, as on a full disk, leaves the state before; the next round tries again.
    saving ??= save()
      .catch(() => undefined)
      .finally(() => (saving = undefined))
    return saving
  }
  const timer = setInterval(saveNext, 2000).unref()
  return {
    saveNow: async () => {
      await saving
      await saveNext()
    },
    stop: async () => {
      clearInterval(timer)
      await saving
    },
  }
}
