import type { JOTAI_RESET } from './JOTAI_RESET'

type NewValue<Value> = Value | Promise<Value> | typeof JOTAI_RESET

/** Makes the new value from the current one. Returning the current one itself changes nothing. */
export type AtomUpdater<Value> = (previous: Value) => NewValue<Value>

export type AtomUpdate<Value> = NewValue<Value> | AtomUpdater<Value>
