/*
 * Makes handles and hooks for atoms that hold no value of their own but read or write others. They
 * skip `wrapAtomPro` and the list of stored values, which are for atoms with a state.
 */
import { atom } from 'jotai'
import type { Getter, Setter } from 'jotai'
import { KelvraLocalError } from '@shared/errors'
import { globalAtomPair } from './globalAtom'

type Read<Value> = (get: Getter) => Value
type Write<Argument, Result> = (get: Getter, set: Setter, argument: Argument) => Result

/** A value computed from other atoms. */
export const globalAtomComputedR = <Value>({ read }: { read: Read<Value> }) =>
  globalAtomPair<Value, never, never>(
    '',
    atom<Value, never, never>(read, () => {
      // The types already rule a write out; this stops a caller that gets around them.
      throw new KelvraLocalError('A computed atom can not be written')
    }),
  )

/** A way to write other atoms. */
export const globalAtomComputedW = <Argument, Result>({ write }: { write: Write<Argument, Result> }) =>
  globalAtomPair('', atom<null, [Argument], Result>(null, write))

/**
 * `Argument` is apart from `Value`, as what is written may differ in kind from what is read.
 */
export const globalAtomComputedRW = <Value, Argument, Result>({
  read,
  write,
}: {
  read: Read<Value>
  write: Write<Argument, Result>
}) => globalAtomPair('', atom<Value, [Argument], Result>(read, write))
