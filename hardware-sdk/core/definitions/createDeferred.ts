export type Deferred<Value> = {
  promise: Promise<Value>
  resolve: (value: Value) => void
  reject: (reason: unknown) => void
}

/** A promise that is settled from outside. A task begins at once; its failure is the promise's. */
export function createDeferred<Value = void>(
  task?: (deferred: Deferred<Value>) => Promise<unknown>,
): Deferred<Value> {
  let resolve: Deferred<Value>['resolve'] = () => undefined
  let reject: Deferred<Value>['reject'] = () => undefined
  const promise = new Promise<Value>((onValue, onFailure) => {
    resolve = onValue
    reject = onFailure
  })
  const deferred = { promise, resolve, reject }
  task?.(deferred).catch(reject)
  return deferred
}
