/*
 * Checks how a failed read of the socket lists ends: a missing list counts as empty, EMFILE
 * rejects.
 */
import { expect, test } from 'vitest'
import { readSockets } from './readSockets'

const fail = (code: string) => () => Promise.reject(Object.assign(new Error(code), { code }))

test('who is at the other end stays open only where the system never tells', async () => {
  expect(await readSockets(fail('ENOENT'))).toEqual([])
  await expect(readSockets(fail('EMFILE'))).rejects.toThrow('EMFILE')
})
