import { expect, it } from 'vitest'
import { gtVersion } from './gtVersion'

it.each([
  ['1.10.0', undefined, true],
  ['1.9.0', undefined, false],
  ['1.9.0', '8', true],
  ['1.9.0', '7', false],
  ['1.8.0', '8', false],
  [undefined, '8', true],
  [undefined, undefined, false],
])('version %s with bundle %s is newer than 1.9.0 with bundle 7: %s', (version, bundle, expected) => {
  expect(gtVersion(version, bundle, { version: '1.9.0', bundleVersion: '7' })).toBe(expected)
})
