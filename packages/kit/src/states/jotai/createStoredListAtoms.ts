import { atom } from 'jotai'
import type { createJotaiContext } from './createJotaiContext'

type StoredList<Item> = { data: Item[] }

const refresh = Symbol('refresh')

/**
 * A list that the background keeps: read when somebody shows it first, and by `reload` after each change.
 * `isMounted` tells an empty one from one that isn't read yet.
 */
export function createStoredListAtoms<Item>({
  contextAtom,
  contextAtomMethod,
  useContextAtom,
  read,
}: Pick<ReturnType<typeof createJotaiContext>, 'contextAtom' | 'contextAtomMethod' | 'useContextAtom'> & {
  read: () => Promise<StoredList<Item>>
}) {
  const list = contextAtom<StoredList<Item>>({ data: [] })
  const ready = contextAtom(false)
  const newest = contextAtom(0)

  const reload = contextAtomMethod(async (get, set) => {
    const number = get(newest.atom()) + 1
    set(newest.atom(), number)
    const stored = await read()
    // A later reading knows more.
    if (get(newest.atom()) !== number) return
    set(list.atom(), stored)
    set(ready.atom(), true)
  })

  const whole = atom(
    (get) => ({ ...get(list.atom()), isMounted: get(ready.atom()) }),
    (_get, set, value: StoredList<Item> | typeof refresh) => {
      if (value === refresh) reload.call(set).catch(() => undefined)
      else set(list.atom(), value)
    },
  )
  whole.onMount = (set) => set(refresh)

  return { list, ready, reload, whole: { atom: () => whole, use: () => useContextAtom(whole) } }
}
