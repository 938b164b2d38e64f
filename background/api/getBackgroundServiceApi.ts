import { KelvraLocalError } from '@shared/errors'

const memberOf = (owner: object, name: string): unknown => (name ? Reflect.get(owner, name) : undefined)

/** The object that a call key addresses: a service, an entity behind "namespace@", or the background API itself. */
export const getBackgroundServiceApi = ({
  serviceName,
  backgroundApi,
}: {
  serviceName?: string
  backgroundApi: object
}): object => {
  if (!serviceName) return backgroundApi
  const [first, second] = serviceName.split('@')
  let target: unknown
  if (second === undefined) {
    target = memberOf(backgroundApi, serviceName)
  } else {
    const space = memberOf(backgroundApi, first)
    if (typeof space !== 'object' || space === null) {
      throw new KelvraLocalError(`service nameSpace not found: ${first}`)
    }
    target = memberOf(space, second)
  }
  if (typeof target !== 'object' || target === null) {
    throw new KelvraLocalError(`serviceApi not found: ${serviceName}`)
  }
  return target
}
