/*
 * Turns an object of actions into a hook for screens. Each action's `call` expects a store's `set`
 * as its first argument; binding fills that in, so screens pass only the remaining ones. The store
 * comes from the context data at render time.
 */
import type { Setter } from 'jotai'
import type { ContextJotaiActionsBase } from './ContextJotaiActionsBase'
import type { JotaiStore } from './createJotaiContext'

type ContextAction = { call: (set: Setter, ...args: never) => unknown }

/** The actions as screens call them. */
type BoundActions<Actions> = {
  readonly [
    Name in keyof Actions as Actions[Name] extends ContextAction ? Name : never
  ]: Actions[Name] extends { call: (set: Setter, ...args: infer Args) => infer Result }
    ? (...args: Args) => Result
    : never
}

const isAction = (member: unknown): member is { call: (set: Setter, ...args: unknown[]) => unknown } =>
  typeof member === 'object' && member !== null && 'call' in member

function bindActions<Actions extends ContextJotaiActionsBase>(actions: Actions, store: JotaiStore) {
  // `Object.entries` sees own fields only, so an action has to be an instance field; a prototype
  // method would be missing from the result.
  const bound = Object.entries(actions).flatMap(([name, action]) =>
    isAction(action) ? [[name, (...args: unknown[]) => action.call(store.set, ...args)]] : [],
  )
  return Object.fromEntries(bound) as BoundActions<Actions>
}

/** The hook gives the actions over the surrounding store, as the same object to everybody there. */
export function createActionsHook<Actions extends ContextJotaiActionsBase>({
  actions,
  useContextData,
}: {
  actions: Actions
  useContextData: () => { store: JotaiStore }
}) {
  // Keyed weakly by store, so the bound actions don't keep a store alive that nobody else holds.
  const references = new WeakMap<JotaiStore, { readonly current: BoundActions<Actions> }>()
  return () => {
    const { store } = useContextData()
    const reference = references.get(store) ?? { current: bindActions(actions, store) }
    references.set(store, reference)
    return reference
  }
}
