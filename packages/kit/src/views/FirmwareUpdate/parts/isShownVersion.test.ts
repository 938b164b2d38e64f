/*
 * Runs nine strings through the version check and expects three to pass, in their original order.
 */
import { expect, it } from 'vitest'
import { isShownVersion } from './isShownVersion'

it('shows what is a version, and not that of a device that knows none', () => {
  const versions = [
    '1.2.3',
    '1.2.3-rc.1+b5',
    '0.0.0-rc',
    '0.0.0',
    '0.0.0+build.1',
    '',
    '1.2',
    '01.2.3',
    'abc',
  ]
  // '0.0.0-rc' passes because its pre-release part stays in the comparison, while '0.0.0+build.1'
  // loses all from the plus on and equals 0.0.0.
  expect(versions.filter(isShownVersion)).toEqual(['1.2.3', '1.2.3-rc.1+b5', '0.0.0-rc'])
})
