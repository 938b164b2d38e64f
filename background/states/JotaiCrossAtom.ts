import type { WritableAtom } from 'jotai'
import type { AtomUpdate } from './AtomUpdate'
import { jotaiDefaultStore } from './jotaiDefaultStore'
import { storedValuesReady } from './storedValuesReady'

export type CrossAtom<Value, Args extends unknown[], Result> = WritableAtom<Value, Args, Result> & {
  /** Missing where the value is computed: any stored value may be part of it. */
  storageReady?: Promise<void>
}

/** How services reach a global atom. An atom that is computed from others has no name. */
export class JotaiCrossAtom<Value, Args extends unknown[] = [AtomUpdate<Value>], Result = Promise<void>> {
  readonly name: string
  readonly atom: () => CrossAtom<Value, Args, Result>

  constructor(name: string, atom: () => CrossAtom<Value, Args, Result>) {
    this.name = name
    this.atom = atom
  }

  async ready() {
    const atom = this.atom()
    await (atom.storageReady ?? storedValuesReady())
    return atom
  }

  async get() {
    return jotaiDefaultStore.get(await this.ready())
  }

  async set(...args: Args) {
    return jotaiDefaultStore.set(await this.ready(), ...args)
  }
}
