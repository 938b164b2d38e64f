import { KelvraLocalError } from '@shared/errors'
import { isPromiseObject } from './isPromiseObject'

/** For methods that may be called across contexts, where only a promise can bring the answer. */
export function ensurePromiseObject(
  value: unknown,
  { serviceName, methodName }: { serviceName: string; methodName: string },
): void {
  if (!isPromiseObject(value)) {
    throw new KelvraLocalError(`${serviceName}.${methodName} must return a promise`)
  }
}
