import { makeOnDemand } from '@shared/helpers/makeOnDemand'
import type { InstancesOf } from '@shared/helpers/makeOnDemand'
import { entityClasses } from './entities'
import { entityStores } from './entityStores'

/** Reaches every entity by its property. */
export type SimpleDb = InstancesOf<typeof entityClasses>

/** Makes each entity when it is first read. */
export function createSimpleDb({
  checkMayOpen = () => undefined,
  ...stores
}: Partial<typeof entityStores> & { checkMayOpen?: () => void } = {}): SimpleDb {
  return makeOnDemand(entityClasses, () => {
    checkMayOpen()
    return { ...entityStores, ...stores }
  })
}
