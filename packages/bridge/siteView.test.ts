import { expect, it } from 'vitest'
import { readReport, wrapForView } from './siteView'

it.each([
  ['https://site.example/next#part', true],
  ['https://bank.example/', false],
  // The address bar would show its end.
  ['blob:https://site.example/a#bank.example', false],
  ['about:blank#bank.example', false],
])('a page that says it moved to %s is believed: %s', (url, isBelieved) => {
  const data = wrapForView({ kind: 'moved', url, place: 1, isNew: true, isByUser: true })
  expect(readReport({ data, origin: 'https://site.example' })?.kind).toBe(isBelieved ? 'moved' : undefined)
})
