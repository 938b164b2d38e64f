import { isPlainObject } from '@shared/helpers/isPlainObject'

/** The background tells every screen process an atom's new value. */
export type BackgroundBroadcast<Value = unknown> = {
  $$isFromBgStatesSyncBroadcast: true
  name: string
  payload: Value
}

/** A screen process writes its own copy of an atom. */
type ForcedSet<Value = unknown> = { $$isForceSetAtomWithoutProxy: true; name: string; payload: Value }

/** A record that carries another atom's name is a value like any other. */
export const isSyncRecordOf = <Value>(
  name: string,
  value: unknown,
): value is BackgroundBroadcast<Value> | ForcedSet<Value> =>
  isPlainObject(value) &&
  value.name === name &&
  Boolean(value.$$isFromBgStatesSyncBroadcast || value.$$isForceSetAtomWithoutProxy)
