/*
 * Builds the React context, provider, hooks and atom factories for one kind of scoped state. The
 * provider puts a store into the context, and every hook made here looks it up there and hands it
 * to jotai explicitly, so the same atom reads differently under different providers.
 */
import { atom, createStore, useAtom, type Getter, type Setter } from 'jotai'
import { createContext, use, useMemo, type ComponentType, type ReactNode } from 'react'
import {
  contextAtomBase,
  contextAtomComputedBase,
  contextAtomMethodBase,
  type UseContextAtom,
} from '@background/states/contextAtoms'
import { KelvraLocalError } from '@shared/errors'

export { atom }

export type JotaiStore = ReturnType<typeof createStore>

type StoreAndConfig<Config> = { store?: JotaiStore; config?: Config }

/** One kind of scoped state: its atoms are declared once, and each store of the kind has values of its own. */
export function createJotaiContext<Config = undefined>() {
  const Context = createContext<StoreAndConfig<Config>>({})

  /** Without a store it makes one, which ends with it. */
  function Provider({ store, config, children }: StoreAndConfig<Config> & { children?: ReactNode }) {
    // The memo keeps the store across renders. When no `store` is given, a `config` of another
    // identity makes a new store too, and the atoms start again from their initial values.
    const value = useMemo(() => ({ store: store ?? createStore(), config }), [store, config])
    return <Context value={value}>{children}</Context>
  }

  // Unless the options name a store, each mounted instance gets its own.
  const withProvider =
    <Props extends object>(Component: ComponentType<Props>, options: StoreAndConfig<Config> = {}) =>
    (props: Props) => (
      <Provider {...options}>
        <Component {...props} />
      </Provider>
    )

  function useContextData(): { store: JotaiStore; config?: Config } {
    const { store, config } = use(Context)
    // The context's default has no store, so a hook used outside a provider ends up here.
    if (!store) throw new KelvraLocalError('useContextStore ERROR: store not initialized')
    return { store, config }
  }

  const useContextAtom: UseContextAtom = (contextAtom) =>
    useAtom(contextAtom, { store: useContextData().store })

  return {
    Context,
    Provider,
    withProvider,
    useContextData,
    useContextAtom,
    contextAtom: <Value,>(initialValue: Value) => ({
      ...contextAtomBase({ useContextAtom, initialValue }),
      useContextAtom,
    }),
    contextAtomComputed: <Value,>(read: (get: Getter) => Value) =>
      contextAtomComputedBase({ useContextAtom, read }),
    contextAtomMethod: <Args extends unknown[], Result>(
      fn: (get: Getter, set: Setter, ...args: Args) => Result,
    ) => contextAtomMethodBase({ useContextAtom, fn }),
  }
}
