import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { EntityStorage } from '../simple/entityStores'

export const V4_STATE_KEY = 'persist:KELVRA_WALLET'

type Slice = Record<string, unknown>

/** What the screens of the previous version kept. */
type V4StateData = {
  settings?: Slice
  contacts?: Slice
  discover?: Slice
  cloudBackup?: Slice
  tokens?: Slice
}

export class V4StateDb {
  /** Nothing where there is none, or none that can be read. */
  readonly stateData: Promise<V4StateData | undefined>

  constructor({ appStorage }: { appStorage: EntityStorage }) {
    this.stateData = this.read(appStorage).catch(() => undefined)
  }

  parseStateData(state: Slice): V4StateData {
    return {
      settings: this.parseStateField(state.settings),
      contacts: this.parseStateField(state.contacts),
      discover: this.parseStateField(state.discover),
      cloudBackup: this.parseStateField(state.cloudBackup),
      tokens: this.parseStateField(state.tokens),
    }
  }

  /** Each lies there as it is, or as its JSON text. */
  parseStateField(field: unknown): Slice | undefined {
    try {
      const value: unknown = typeof field === 'string' ? JSON.parse(field) : field
      return isPlainObject(value) ? value : undefined
    } catch {
      return undefined
    }
  }

  private async read(appStorage: EntityStorage): Promise<V4StateData | undefined> {
    const state = this.parseStateField(await appStorage.getItem(V4_STATE_KEY))
    return state && this.parseStateData(state)
  }
}
