/*
 * Checks that devices outlive their holder by way of the storage alone, and that each published
 * phrase passes as a mnemonic. The first test opens two holders over one storage, each with an air
 * of its own, so that the second doesn't meet the name the first has taken.
 */
import { expect, it } from 'vitest'
import { createMemoryAir } from '@platform/common/simulatedAir'
import { validateMnemonic } from '@secret/phrasesAndKeys'
import { publishedPhrases } from '../firmware/publishedPhrases'
import { createDeviceHolder } from './createDeviceHolder'

function createStorage() {
  const items = new Map<string, string>()
  return {
    getItem: (name: string) => items.get(name) ?? null,
    setItem: (name: string, value: string) => void items.set(name, value),
  }
}

it('has the same devices again, also without a wallet or a PIN', async () => {
  const storage = createStorage()
  const open = () => createDeviceHolder({ air: createMemoryAir(), storage })
  const first = await open()
  const ulvo = first.getView().state
  first.turnOn('tarnel')
  // JSON drops undefined fields, so neither is among what is kept. The second holder must leave
  // them empty and not give the device a new phrase or PIN.
  first.getView().device.change({ phrase: undefined, pin: undefined })
  const tarnel = first.getView().state
  expect(tarnel.bluetoothId).not.toBe(ulvo.bluetoothId)

  const second = await open()
  expect(second.getView().state).toEqual(tarnel)
  second.turnOn('ulvo')
  expect(second.getView().state).toEqual(ulvo)
})

it.each(Object.entries(publishedPhrases))('has a valid phrase: %s', (_, phrase) => {
  expect(validateMnemonic(phrase)).toBe(true)
})
