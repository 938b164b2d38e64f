import { KelvraLocalError } from '@shared/errors'
import * as atoms from './atoms'
import { JotaiCrossAtom } from './JotaiCrossAtom'

/** A global atom whose kind of value isn't known. */
type AnyGlobalAtom = {
  name: string
  get(): Promise<unknown>
  set(update: unknown): Promise<void>
}

/** The atoms with a state of their own, by name. */
const globalAtoms = new Map<string, AnyGlobalAtom>()
for (const atom of Object.values<unknown>(atoms)) {
  if (atom instanceof JotaiCrossAtom && atom.name) globalAtoms.set(atom.name, atom)
}

export function getGlobalAtom(name: string): AnyGlobalAtom {
  const atom = globalAtoms.get(name)
  if (!atom) throw new KelvraLocalError(`global atom not found: ${name}`)
  return atom
}

/** For a storage that was emptied while the app was running. */
export async function storeGlobalAtomsAgain(): Promise<void> {
  await Promise.all([...globalAtoms.values()].map(async (atom) => atom.set(await atom.get())))
}

export async function getGlobalAtomStates(): Promise<{ states: Record<string, unknown> }> {
  const values = await Promise.all([...globalAtoms].map(async ([name, atom]) => [name, await atom.get()]))
  return { states: Object.fromEntries(values) }
}
