import { entityClasses } from './entities'
import { entityStores } from './entityStores'

type EntityClasses = typeof entityClasses

/** Reaches every entity by its property. */
export type SimpleDb = { readonly [Name in keyof EntityClasses]: InstanceType<EntityClasses[Name]> }

/** Makes each entity when it is first read. */
export function createSimpleDb({
  checkMayOpen = () => undefined,
  ...stores
}: Partial<typeof entityStores> & { checkMayOpen?: () => void } = {}): SimpleDb {
  const simpleDb = {}
  for (const [name, Entity] of Object.entries(entityClasses)) {
    Object.defineProperty(simpleDb, name, {
      configurable: true,
      enumerable: true,
      get() {
        checkMayOpen()
        const value = new Entity({ ...entityStores, ...stores })
        Object.defineProperty(simpleDb, name, { value, configurable: false })
        return value
      },
    })
  }
  return simpleDb as SimpleDb
}
