/*
 * Reads the key 1 as 64 hex digits and refuses a text whose last character differs.
 */
import { expect, it } from 'vitest'
import { readWif } from './readWif'

it('reads a key as other wallets write it, and nothing else', () => {
  expect(readWif('KwDiBf89QgGbjEhKnhXJuH7LrciVrZi3qYjgd9M7rFU73sVHnoWn')).toBe(`${'0'.repeat(63)}1`)
  expect(readWif('KwDiBf89QgGbjEhKnhXJuH7LrciVrZi3qYjgd9M7rFU73sVHnoWm')).toBeUndefined()
})
