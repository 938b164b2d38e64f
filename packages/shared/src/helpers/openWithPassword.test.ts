/*
 * Checks that a typed password opens what was sealed under any form in `versions`, and whether
 * that form was whole or shortened. `open` plays the lock: it accepts exactly one text and sums up
 * the outcome in a word, which the tests compare.
 */
import { expect, it } from 'vitest'
import { IncorrectMasterPassword, IncorrectPassword } from '../errors'
import { openWithPassword, simplifyPassword } from './openWithPassword'

const open = async ({ madeWith, typed }: { madeWith: string; typed: string }) => {
  // Both error classes mean a wrong password, so each case runs with both and must end alike.
  const answers = [IncorrectPassword, IncorrectMasterPassword].map(async (Wrong) => {
    const tryIt = async (password: string) => {
      if (password !== madeWith) throw new Wrong()
    }
    try {
      return (await openWithPassword({ password: typed, open: tryIt })).isShortened ? 'in part' : 'whole'
    } catch (error) {
      // Any other error comes back as itself, equals none of the words and so fails the test.
      return error instanceof Wrong ? 'wrong' : error
    }
  })
  const [first, second] = await Promise.all(answers)
  expect(first).toBe(second)
  return first
}

/**
 * Without composing first, a decomposed "größer 1" keeps its bare "o" and becomes "groer 1";
 * composed, it becomes "grer 1". Hence the two oldest versions differ.
 */
const ascii = (text: string) => text.replaceAll(/[^ -~]/g, '')

/** What each version of the app has made of a typed password, the oldest first. */
const versions = [
  { make: ascii, opened: 'in part' },
  { make: (typed: string) => ascii(typed.normalize('NFC')), opened: 'in part' },
  { make: (typed: string) => typed.normalize('NFC'), opened: 'whole' },
  {
    make: (typed: string) => typed.normalize('NFC').replaceAll(/[\u200B\u200E]/g, ''),
    opened: 'whole',
  },
  { make: simplifyPassword, opened: 'whole' },
]

// A sample needs characters within ASCII and beyond it: with none within, the shortened forms
// would be empty and are left out; with none beyond, they would count as whole.
it.each([
  'ひみつ　の　ことば 1',
  'Où est\u00A0le chat\u202F?',
  '\u200EМой пароль 2026\u200B',
  'größer 1'.normalize('NFD'),
])('"%s" opens what any version has made with it', async (typed) => {
  for (const { make, opened } of versions) {
    expect(await open({ madeWith: make(typed), typed }), make(typed)).toBe(opened)
  }
  expect(await open({ madeWith: 'another one', typed })).toBe('wrong')
})

it('opens what was made with a pasted password when it is typed by hand', async () => {
  const madeWith = simplifyPassword('\u200Elamp\u00A0orbit　cactus')
  expect(await open({ madeWith, typed: 'lamp orbit cactus' })).toBe('whole')
  expect(await open({ madeWith: '', typed: 'пароль' })).toBe('wrong')
})
