/*
 * Checks who receives uncaught errors as listeners come and go, with an in-memory source whose
 * `report` plays the failing code.
 */
import { expect, it } from 'vitest'
import { createMemoryPromiseErrors } from '@platform/memory/promiseErrors'
import { GlobalErrorHandler } from './globalErrorHandler'

it('serves the newest listener alone, and nobody after any removal', () => {
  const promiseErrors = createMemoryPromiseErrors()
  const handler = new GlobalErrorHandler({ promiseErrors })
  const seen: unknown[] = []
  const first = (error: unknown) => seen.push(['first', error])
  const second = (error: unknown) => seen.push(['second', error])

  handler.addListener(first)
  promiseErrors.report(1)
  handler.addListener(second)
  promiseErrors.report(2)
  // `second` has already replaced `first`, yet this removal silences `second` too, so error 3
  // reaches nobody.
  handler.removeListener(first)
  promiseErrors.report(3)
  expect(seen).toEqual([
    ['first', 1],
    ['second', 2],
  ])
})
