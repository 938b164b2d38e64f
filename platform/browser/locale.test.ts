/*
 * Checks that "C" is dropped from the browser's languages, and that a time zone is named even when
 * none is left.
 */
import { expect, test, vi } from 'vitest'
import { createLocale } from './locale'

test('what a system names that is no language is passed over', () => {
  vi.stubGlobal('navigator', { languages: ['C', 'de-AT'] })
  expect(createLocale().current()).toMatchObject({ languages: ['de-AT'], region: 'AT' })
  vi.stubGlobal('navigator', { languages: ['C'] })
  expect(createLocale().current().timeZone).not.toBe('')
})
