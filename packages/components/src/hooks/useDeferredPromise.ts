/*
 * Gives a component one promise together with the functions that settle it, the same three on
 * every render.
 */
import { useState } from 'react'

export type DeferredPromise<Value> = {
  promise: Promise<Value>
  resolve: (value: Value) => void
  reject: (reason: unknown) => void
}

function createDeferredPromise<Value>(): DeferredPromise<Value> {
  let settle: Pick<DeferredPromise<Value>, 'resolve' | 'reject'> | undefined
  // The executor runs before the constructor returns, so `settle` is set by the time a caller can
  // resolve or reject.
  const promise = new Promise<Value>((resolve, reject) => {
    settle = { resolve, reject }
  })
  return {
    promise,
    resolve: (value) => settle?.resolve(value),
    reject: (reason) => settle?.reject(reason),
  }
}

/** A promise that lives as long as the component, which settles it. */
export function useDeferredPromise<Value = void>(): DeferredPromise<Value> {
  // React calls the function passed to `useState` for the initial state only, so later renders do
  // not make a new promise.
  const [deferred] = useState(createDeferredPromise<Value>)
  return deferred
}
